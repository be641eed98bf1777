import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { select } from '../registry/managedDeviceState';

/** Opens a screen from which the way back leads to the map, whatever was open. */
export const openOverMap = (screen: string) => {
  navigationUtils.navigate('MapWrapperScreen');
  navigationUtils.navigate(screen);
};

export const openDevice =
  (deviceCode?: string): AppThunk =>
  (dispatch) => {
    dispatch(select(deviceCode));
    openOverMap('DevicePageScreen');
  };
