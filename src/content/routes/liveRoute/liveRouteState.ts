import { createAction, createReducer } from '@reduxjs/toolkit';
import { type LocationRecord, onLocation } from '@/core/location/locationState';
import type { RootState } from '@/core/store/types';
import type { Route } from '../route';

export const LIVE_ROUTES_ACTION_TYPES = {
  SET_ROUTE: 'LIVE_ROUTES/SET_ROUTE',
  CLEAR_ROUTE: 'LIVE_ROUTES/CLEAR_ROUTE',
} as const;

/** A saved route, or one that the router has found and nobody has saved. */
export type FollowedRoute = Route;

/** Begins to follow a route. */
export const setRoute = createAction(
  LIVE_ROUTES_ACTION_TYPES.SET_ROUTE,
  (route: FollowedRoute, isAutoRoute = false) => ({ payload: { route, isAutoRoute } }),
);
export const clearRoute = createAction(LIVE_ROUTES_ACTION_TYPES.CLEAR_ROUTE);

interface LiveRouteState {
  selectedRoute?: FollowedRoute;
  /** The router has found it, and it isn't saved. */
  isAutoRoute: boolean;
  /** The newest first. They tell the boat's course as soon as a route is followed. */
  locationArray: LocationRecord[];
}

const KEPT_POSITIONS = 5;
const initialState: LiveRouteState = { isAutoRoute: false, locationArray: [] };

export const liveRouteReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(onLocation, (state, { payload }) => ({
      ...state,
      locationArray: [payload.location, ...state.locationArray.slice(0, KEPT_POSITIONS - 1)],
    }))
    .addCase(setRoute, (state, { payload: { route, isAutoRoute } }) => ({
      ...state,
      selectedRoute: route,
      isAutoRoute,
    }))
    .addCase(clearRoute, (state) => ({ ...state, selectedRoute: undefined }));
});

export const getSelectedRoute = (state: RootState) => state.liveRoute.selectedRoute;
export const getIsLiveAutoRoute = (state: RootState) => state.liveRoute.isAutoRoute;
export const getLocationHistory = (state: RootState) => state.liveRoute.locationArray;
