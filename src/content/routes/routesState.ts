import { createAction, createReducer } from '@reduxjs/toolkit';
import { logoutSuccess } from '@/account/authActions';
import type { Item } from '../item';

export interface RoutesState {
  routes: Item[];
  loading: boolean;
  error?: unknown;
}

const initialState: RoutesState = { routes: [], loading: false };

export const getRoutesRequest = createAction('ROUTES/GET_ROUTES_REQUEST');
export const getRoutesSuccess = createAction('ROUTES/GET_ROUTES_SUCCESS', (routes: Item[]) => ({
  payload: { routes },
}));
export const getRoutesFailure = createAction('ROUTES/GET_ROUTES_FAILURE', (error: unknown) => ({
  payload: { error },
}));
export const resetRoutesLoadingState = createAction('ROUTES/RESET_ROUTES_LOADING_STATE');

export const routesReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(getRoutesRequest, (state) => {
      state.loading = true;
      state.error = undefined;
    })
    .addCase(getRoutesSuccess, (state, { payload }) => {
      state.routes = payload.routes;
      state.loading = false;
    })
    .addCase(getRoutesFailure, (state, { payload }) => {
      state.loading = false;
      state.error = payload.error;
    })
    .addCase(resetRoutesLoadingState, (state) => {
      state.loading = false;
    })
    .addCase(logoutSuccess, () => initialState);
});
