import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

/** How far the file has got that went to a chartplotter's memory card last. */
interface MfdUpdateUploadState {
  /** With the folder of the application's files. */
  localPath?: string;
  /** Of the unit. */
  ip?: string;
  percentage?: number;
  /** Of each, by the serial number of its unit: several may get theirs at once. */
  percentages?: Record<string, number>;
  error?: unknown;
  /** Also of one that has ended, until the next one begins or the user cancels. */
  uploading: boolean;
}
const initialState: MfdUpdateUploadState = { uploading: false };

export const mfdUpdateUploadRequest = createAction(
  'MFD/MFD_UPDATE_UPLOAD_REQUEST',
  (localPath: string, ip: string, id: string) => ({ payload: { localPath, ip }, meta: { id } }),
);
/** The card was found: the file is on its way. */
export const mfdUpdateUploadStarted = createAction('MFD/MFD_UPDATE_UPLOAD_STARTED');
export const mfdUpdateUploadPercentage = createAction(
  'MFD/MFD_UPDATE_UPLOAD_PERCENTAGE',
  (percentage: number, id: string) => ({ payload: { percentage }, meta: { id } }),
);
export const mfdUpdateUploadSuccess = createAction('MFD/MFD_UPDATE_UPLOAD_SUCCESS');
export const mfdUpdateUploadFailure = createAction('MFD/MFD_UPDATE_UPLOAD_FAILURE', (error: unknown) => ({
  payload: { error },
}));
/** The user wants no update to go to a unit any more, in whatever way it goes. */
export const mfdUpdateUploadCancel = createAction('MFD/MFD_UPDATE_UPLOAD_CANCEL');

export const mfdUpdateUploadReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(mfdUpdateUploadRequest, ({ percentages }, { payload, meta: { id } }) => ({
      ...payload,
      percentage: 0,
      percentages: { ...percentages, [id]: 0 },
      uploading: true,
    }))
    .addCase(mfdUpdateUploadPercentage, (state, { payload, meta: { id } }) => ({
      ...state,
      ...payload,
      percentages: { ...state.percentages, [id]: payload.percentage },
    }))
    .addCase(mfdUpdateUploadFailure, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(mfdUpdateUploadCancel, ({ percentages }) => ({ ...initialState, percentages }));
});

/** On the way to the unit with this serial number. */
export const getMfdUpdateUploadPercentage = (state: RootState, id: string) =>
  state.mfdUpdateUpload.percentages?.[id];
