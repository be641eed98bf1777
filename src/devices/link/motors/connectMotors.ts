import { devLog } from '@/core/liveLog/developmentLog';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import type { MotorEvents } from '@/platform/motorBridge/motorBridge';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { updateDevice } from '../../registry/deviceOperations';
import { registerQuessaWithDeviceDetails } from '../../registry/trollingMotors';
import { bridge, hear, stopScanning } from './motorBridge';
import { beginConnecting, endConnecting, motorLinks } from './motorLinks';
import {
  getDeviceBLEAddressId,
  getQuessaMotors,
  hasAllPermissions,
  requestMotorPermissions,
  setUpBridge,
  showMotorError,
} from './newerMotors';
import { processQuessaQRCode } from './quessaDetails';

/** Milliseconds after which a try ends, and for which nobody new may come before we choose. */
const LONGEST_TRY = 10_000;
const SETTLING = 1000;
/** Between the first connections of several motors. */
const STAGGER = 300;

interface ConnectionResult {
  result: boolean;
  error?: string;
}

interface Try {
  /** Keeps what listens until the try has ended. */
  hearing(stop: () => void): void;
  /** Only the first end counts. */
  end(result: ConnectionResult): void;
  fail(error: Error): void;
}

const tryToConnect = (begin: (attempt: Try) => void, onTimeUp = () => {}) =>
  new Promise<ConnectionResult>((resolve) => {
    const stops: (() => void)[] = [];
    const end = (result: ConnectionResult) => {
      clearTimeout(timer);
      for (const stop of stops.splice(0)) stop();
      resolve(result);
    };
    const timer = setTimeout(() => {
      end({ result: false });
      onTimeUp();
    }, LONGEST_TRY);
    begin({
      hearing: (stop) => stops.push(stop),
      end,
      fail: ({ message }) => end({ result: false, error: message }),
    });
  });

/** The last list counts, once no other has come for a while. */
const whenSettled = <Event extends 'onDeviceListChanged' | 'onRetrieveDeviceListChanged'>(
  event: Event,
  onSettled: (found: MotorEvents[Event]) => void,
  onList?: (found: MotorEvents[Event]) => void,
) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = hear(event, (found) => {
    onList?.(found);
    clearTimeout(timer);
    timer = setTimeout(() => onSettled(found), SETTLING);
  });
  return () => {
    clearTimeout(timer);
    stop();
  };
};

const endScan = () => stopScanning().catch((error) => devLog('The scan goes on: ', error));

/** Connects those of the user's motors that are near. Says nothing if there is none. */
export const tryToConnectAllBleDevices = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!(await dispatch(hasAllPermissions(false)))) {
    return;
  }
  const { connected } = motorLinks();
  const tried: string[] = [];
  await tryToConnect(({ hearing, end, fail }) => {
    const connectNear = (found: MotorEvents['onDeviceListChanged']) => {
      const near = getQuessaMotors(getState())
        .flatMap((motor) => getDeviceBLEAddressId(motor) ?? [])
        .filter((address) => !connected.includes(address) && !tried.includes(address))
        .filter((address) => found.some(({ deviceId }) => deviceId === address));
      for (const [place, address] of near.entries()) {
        tried.push(address);
        beginConnecting(address);
        setTimeout(() => bridge.connect([address], () => endConnecting(address)), place * STAGGER);
      }
      if (tried.length === 0) end({ result: false });
    };
    hearing(whenSettled('onDeviceListChanged', connectNear));
    bridge.scan([], fail);
  });
  // Whoever hasn't come by now is waited for no more.
  for (const address of tried) endConnecting(address);
};

/** Connects one that the phone's system still holds. It answers only anew. */
const connectHeld = (address: string) =>
  tryToConnect(({ hearing, end, fail }) => {
    hearing(
      whenSettled('onRetrieveDeviceListChanged', async (held) => {
        if (!held.some(({ deviceId }) => deviceId === address)) {
          end({ result: false });
          return;
        }
        hearing(onceConnected(address, () => end({ result: true })));
        await bridge.disconnect([address]);
        await bridge.connect([address], fail);
      }),
    );
    bridge.retrieve([], fail);
  });

const onceConnected = (address: string, onConnected: () => void) =>
  hear('onDeviceConnectedStateChanged', ({ deviceId, isConnected }) => {
    if (deviceId === address && isConnected) onConnected();
  });

/** Connects one of the user's motors again. */
export const connectKnown =
  (address: string): AppThunk<Promise<ConnectionResult>> =>
  async (dispatch) => {
    if (!(await dispatch(hasAllPermissions()))) {
      return { result: false };
    }
    beginConnecting(address);
    const held = await connectHeld(address);
    const tellAway = () => dispatch(showMotorError(t('ble_device_out_of_range')));
    const isIt = ({ deviceId }: { deviceId: string }) => deviceId === address;
    const done = held.result
      ? held
      : await tryToConnect(({ hearing, end, fail }) => {
          hearing(onceConnected(address, () => end({ result: true })));
          hearing(
            whenSettled(
              'onDeviceListChanged',
              (found) => found.some(isIt) && bridge.connect([address], fail),
              (found) => found.some(isIt) && endScan(),
            ),
          );
          bridge.scan([], (error) => {
            fail(error);
            dispatch(showMotorError(t('ble_devices_not_found')));
          });
        }, tellAway);
    if (!done.result) endConnecting(address);
    return done;
  };

export const disconnectMotor =
  (address: string): AppThunk<Promise<boolean>> =>
  (dispatch) =>
    bridge.disconnect([address], ({ message }) =>
      dispatch(showMotorError(t('ble_disconnect_error', { error: message }))),
    );

/** The newer motors have the word in their names, however it is written. */
const isDravelDevice = (name?: string | null) => name?.toLowerCase().includes('dravel') ?? false;

const storeAddress =
  (motor: RegisteredDevice, address: string): AppThunk =>
  (dispatch) => {
    if (!getDeviceBLEAddressId(motor)) {
      const known = { android: '', ios: '', ...motor.properties.addressId };
      const addressId = { ...known, [platform().device.os]: address };
      dispatch(updateDevice({ ...motor, properties: { ...motor.properties, addressId } }));
    }
  };

/** Finds the one motor that is in pairing mode. It is the user's with that `local_id`, or else a new one. */
export const connectFirstTime =
  (localId?: string): AppThunk<Promise<ConnectionResult>> =>
  async (dispatch, getState) => {
    await dispatch(setUpBridge());
    // Whoever adds a first motor was never asked.
    if (!(await dispatch(requestMotorPermissions())) || !(await dispatch(hasAllPermissions()))) {
      return { result: false };
    }
    const tellNotFound = () => dispatch(showMotorError(t('pairing_guide.device_not_found_error_message')));
    let chosen: string | undefined;
    const giveUp = () => {
      tellNotFound();
      // Connected late, it would be left out of the next search.
      if (chosen) bridge.disconnect([chosen]);
    };

    return tryToConnect(({ hearing, end, fail }) => {
      const isCandidate = ({ deviceId, deviceName }: MotorEvents['onDeviceListChanged'][number]) =>
        isDravelDevice(deviceName) &&
        !motorLinks().connected.includes(deviceId) &&
        !getQuessaMotors(getState()).some((motor) => getDeviceBLEAddressId(motor) === deviceId);

      const take = (address: string) => {
        const motor = getQuessaMotors(getState()).find(({ local_id }) => local_id === localId);
        if (localId && !motor) {
          end({ result: false });
          giveUp();
          return;
        }
        if (motor) dispatch(storeAddress(motor, address));
        else dispatch(registerQuessaWithDeviceDetails({ ...processQuessaQRCode(), addressId: address }));
        end({ result: true });
      };

      const choose = (found: MotorEvents['onDeviceListChanged']) => {
        const [first, second] = found.filter(isCandidate);
        if (second) {
          end({ result: false });
          dispatch(showMotorError(t('pairing_guide.device_multiple_found_error_message')));
        } else if (first && !chosen) {
          chosen = first.deviceId;
          hearing(onceConnected(first.deviceId, () => take(first.deviceId)));
          bridge.connect([first.deviceId], fail);
        }
      };

      hearing(whenSettled('onDeviceListChanged', choose, (found) => found.some(isCandidate) && endScan()));
      bridge.scan([], fail);
    }, giveUp);
  };
