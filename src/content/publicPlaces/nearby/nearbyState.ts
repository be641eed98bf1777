import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import type { PublicPlace } from '../publicPlace';
import { processReverseGeocodeResults } from '../publicPlaceFeature';

export const PUBLIC_PLACES_NEARBY_ACTION_TYPES = {
  GET_PUBLIC_PLACES_NEARBY_REQUEST: 'PUBLIC_PLACES_NEARBY/GET_PUBLIC_PLACES_NEARBY_REQUEST',
  GET_PUBLIC_PLACES_NEARBY_SUCCESS: 'PUBLIC_PLACES_NEARBY/GET_PUBLIC_PLACES_NEARBY_SUCCESS',
  GET_PUBLIC_PLACES_NEARBY_FAILURE: 'PUBLIC_PLACES_NEARBY/GET_PUBLIC_PLACES_NEARBY_FAILURE',
} as const;
const types = PUBLIC_PLACES_NEARBY_ACTION_TYPES;

export interface NearbySearch {
  coordinates: Position;
  source: string | null;
  /** Empty for all of them. */
  category: string;
}

export const getPublicPlacesNearbyRequest = createAction(
  types.GET_PUBLIC_PLACES_NEARBY_REQUEST,
  (geocode: NearbySearch) => ({ payload: { geocode } }),
);
export const getPublicPlacesNearbySuccess = createAction(
  types.GET_PUBLIC_PLACES_NEARBY_SUCCESS,
  (result: PublicPlace[]) => ({ payload: { result } }),
);
export const getPublicPlacesNearbyFailure = createAction(
  types.GET_PUBLIC_PLACES_NEARBY_FAILURE,
  (error: unknown) => ({ payload: { error } }),
);

interface PublicPlacesNearbyState {
  loading: boolean;
  /** Of the last search that succeeded. */
  result: PublicPlace[];
  error?: unknown;
}
const initialState: PublicPlacesNearbyState = { loading: false, result: [] };

export const publicPlacesNearbyReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(getPublicPlacesNearbyRequest, (state) => ({ ...state, loading: true }))
    .addCase(getPublicPlacesNearbySuccess, (state, { payload }) => ({
      ...state,
      loading: false,
      result: payload.result,
    }))
    .addCase(getPublicPlacesNearbyFailure, (state, { payload }) => ({
      ...state,
      loading: false,
      error: payload.error,
    }));
});

export const selectProcessedNearbyPublicPlaces = createSelector(
  (state: RootState) => state.publicPlacesNearby.result,
  processReverseGeocodeResults,
);
export const selectProcessedNearbyPublicPlacesLoading = (state: RootState) =>
  state.publicPlacesNearby.loading;
