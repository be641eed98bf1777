import { createSelector } from '@reduxjs/toolkit';
import {
  getLocation,
  getValidLocation,
  type LocationRecord,
  onLocation,
} from '@/core/location/locationState';
import type { RootReducer, RootState } from '@/core/store/types';
import { type Coordinates, getDistanceToCoordinates } from '@/measures/geodesy';
import {
  getCourseMadeGood,
  getLocationHistory,
  getSelectedRoute,
  getVoyage,
  setRoute,
  type Voyage,
} from './liveRouteState';
import { findPassage, measured, NEAR, progressAt } from './passage';

/** It may lie beside another leg, or beyond a point that the boat hasn't reached. */
const isPoor = ({ accuracy = 0 }: LocationRecord) => accuracy > 1000 * NEAR;

const getIsPositionPoor = (state: RootState) => {
  const location = getLocation(state);
  return location !== null && isPoor(location);
};
/** The receiver has just done better, and will again. One that never does leads all the same. */
const getIsPositionDoubtful = (state: RootState) =>
  getIsPositionPoor(state) && !getLocationHistory(state).every(isPoor);

/** From where the instruments lead. A doubtful position is shown on the chart, and nothing turns around for it. */
export const getPlaceOnRoute = (state: RootState): Coordinates | null => {
  const boat = getValidLocation(state);
  return boat && getIsPositionDoubtful(state) ? (getVoyage(state).latest.boat ?? boat) : boat;
};

export const getWay = createSelector(getSelectedRoute, (route) =>
  measured(route?.geometry?.coordinates ?? []),
);

const voyageAfter = (state: RootState): Voyage => {
  const voyage = getVoyage(state);
  const boat = getValidLocation(state);
  if (!boat || getIsPositionDoubtful(state)) {
    return voyage;
  }
  const way = getWay(state);
  const course = getCourseMadeGood(state);
  const isSure = !getIsPositionPoor(state);
  const before = isSure ? voyage.sure : voyage.latest;
  const passage = findPassage(way, boat, before, course);
  if (!passage) {
    return voyage;
  }
  const latest = progressAt(way, passage, boat, before, course);
  const isAtStart = getDistanceToCoordinates(way.line[0] ?? boat, boat) <= NEAR;
  return {
    latest,
    sure: isSure ? latest : voyage.sure,
    hasBegun: voyage.hasBegun || (isSure && isAtStart),
  };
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
