import { devLog } from '@/core/liveLog/developmentLog';
import type { AppThunk } from '@/core/store/types';
import { openAndroidWiFiConnectivityPanel } from '@/core/systemLinks/systemLinks';
import { getIsMonitoredDeviceStored } from '../../registry/managedDeviceSelectors';
import { isJoinedByUser } from '../joinWifi';
import { disconnectFromManagedMfdWifi } from '../managedUnitWifi';

/** Leaves the Wi-Fi of the managed unit, if that is there. Answers whether the phone has left it. */
export const disconnectFromMfdIfConnected = (): AppThunk<Promise<boolean>> => async (_dispatch, getState) => {
  const state = getState();
  if (!getIsMonitoredDeviceStored(state)) {
    return false;
  }
  try {
    if (isJoinedByUser()) await openAndroidWiFiConnectivityPanel();
    return await disconnectFromManagedMfdWifi(state);
  } catch (error) {
    devLog('disconnectFromMfdIfConnected', error);
    return false;
  }
};
