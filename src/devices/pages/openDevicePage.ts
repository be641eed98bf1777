import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { select } from '../registry/managedDeviceState';

/** Shows a device that was just added, or found again. The way back leads to the map, not into what has led here. */
export const openDevicePage =
  (localId: string): AppThunk =>
  (dispatch) => {
    dispatch(select(localId));
    navigationUtils.navigate('MapWrapperScreen');
    navigationUtils.navigate('DevicePageScreen');
  };
