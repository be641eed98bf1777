import { createAction, createReducer } from '@reduxjs/toolkit';
import { logoutSuccess } from '@/account/authActions';
import type { Item } from '../item';

export interface SharesState {
  shares: Item[];
  loading: boolean;
  error?: unknown;
}

const initialState: SharesState = { shares: [], loading: false };

export const getSharesRequest = createAction('SHARES/GET_SHARES_REQUEST');
export const getSharesSuccess = createAction('SHARES/GET_SHARES_SUCCESS', (shares: Item[]) => ({
  payload: { shares },
}));
export const getSharesFailure = createAction('SHARES/GET_SHARES_FAILURE', (error: unknown) => ({
  payload: { error },
}));
export const resetSharesLoadingState = createAction('SHARES/RESET_SHARES_LOADING_STATE');

export const sharesReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(getSharesRequest, (state) => {
      state.loading = true;
      state.error = undefined;
    })
    .addCase(getSharesSuccess, (state, { payload }) => {
      state.shares = payload.shares;
      state.loading = false;
    })
    .addCase(getSharesFailure, (state, { payload }) => {
      state.loading = false;
      state.error = payload.error;
    })
    .addCase(resetSharesLoadingState, (state) => {
      state.loading = false;
    })
    .addCase(logoutSuccess, () => initialState);
});
