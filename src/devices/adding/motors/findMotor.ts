import { navigationUtils } from '@/core/navigation/navigationUtils';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { isSameSerialNumber } from '../../device/detectedUnit';
import { getPellarDeviceIds } from '../../device/kinds';
import { firmwareWork } from '../../link/motors/firmwareUpload';
import { disconnectManageDevice, resetBLEState } from '../../link/motors/managedMotor';
import { central, connectedPellar, readMotor, scanFirstDevice } from '../../link/motors/olderMotor';
import {
  findingTrollingMotor,
  findingTrollingMotorResult,
  getPellarLocalIdNeedToPair,
} from '../../link/motors/trollingMotorSelectors';
import {
  findNewTrollingMotorFailure,
  findNewTrollingMotorRequest,
  findNewTrollingMotorStop,
  findNewTrollingMotorSuccess,
  pairPhone,
  pairPhoneSuccess,
} from '../../link/motors/trollingMotorState';
import { openOverMap } from '../../registry/openDevice';
import { getAllPellarDevices, getDeviceById } from '../../registry/registrySelectors';
import { pairTrollingMotor } from '../../registry/trollingMotors';
import { bringDevices } from '../bringDevices';

/** Milliseconds of one look around, and how many of them there are. */
const SCAN_TIMEOUT = 5000;
const SCAN_RETRY_COUNT = 3;

/** Which search is the last one: of an older one nobody wants to hear any more. */
const searches = perRun(() => ({ last: 0 }));

const scan = async (leftOut: readonly string[]) => {
  for (let count = 0; count < SCAN_RETRY_COUNT; count += 1) {
    const found = await scanFirstDevice(leftOut, SCAN_TIMEOUT);
    if (found) {
      return found.id;
    }
  }
  throw new Error('getFirstTrollingMotor timeout');
};

const SEARCH = 'TrollingMotorConnectingScreen';

/** The way back leads past the search, which is over. */
const openNaming = () => {
  navigationUtils.navigate('TrollingMotorParingScreen');
  navigationUtils.navigate('TrollingMotorRegisterScreen');
};

/** The way back leads to the list of devices, where the motor stands now. */
export const openSuccess = (deviceLocalId: string) => {
  openOverMap('MyDevicesScreen');
  navigationUtils.navigate('TrollingMotorRegisterSuccessScreen', { deviceLocalId });
};

/** Finds a motor that is new to the user, or the one that this phone is to be paired with, and leads on. */
export const getFirstTrollingMotor = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const search = ++searches().last;
  const isOver = () => search !== searches().last || !navigationUtils.isScreenInStack(SEARCH);
  const before = findingTrollingMotor(getState());
  if (before) {
    dispatch(
      findNewTrollingMotorFailure(new Error(`Wrong state: has found trolling motor ${before.deviceId}`)),
    );
  }
  dispatch(findNewTrollingMotorRequest());
  // Whoever leaves the guide now has forgotten it when the motor answers.
  const wanted = getPellarLocalIdNeedToPair(getState());
  await dispatch(bringDevices());
  // Android names a motor alike on every phone.
  const others = getAllPellarDevices(getState()).filter(({ local_id }) => local_id !== wanted);
  try {
    // To look at one that gets new firmware would disturb it.
    const held = firmwareWork().address ? undefined : await connectedPellar();
    const id = held ?? (await scan(others.flatMap(getPellarDeviceIds)));
    if (isOver()) return;
    await central().connect(id);
    const found = await readMotor(id);
    if (isOver()) return;
    dispatch(findNewTrollingMotorSuccess(found));
    const { serialNumber } = found;
    // The user may have removed the one to be paired on another phone.
    if (!wanted || !getDeviceById(getState(), wanted)) {
      openNaming();
    } else if (isSameSerialNumber(wanted, serialNumber)) {
      await dispatch(pairTrollingMotor(wanted, id));
      openSuccess(wanted);
    } else {
      throw new Error(`the first found motor ${serialNumber} is not the pairing one ${wanted}`);
    }
  } catch (error) {
    if (!isOver()) dispatch(findNewTrollingMotorFailure(error));
  }
};

export const gotoFirstTrollingMotor = (): AppThunk<Promise<void>> => (dispatch) => {
  navigationUtils.navigate(SEARCH);
  return dispatch(getFirstTrollingMotor());
};

/** Begins the guide again, for the same motor. */
export const retryScanTrollingMotor = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const wanted = getPellarLocalIdNeedToPair(getState());
  await dispatch(resetBLEState());
  if (wanted) dispatch(pairPhone(wanted));
  navigationUtils.navigate('TrollingMotorPowerOnScreen');
};

/** Lets go of the motor that was found. */
export const stopFindingTrollingMotor = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!findingTrollingMotorResult(getState())) {
    return;
  }
  const found = findingTrollingMotor(getState());
  if (found) await disconnectManageDevice(found.deviceId);
  dispatch(findNewTrollingMotorStop());
  if (getPellarLocalIdNeedToPair(getState())) dispatch(pairPhoneSuccess());
};
