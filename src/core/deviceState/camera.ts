import { createAction, createReducer } from '@reduxjs/toolkit';
import { type PermissionStatus, platform } from '@/platform';
import { devWarn } from '../liveLog/developmentLog';
import type { AppThunk, RootState } from '../store/types';

export const setCameraPermissionGrantedState = createAction(
  'CAMERA/SET_PERMISSION_GRANTED_STATE',
  (permissionGranted: boolean) => ({ payload: { permissionGranted } }),
);
export const setCameraPermissionState = createAction(
  'CAMERA/SET_PERMISSION_STATE',
  (permissionState: PermissionStatus) => ({ payload: { permissionState } }),
);

interface CameraState {
  permissionGranted: boolean;
  /** As last read; empty before. */
  permissionState: PermissionStatus | '';
}
const initialState: CameraState = { permissionGranted: false, permissionState: '' };

export const cameraReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setCameraPermissionGrantedState, (state, { payload }) => {
      state.permissionGranted = payload.permissionGranted;
    })
    .addCase(setCameraPermissionState, (state, { payload }) => {
      state.permissionState = payload.permissionState;
    });
});

export const isPermissionGranted = (state: RootState) => state.camera.permissionGranted;
export const getPermissionState = (state: RootState) => state.camera.permissionState;

/** A device without such a permission has nothing to refuse. */
const isGranted = (status: PermissionStatus) => ['granted', 'limited', 'unavailable'].includes(status);

const askFor =
  (read: () => Promise<PermissionStatus>, keepsStatus: boolean): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    try {
      const status = await read();
      if (keepsStatus) {
        dispatch(setCameraPermissionState(status));
      }
      dispatch(setCameraPermissionGrantedState(isGranted(status)));
      return isGranted(status);
    } catch (error) {
      dispatch(setCameraPermissionGrantedState(false));
      devWarn('The camera permission could not be read', error);
      return false;
    }
  };

export const checkCameraPermissions = () => askFor(() => platform().permissions.status('camera'), true);
export const requestCameraPermissions = () => askFor(() => platform().permissions.request('camera'), false);
