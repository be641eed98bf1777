import { createAction, createReducer, createSelector, isAnyOf } from '@reduxjs/toolkit';
import {
  getLastLocation,
  getLocation,
  type LocationRecord,
  onLocation,
  positionLost,
  resetSpeed,
} from '@/core/location/locationState';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import { getBearing } from '@/measures/geodesy';
import { findStored } from '../../items/itemLists';
import { getSavedRoutes } from '../../items/shares/sharesSelectors';
import type { Route } from '../route';
import { getRoutes } from '../routesState';
import type { Progress } from './passage';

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

/** How far the boat has come. Every position moves it, see `keepVoyage`. */
export interface Voyage {
  latest: Progress;
  /** The same by good positions alone: from there the next good one goes on, wherever poor ones have led meanwhile. */
  sure: Progress;
  /** The boat has been at the first point. */
  hasBegun: boolean;
  /** The time of the newest position that a recording had by then. */
  recordedUntil: number;
}
const START: Voyage = { latest: { along: 0 }, sure: { along: 0 }, hasBegun: false, recordedUntil: 0 };

interface LiveRouteState {
  /** As it was when the boat began to follow it, and another record each time. */
  selectedRoute?: FollowedRoute;
  /** The router has found it, and it isn't saved. */
  isAutoRoute: boolean;
  /** The newest first. They tell the boat's course as soon as a route is followed. */
  locationArray: LocationRecord[];
  voyage: Voyage;
}

export const KEPT_POSITIONS = 5;
const initialState: LiveRouteState = { isAutoRoute: false, locationArray: [], voyage: START };

export const liveRouteReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(onLocation, (state, { payload }) => ({
      ...state,
      locationArray: [payload.location, ...state.locationArray.slice(0, KEPT_POSITIONS - 1)],
    }))
    .addCase(setRoute, (state, { payload: { route, isAutoRoute } }) => ({
      ...state,
      selectedRoute: { ...route },
      isAutoRoute,
      voyage: START,
    }))
    .addCase(clearRoute, (state) => ({ ...state, selectedRoute: undefined }))
    // It would show a stranger where somebody sails.
    .addCase(logoutSuccess, () => initialState)
    // From before a pause they say nothing of the course: the boat may have turned since.
    .addMatcher(isAnyOf(positionLost, resetSpeed), (state) => ({ ...state, locationArray: [] }));
});

export const getBegunRoute = (state: RootState) => state.liveRoute.selectedRoute;
/** The followed route as the lists have it by now, where they have it. */
export const getSelectedRoute = createSelector(
  [getBegunRoute, (state: RootState) => getRoutes(state, true), getSavedRoutes],
  (begun, own, saved): FollowedRoute | undefined => {
    const isCopy = ({ share_id }: Route) => share_id !== undefined && share_id === begun?.share_id;
    return begun && (findStored(own, begun) ?? findStored(saved, begun) ?? own.find(isCopy) ?? begun);
  },
);
/** The one that the chart draws in its own way, from the first position on. */
export const getFollowedRoute = (state: RootState) =>
  getLastLocation(state) ? getSelectedRoute(state) : undefined;
export const getIsLiveAutoRoute = (state: RootState) => state.liveRoute.isAutoRoute;
export const getLocationHistory = (state: RootState) => state.liveRoute.locationArray;
export const getVoyage = (state: RootState) => state.liveRoute.voyage;

/** Metres per second: slower than that, a boat's last positions say little about its course. */
const LEAST_SPEED = 1;

/** Degrees clockwise from north; nothing for a boat that lies still. */
export const getCourseMadeGood = (state: RootState): number | undefined => {
  const { speed = LEAST_SPEED } = getLocation(state) ?? { speed: 0 };
  const [newest, ...older] = getLocationHistory(state);
  const oldest = older.at(-1);
  return speed >= LEAST_SPEED && newest && oldest
    ? getBearing([oldest.longitude, oldest.latitude], [newest.longitude, newest.latitude])
    : undefined;
};
