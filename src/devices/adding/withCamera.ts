import { checkCameraPermissions, requestCameraPermissions } from '@/core/deviceState/camera';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';

/** Opens what needs the camera; or, where the user has refused that, the screen that asks for it. */
export const withCamera =
  (screen: string, primer: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isGranted =
      (await dispatch(checkCameraPermissions())) || (await dispatch(requestCameraPermissions()));
    navigationUtils.navigate(isGranted ? screen : primer);
  };
