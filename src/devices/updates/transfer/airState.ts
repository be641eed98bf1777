import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

/** How far a chartplotter of the newer platform has got that fetches its software from the phone. */
export const UpdateState = {
  INIT: 0,
  READY_TO_UPDATE: 7,
  UPDATING: 12,
  UPDATE_FINISH: 13,
  UPDATE_ERROR: 14,
} as const;
type UpdateState = (typeof UpdateState)[keyof typeof UpdateState];

interface AirState {
  state: UpdateState;
  updatePercentage?: number;
  error?: { message: string };
}
/** Nothing is served any more after a restart, so that each begins with this. */
const initialState: AirState = { state: UpdateState.INIT };

export const zorvikUpdaterStartUpdate = createAction('ZORVIK_UPDATER/START_UPDATE');
export const zorvikUpdaterUpdatePercentage = createAction(
  'ZORVIK_UPDATER/UPDATE_PERCENTAGE',
  (updatePercentage: number) => ({ payload: { updatePercentage } }),
);
export const zorvikUpdaterUpdateSuccess = createAction('ZORVIK_UPDATER/UPDATE_SUCCESS');
export const zorvikUpdaterUpdateError = createAction('ZORVIK_UPDATER/UPDATE_ERROR', (message: string) => ({
  payload: { error: { message } },
}));
export const zorvikUpdaterUpdateCancelled = createAction('ZORVIK_UPDATER/UPDATE_CANCELED');

export const zorvikABUpdaterReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(zorvikUpdaterStartUpdate, () => ({ state: UpdateState.UPDATING, updatePercentage: 0 }))
    .addCase(zorvikUpdaterUpdatePercentage, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(zorvikUpdaterUpdateSuccess, (state) => ({ ...state, state: UpdateState.UPDATE_FINISH }))
    .addCase(zorvikUpdaterUpdateError, (state, { payload }) => ({
      ...state,
      ...payload,
      state: UpdateState.UPDATE_ERROR,
    }))
    .addCase(zorvikUpdaterUpdateCancelled, () => ({
      state: UpdateState.READY_TO_UPDATE,
      updatePercentage: 0,
    }));
});

export const getZorvikABUpdaterState = (state: RootState) => state.zorvikABUpdater.state;
export const getZorvikABUpdaterUpdatePercentage = (state: RootState) =>
  state.zorvikABUpdater.updatePercentage;
export const getZorvikABUpdaterError = (state: RootState) => state.zorvikABUpdater.error;
