import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { stopManagingDevice } from '../network/managed/managedChartplotter';

/** Closes all pages of the managed device, which must not outlive it. */
export const leaveDevicePages = (): AppThunk => (dispatch) => {
  if (navigationUtils.isScreenInStack('DevicePageScreen')) {
    navigationUtils.navigate('DevicePageScreen');
    navigationUtils.goBack();
  }
  dispatch(stopManagingDevice());
};
