import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

/** How far a file has got that goes to a chartplotter's memory card. */
interface MfdUpdateUploadState {
  /** With the folder of the application's files. */
  localPath?: string;
  /** Of the unit. */
  ip?: string;
  percentage?: number;
  error?: unknown;
  /** Also of one that has ended, until the next one begins or the user cancels. */
  uploading: boolean;
}
const initialState: MfdUpdateUploadState = { uploading: false };

export const mfdUpdateUploadRequest = createAction(
  'MFD/MFD_UPDATE_UPLOAD_REQUEST',
  (localPath: string, ip: string) => ({ payload: { localPath, ip } }),
);
/** The card was found: the file is on its way. */
export const mfdUpdateUploadStarted = createAction('MFD/MFD_UPDATE_UPLOAD_STARTED');
export const mfdUpdateUploadPercentage = createAction(
  'MFD/MFD_UPDATE_UPLOAD_PERCENTAGE',
  (percentage: number) => ({ payload: { percentage } }),
);
export const mfdUpdateUploadSuccess = createAction('MFD/MFD_UPDATE_UPLOAD_SUCCESS');
export const mfdUpdateUploadFailure = createAction('MFD/MFD_UPDATE_UPLOAD_FAILURE', (error: unknown) => ({
  payload: { error },
}));
/** The user wants no update to go to a unit any more, in whatever way it goes. */
export const mfdUpdateUploadCancel = createAction('MFD/MFD_UPDATE_UPLOAD_CANCEL');

export const mfdUpdateUploadReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(mfdUpdateUploadRequest, (_state, { payload }) => ({
      ...payload,
      percentage: 0,
      uploading: true,
    }))
    .addCase(mfdUpdateUploadPercentage, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(mfdUpdateUploadFailure, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(mfdUpdateUploadCancel, () => initialState);
});

const ofUpload =
  <Name extends keyof MfdUpdateUploadState>(name: Name) =>
  (state: RootState) =>
    state.mfdUpdateUpload[name];
export const getMfdUpdateUploadPercentage = ofUpload('percentage');
