/*
 * Holds one error in the store: a failure action puts it there, and a reset brings back the null
 * that the selector returns meanwhile.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

/** Why the managed unit couldn't be reached for its new software. */
export interface MfdConnectState {
  error: unknown;
}

export const mfdConnectFailure = createAction('MFD/MFD_CONNECT_FAILURE', (error: unknown) => ({
  payload: { error },
}));
export const mfdConnectReset = createAction('MFD/MFD_CONNECT_RESET', () => ({ payload: {} }));

const initialState: MfdConnectState = { error: null };

export const mfdConnectReducer = createReducer(initialState, (builder) => {
  // The payload has the same shape as the state, so it becomes the next state as a whole.
  builder
    .addCase(mfdConnectFailure, (_state, { payload }) => payload)
    .addCase(mfdConnectReset, () => initialState);
});

export const getMfdConnectError = (state: RootState) => state.mfdConnect.error;
