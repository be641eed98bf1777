import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk, RootState } from '@/core/store/types';
import { deviceIsPinBlocked, deviceIsPinUnLocked } from '../../device/pinChallenge';
import { DEVICE_TYPE_LORVEX, PinChallengeDeviceStatuses } from '../../device/vocabulary';
import { onDiscoveredLorvex } from '../../link/lorvex/onDiscoveredLorvex';
import { authenticationOf, getPinChallengeTokenFromStore } from '../../link/lorvex/storedAuthentication';
import { isLocal } from '../../link/unitAddress';
import { mfdMonitorCurrentNetwork } from '../../network/devicesMonitorState';
import { isKnownOn, mayGiveTo } from '../../network/familiarNetwork';
import { getConnectedMfdIp } from '../../network/managed/managedDevicePresence';
import { getManagedDevice } from '../../registry/managedDeviceState';
import {
  getAllDeviceAuthentications,
  getPinChallengeStatusByDeviceId,
} from '../../registry/registrySelectors';

const getProcessor = (state: RootState) => {
  const device = getManagedDevice(state);
  return device?.device_type_id === DEVICE_TYPE_LORVEX ? device : undefined;
};

/** Where the managed sailing processor is, if it can be there. */
export const getProcessorIp = (state: RootState) => {
  const ip = getConnectedMfdIp(state) ?? getProcessor(state)?.properties.ip ?? '';
  return getProcessor(state) && isLocal(ip) ? ip : undefined;
};
/** Nothing on a network where nobody knows whether the unit is the user's. */
export const getProcessorToken = (state: RootState) => {
  const device = getProcessor(state);
  return device && isKnownOn(device, mfdMonitorCurrentNetwork(state))
    ? getPinChallengeTokenFromStore(getAllDeviceAuthentications(state), device.serial_number)
    : undefined;
};

/** Finds out anew whether the unit lets the phone in, and asks for its PIN if it doesn't. */
export const checkProcessorPin =
  (opensDevicePage?: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const IP = getProcessorIp(getState());
    const device = getProcessor(getState());
    if (IP && device && (await dispatch(mayGiveTo(device)))) {
      await dispatch(onDiscoveredLorvex({ IP, serial_number: device.serial_number }, opensDevicePage));
    }
  };

const statusOf = (state: RootState) =>
  getPinChallengeStatusByDeviceId(state, getProcessor(state)?.serial_number);

/** Whether the managed unit lets the phone in. It asks for its PIN first where it has one, or says why it takes none. */
export const enterProcessor = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  const device = getProcessor(getState());
  if (device && !(await dispatch(mayGiveTo(device)))) {
    return false;
  }
  const status = statusOf(getState());
  if (deviceIsPinBlocked(status)) {
    const showBlockedScreen = status === PinChallengeDeviceStatuses.PinBlocked;
    navigationUtils.navigate('LorvexPinInputScreen', {
      showBlockedScreen,
      showTimeoutScreen: !showBlockedScreen,
      onCancel: navigationUtils.goBack,
    });
    return false;
  }
  // Nobody has asked a unit yet that was on the network before it was added.
  const isKnown = authenticationOf(
    getAllDeviceAuthentications(getState()),
    getProcessor(getState())?.serial_number ?? '',
  );
  if (!isKnown || !deviceIsPinUnLocked(status)) {
    await dispatch(checkProcessorPin(false));
  }
  return deviceIsPinUnLocked(statusOf(getState()));
};

/** Opens the unit's own page for its settings. */
export const openProcessorSettings = (): AppThunk<Promise<void>> => async (dispatch) => {
  if (await dispatch(enterProcessor())) {
    // That of the PIN stays for a moment after the right one.
    const isOverPin = navigationUtils.getCurrentRoute() === 'LorvexPinInputScreen';
    navigationUtils[isOverPin ? 'replace' : 'navigate']('LorvexDeviceSettingsScreen');
  }
};
