import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk, RootState } from '@/core/store/types';
import { DEVICE_TYPE_LORVEX, PinChallengeDeviceStatuses } from '../../../device/vocabulary';
import { getConnectedMfdIp } from '../../../registry/managedDeviceSelectors';
import { getManagedDevice } from '../../../registry/managedDeviceState';
import {
  getAllDeviceAuthentications,
  getPinChallengeStatusByDeviceId,
} from '../../../registry/registrySelectors';
import { isLocal } from '../../unitAddress';
import { onDiscoveredLorvex } from '../onDiscoveredLorvex';
import { getPinChallengeTokenFromStore } from '../storedAuthentication';

const getProcessor = (state: RootState) => {
  const device = getManagedDevice(state);
  return device?.device_type_id === DEVICE_TYPE_LORVEX ? device : undefined;
};

/** Where the managed sailing processor is, if it can be there. */
export const getProcessorIp = (state: RootState) => {
  const ip = getConnectedMfdIp(state) ?? getProcessor(state)?.properties.ip ?? '';
  return getProcessor(state) && isLocal(ip) ? ip : undefined;
};
export const getProcessorToken = (state: RootState) =>
  getPinChallengeTokenFromStore(getAllDeviceAuthentications(state), getProcessor(state)?.serial_number);

/** Finds out anew whether the unit lets the phone in, and asks for its PIN if it doesn't. */
export const checkProcessorPin = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const IP = getProcessorIp(getState());
  if (IP) {
    await dispatch(onDiscoveredLorvex({ IP, serial_number: getProcessor(getState())?.serial_number }));
  }
};

const isLetIn = (state: RootState) => {
  const { NoPin, PinUnlocked } = PinChallengeDeviceStatuses;
  const status = getPinChallengeStatusByDeviceId(state, getProcessor(state)?.serial_number);
  return status === NoPin || status === PinUnlocked;
};

/** Opens the unit's own page for its settings, after the PIN where it asks for one. */
export const openProcessorSettings = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!isLetIn(getState())) {
    await dispatch(checkProcessorPin());
  }
  if (isLetIn(getState())) {
    navigationUtils.navigate('LorvexDeviceSettingsScreen');
  }
};
