import { devLog } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { type TextKey, t } from '@/i18n/texts';
import { delay } from '@/measures/time';
import type { MotorEvents } from '@/platform/motorBridge/motorBridge';
import { tell } from '@/ui/modals/tell';
import { isSameSerialNumber } from '../../device/detectedUnit';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { addDeviceSuccess } from '../../registry/addingState';
import { updateDevice } from '../../registry/deviceOperations';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { openDevice } from '../../registry/openDevice';
import { registerQuessaWithDeviceDetails } from '../../registry/trollingMotors';
import { getUniquePhoneId } from './managedMotor';
import { bridge, hear, stopScanning } from './motorBridge';
import { beginConnecting, endConnecting, motorLinks } from './motorLinks';
import {
  getDeviceBLEAddressId,
  getOwnAddress,
  getQuessaMotors,
  hasAllPermissions,
  readMotorNumber,
  requestMotorPermissions,
  setUpBridge,
  showMotorError,
  withOwnAddress,
} from './newerMotorSetup';
import { processQuessaQRCode } from './quessaDetails';
import { getPhoneId } from './trollingMotorSelectors';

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
  isOver(): boolean;
}

const tryToConnect = (begin: (attempt: Try) => void, onTimeUp = () => {}) =>
  new Promise<ConnectionResult>((resolve) => {
    const stops: (() => void)[] = [];
    let isOver = false;
    const end = (result: ConnectionResult) => {
      isOver = true;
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
      isOver: () => isOver,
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
  const phoneId = await dispatch(getUniquePhoneId());
  const tried: string[] = [];
  await tryToConnect(({ hearing, end, fail }) => {
    const connectNear = (found: MotorEvents['onDeviceListChanged']) => {
      const near = getQuessaMotors(getState())
        .flatMap((motor) => getDeviceBLEAddressId(motor, phoneId) ?? [])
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

const onceConnected = (address: string, onConnected: () => void) => {
  const stop = hear('onDeviceConnectedStateChanged', ({ deviceId, isConnected }) => {
    if (deviceId === address && isConnected) {
      stop();
      onConnected();
    }
  });
  return stop;
};

/**
 * Where this phone has never met the motor, another one's address may mean nothing: the guide finds it anew. On the page of
 * another one nobody would know which is meant.
 */
const tellAway =
  (address: string): AppThunk =>
  (dispatch, getState) => {
    const phoneId = getPhoneId(getState());
    if (getDeviceBLEAddressId(getManagedDevice(getState()), phoneId) !== address) {
      return;
    }
    const hasMet = getQuessaMotors(getState()).some((motor) => getOwnAddress(motor, phoneId) === address);
    const text = t('ble_device_out_of_range');
    dispatch(
      hasMet
        ? showMotorError(text)
        : tell({
            title: 'something_went_wrong',
            priorityDescription: text,
            primaryActionLabel: 'pair',
            onPrimaryAction: () => navigationUtils.navigate('PairingQuessaFirstScreen'),
            secondaryActionLabel: 'cancel',
          }),
    );
  };

/** Connects one of the user's motors again. */
export const connectKnown =
  (address: string): AppThunk<Promise<ConnectionResult>> =>
  async (dispatch) => {
    if (!(await dispatch(hasAllPermissions()))) {
      return { result: false };
    }
    beginConnecting(address);
    const held = await connectHeld(address);
    const isIt = ({ deviceId }: { deviceId: string }) => deviceId === address;
    const done = held.result
      ? held
      : await tryToConnect(
          ({ hearing, end, fail }) => {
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
          },
          () => dispatch(tellAway(address)),
        );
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

/** Milliseconds until a motor that didn't say who it is is asked once more. */
const ASKING_AGAIN = 500;

/** The motor's serial number. Nothing for one that has none. */
const askForNumber = async (address: string, isOver: () => boolean): Promise<string | undefined> => {
  const errors: unknown[] = [];
  const serialNumber = await readMotorNumber(address, () => errors.push(address));
  if (errors.length === 0 || isOver()) {
    return serialNumber;
  }
  await delay(ASKING_AGAIN);
  return askForNumber(address, isOver);
};

/** The search that is under way. Two at once would take the motor from each other. */
const search = perRun(() => ({ giveUp: () => {} }));

/**
 * Finds the one motor that is in pairing mode, for the user's with that `local_id`, or else to add it. Whoever has left the
 * guide meanwhile wants neither it nor to hear of it.
 */
export const connectFirstTime =
  (localId: string | undefined, isHere: () => boolean): AppThunk<Promise<ConnectionResult>> =>
  async (dispatch, getState) => {
    await dispatch(setUpBridge());
    // Whoever adds a first motor was never asked.
    if (!(await dispatch(requestMotorPermissions())) || !(await dispatch(hasAllPermissions()))) {
      return { result: false };
    }
    const phoneId = await dispatch(getUniquePhoneId());
    if (!isHere()) {
      return { result: false };
    }
    search().giveUp();
    let chosen: string | undefined;
    const giveUp = (reason: TextKey = 'pairing_guide.device_not_found_error_message') => {
      if (isHere()) dispatch(showMotorError(t(reason)));
      // Connected late, it would be left out of the next search.
      if (chosen) bridge.disconnect([chosen]);
    };

    return tryToConnect(({ hearing, end, isOver }) => {
      const fail = (reason?: TextKey) => {
        if (isOver()) return;
        end({ result: false });
        giveUp(reason);
      };
      search().giveUp = fail;
      const isCandidate = ({ deviceId, deviceName }: MotorEvents['onDeviceListChanged'][number]) =>
        isDravelDevice(deviceName) &&
        !motorLinks().connected.includes(deviceId) &&
        !getQuessaMotors(getState()).some(
          (motor) => motor.local_id !== localId && getDeviceBLEAddressId(motor, phoneId) === deviceId,
        );

      const take = async (address: string) => {
        const serialNumber = await askForNumber(address, isOver);
        if (isOver()) {
          return;
        }
        const motors = getQuessaMotors(getState());
        const isNear = ({ serial_number }: RegisteredDevice) =>
          isSameSerialNumber(serial_number, serialNumber);
        const motor = motors.find(localId ? ({ local_id }) => local_id === localId : isNear);
        if (!isHere() || (localId && !motor)) {
          fail();
          return;
        }
        // The only one that is near needn't be the one that is meant, and would get its orders.
        if (motor && serialNumber && !isNear(motor) && (motor.serial_number || motors.some(isNear))) {
          fail('pairing_guide.device_other_found_error_message');
          return;
        }
        if (motor) dispatch(updateDevice(withOwnAddress(motor, phoneId, address)));
        else
          dispatch(
            registerQuessaWithDeviceDetails({ ...processQuessaQRCode(), addressId: address, serialNumber }),
          );
        if (motor && !localId) {
          dispatch(addDeviceSuccess());
          dispatch(openDevice(motor.local_id));
        }
        end({ result: true });
      };

      const choose = (found: MotorEvents['onDeviceListChanged']) => {
        const [first, second] = found.filter(isCandidate);
        if (second) {
          fail('pairing_guide.device_multiple_found_error_message');
        } else if (first && !chosen) {
          chosen = first.deviceId;
          hearing(onceConnected(first.deviceId, () => take(first.deviceId)));
          bridge.connect([first.deviceId], () => fail());
        }
      };

      hearing(whenSettled('onDeviceListChanged', choose, (found) => found.some(isCandidate) && endScan()));
      bridge.scan([], () => fail());
    }, giveUp);
  };
