import { createAction, createReducer } from '@reduxjs/toolkit';
import { logoutSuccess } from '@/account/authActions';
import type { Item } from '../item';

export interface TracksState {
  tracks: Item[];
  loading: boolean;
  error?: unknown;
}

const initialState: TracksState = { tracks: [], loading: false };

export const getTracksRequest = createAction('TRACKS/GET_TRACKS_REQUEST');
export const getTracksSuccess = createAction('TRACKS/GET_TRACKS_SUCCESS', (tracks: Item[]) => ({
  payload: { tracks },
}));
export const getTracksFailure = createAction('TRACKS/GET_TRACKS_FAILURE', (error: unknown) => ({
  payload: { error },
}));
export const resetTracksLoadingState = createAction('TRACKS/RESET_TRACKS_LOADING_STATE');

export const tracksReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(getTracksRequest, (state) => {
      state.loading = true;
      state.error = undefined;
    })
    .addCase(getTracksSuccess, (state, { payload }) => {
      state.tracks = payload.tracks;
      state.loading = false;
    })
    .addCase(getTracksFailure, (state, { payload }) => {
      state.loading = false;
      state.error = payload.error;
    })
    .addCase(resetTracksLoadingState, (state) => {
      state.loading = false;
    })
    .addCase(logoutSuccess, () => initialState);
});
