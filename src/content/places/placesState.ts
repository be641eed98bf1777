import { createAction, createReducer } from '@reduxjs/toolkit';
import { logoutSuccess } from '@/account/authActions';
import type { Item } from '../item';

export interface PlacesState {
  places: Item[];
  loading: boolean;
  error?: unknown;
}

const initialState: PlacesState = { places: [], loading: false };

export const getPlacesRequest = createAction('PLACES/GET_PLACES_REQUEST');
export const getPlacesSuccess = createAction('PLACES/GET_PLACES_SUCCESS', (places: Item[]) => ({
  payload: { places },
}));
export const getPlacesFailure = createAction('PLACES/GET_PLACES_FAILURE', (error: unknown) => ({
  payload: { error },
}));
export const resetPlacesLoadingState = createAction('PLACES/RESET_PLACES_LOADING_STATE');

export const placesReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(getPlacesRequest, (state) => {
      state.loading = true;
      state.error = undefined;
    })
    .addCase(getPlacesSuccess, (state, { payload }) => {
      state.places = payload.places;
      state.loading = false;
    })
    .addCase(getPlacesFailure, (state, { payload }) => {
      state.loading = false;
      state.error = payload.error;
    })
    .addCase(resetPlacesLoadingState, (state) => {
      state.loading = false;
    })
    .addCase(logoutSuccess, () => initialState);
});
