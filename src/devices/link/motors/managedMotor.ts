import { devWarn } from '@/core/liveLog/developmentLog';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { delay } from '@/measures/time';
import { getBLEAddressMappedPhoneId, updateTrollingMotor } from '../../registry/trollingMotors';
import { subscribeAdapterState, unSubscribeAdapterState } from './adapterState';
import { firmwareWork } from './firmwareUpload';
import { central, readAdapterState, readMotor } from './olderMotor';
import {
  getManagedConnectedDevice,
  getManagedDeviceId,
  getManagedDeviceLocalId,
  getManagedDeviceState,
  getPhoneId,
  getUpdatingDeviceId,
  isConnectingManageDevice,
  isListeningAdapterState,
} from './trollingMotorSelectors';
import * as motor from './trollingMotorState';

/** Who hears that a motor is connected no more, by its address. */
const links = perRun(() => new Map<string, () => void>());
const stopHearing = (address: string) => {
  links().get(address)?.();
  links().delete(address);
};

/** Without it no motor can be paired, and none that was is found. */
export const getUniquePhoneId = (): AppThunk<Promise<string>> => async (dispatch, getState) => {
  const phoneId = getPhoneId(getState()) || (await getBLEAddressMappedPhoneId());
  dispatch(motor.setPhoneId(phoneId));
  return phoneId;
};

/** Forgets everything of the motors but this phone's own id. What is connected stays so. */
export const resetBLEState = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(motor.resetTrollingMotorRequest());
  const wasListening = isListeningAdapterState(getState());
  dispatch(unSubscribeAdapterState());
  for (const address of [...links().keys()]) stopHearing(address);
  dispatch(motor.resetTrollingMotor());
  if (wasListening) {
    await dispatch(subscribeAdapterState());
  }
};

/** One that gets new firmware stays connected until it has all of it. */
export const disconnectManageDevice = async (address: string) => {
  if (firmwareWork().address === address) {
    return;
  }
  stopHearing(address);
  try {
    await central().disconnect(address);
  } catch (error) {
    devWarn('disconnectManageDevice', error);
  }
};

/** What becomes of another motor than the one whose pages are open is nothing to these. */
const noteDisconnection =
  (address: string, error?: unknown): AppThunk =>
  (dispatch, getState) => {
    if (getManagedDeviceId(getState()) === address) {
      dispatch(motor.manageTrollingMotorDisconnected(address, error));
    }
  };

/** Milliseconds in which another page of a motor may take the place of the last one. */
const CHANGING_PAGES = 500;

/** How many open pages each motor has, by its address. */
const pages = perRun(() => new Map<string, number>());

const letGo =
  (address: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    do await delay(CHANGING_PAGES);
    while (firmwareWork().address === address);
    if (!pages().get(address)) {
      dispatch(noteDisconnection(address));
      await disconnectManageDevice(address);
    }
  };

/** Holds a motor for a page of its own. With the end of the last one it is disconnected, however the user has left. */
export const holdMotor =
  (address: string): AppThunk<() => void> =>
  (dispatch) => {
    const count = (change: number) => pages().set(address, (pages().get(address) ?? 0) + change);
    count(1);
    return () => {
      count(-1);
      dispatch(letGo(address));
    };
  };

const connectTo =
  (address: string): AppThunk<Promise<motor.FoundMotor>> =>
  async (dispatch) => {
    // To connect it again would disturb the firmware that is on its way.
    if (firmwareWork().address !== address || !(await central().isConnected(address))) {
      // Until an iPhone's Bluetooth is on, the system knows no motor.
      await readAdapterState();
      await central().connect(address);
    }
    stopHearing(address);
    links().set(
      address,
      central().onDisconnect(address, (error) => {
        stopHearing(address);
        dispatch(noteDisconnection(address, error));
      }),
    );
    const found = await readMotor(address);
    if (found.firmwareVersion.includes('Software Revision')) {
      throw new Error(`read wrong software version ${found.firmwareVersion}`);
    }
    return found;
  };

/** Connects the motor whose pages are open, and notes which firmware it has. */
export const manageDevice = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(motor.manageTrollingMotorConnectRequest());
  const localId = getManagedDeviceLocalId(getState());
  const address = getManagedDeviceId(getState());
  if (!address) {
    const reason = getManagedConnectedDevice(getState())
      ? 'the device is not a BLE device'
      : 'can not get managed connected device';
    dispatch(motor.manageTrollingMotorFailure(new Error(reason)));
    return;
  }
  // An earlier try may have connected it meanwhile, for a page that was left and opened again.
  const isLeft = () =>
    getManagedDeviceLocalId(getState()) !== localId ||
    !(isConnectingManageDevice(getState()) || getManagedDeviceState(getState())?.isConnected);
  try {
    const found = await dispatch(connectTo(address));
    if (isLeft()) {
      await disconnectManageDevice(address);
      return;
    }
    dispatch(motor.manageTrollingMotorConnected(found));
    if (getUpdatingDeviceId(getState()) === address) {
      dispatch(motor.waitingFirmwareUpdatingSuccess(found.firmwareVersion));
    }
    // As it is now: connecting takes a while, in which it may have got another name.
    const device = getManagedConnectedDevice(getState());
    if (device && device.device_software_version !== found.firmwareVersion) {
      dispatch(updateTrollingMotor({ ...device, device_software_version: found.firmwareVersion }));
    }
  } catch (error) {
    if (
      await central()
        .isConnected(address)
        .catch(() => false)
    ) {
      await disconnectManageDevice(address);
    }
    if (!isLeft()) dispatch(motor.manageTrollingMotorFailure(error));
  }
};
