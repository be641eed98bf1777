import { checkCameraPermissions, requestCameraPermissions } from '@/core/deviceState/camera';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { platform } from '@/platform';

/** Opens what reads a code; or, where the user has refused the camera for it, the screen that asks. A browser needs none. */
export const withCamera =
  (screen: string, primer: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const mayRead =
      !platform().CodeReader ||
      (await dispatch(checkCameraPermissions())) ||
      (await dispatch(requestCameraPermissions()));
    navigationUtils.navigate(mayRead ? screen : primer);
  };
