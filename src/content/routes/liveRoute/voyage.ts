import { createSelector } from '@reduxjs/toolkit';
import {
  getLocation,
  getValidLocation,
  type LocationRecord,
  onLocation,
} from '@/core/location/locationState';
import type { RootReducer, RootState } from '@/core/store/types';
import { adjustCoordinates, type Coordinates, getDistanceToCoordinates } from '@/measures/geodesy';
import {
  getCourseMadeGood,
  getLocationHistory,
  getSelectedRoute,
  getVoyage,
  setRoute,
  type Voyage,
} from './liveRouteState';
import { findPassage, measured, NEAR, progressAt } from './passage';

const isWithin =
  (metres: number) =>
  ({ accuracy = 0 }: LocationRecord) =>
    accuracy <= metres;
/** Another position may lie beside another leg, or beyond a point that the boat hasn't reached. */
const isSure = isWithin(1000 * NEAR);
/** As good as phones give them that save power. */
const isFair = isWithin(100);

/** The receiver has just done better, and will again. One that never does leads all the same. */
const getIsPositionDoubtful = (state: RootState) => {
  const location = getLocation(state);
  return location !== null && !isFair(location) && getLocationHistory(state).some(isFair);
};

/** From where the instruments lead. A doubtful position is shown on the chart, and nothing turns around for it. */
export const getPlaceOnRoute = (state: RootState): Coordinates | null => {
  const boat = getValidLocation(state);
  return boat && getIsPositionDoubtful(state) ? (getVoyage(state).latest.boat ?? boat) : boat;
};

/** Over the date line it goes on beyond 180 degrees, or the chart would draw it around the globe. */
export const getWay = createSelector(getSelectedRoute, (route) =>
  measured(adjustCoordinates(route?.geometry?.coordinates ?? [])),
);

const voyageAfter = (state: RootState): Voyage => {
  const voyage = getVoyage(state);
  const location = getLocation(state);
  const boat = getValidLocation(state);
  if (!location || !boat || getIsPositionDoubtful(state)) {
    return voyage;
  }
  const way = getWay(state);
  const course = getCourseMadeGood(state);
  const before = isSure(location) ? voyage.sure : voyage.latest;
  const passage = findPassage(way, boat, before, course);
  if (!passage) {
    return voyage;
  }
  const latest = progressAt(way, passage, boat, before, course);
  const isAtStart = getDistanceToCoordinates(way.line[0] ?? boat, boat) <= NEAR;
  return isSure(location)
    ? { latest, sure: latest, hasBegun: voyage.hasBegun || isAtStart }
    : { ...voyage, latest };
};

/**
 * Stands around the reducers: each position moves the boat along its route once, whoever looks, and the route may have been
 * changed in the lists.
 */
export const keepVoyage =
  (reducer: RootReducer): RootReducer =>
  (state, action) => {
    const next = reducer(state, action);
    return onLocation.match(action) || setRoute.match(action)
      ? { ...next, liveRoute: { ...next.liveRoute, voyage: voyageAfter(next) } }
      : next;
  };
