import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { select } from './managedDeviceState';

/** Opens the last of these screens, whatever was open. The way back leads over the others to the map. */
export const openOverMap = (...screens: string[]) => {
  for (const screen of ['MapWrapperScreen', ...screens]) navigationUtils.navigate(screen);
};

export const openDevice =
  (deviceCode?: string): AppThunk =>
  (dispatch) => {
    dispatch(select(deviceCode));
    openOverMap('DevicePageScreen');
  };
