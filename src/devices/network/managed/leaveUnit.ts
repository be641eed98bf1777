import { devLog } from '@/core/liveLog/developmentLog';
import type { AppThunk } from '@/core/store/types';
import { openAndroidWiFiConnectivityPanel } from '@/core/systemLinks/systemLinks';
import { isJoinedByUser } from '../joinWifi';
import { getIsMonitoredDeviceStored } from './managedDevicePresence';
import { disconnectFromManagedMfdWifi, isConnectedToManagedMfdWifi } from './managedUnitWifi';

/** Leaves the managed unit's own Wi-Fi. Answers whether it has: on the boat's, the phone stays. */
export const disconnectFromMfdIfConnected = (): AppThunk<Promise<boolean>> => async (_dispatch, getState) => {
  const state = getState();
  if (!getIsMonitoredDeviceStored(state)) {
    return false;
  }
  try {
    if (!(await isConnectedToManagedMfdWifi(state))) {
      return false;
    }
    if (isJoinedByUser()) await openAndroidWiFiConnectivityPanel();
    return await disconnectFromManagedMfdWifi(state);
  } catch (error) {
    devLog('disconnectFromMfdIfConnected', error);
    return false;
  }
};
