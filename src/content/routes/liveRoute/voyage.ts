import { createSelector } from '@reduxjs/toolkit';
import {
  getLocation,
  getValidLocation,
  type LocationRecord,
  onLocation,
} from '@/core/location/locationState';
import type { RootReducer, RootState } from '@/core/store/types';
import { adjustCoordinates, getDistanceToCoordinates, type Position } from '@/measures/geodesy';
import { getNewestPiece, getRecordedPieces } from '../../tracks/recording/recordingSelectors';
import {
  getCourseMadeGood,
  getLocationHistory,
  getSelectedRoute,
  getVoyage,
  KEPT_POSITIONS,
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

/**
 * From where the instruments lead. A poor position is shown on the chart, and nothing turns around for it as long as the
 * boat may as well be where the receiver has just known it. A fast one has left that place, and a receiver that never does
 * better leads all the same.
 */
export const getPlaceOnRoute = createSelector(
  [getValidLocation, getLocation, getLocationHistory],
  (boat, location, history): Position | null => {
    const fair = history.find(isFair);
    if (!boat || !location || !fair || isFair(location)) {
      return boat;
    }
    const known: Position = [fair.longitude, fair.latitude];
    const { accuracy = 0 } = location;
    // Hardly any position is farther off than twice its accuracy.
    return 1000 * getDistanceToCoordinates(known, boat) > 2 * accuracy ? boat : known;
  },
);

/** Over the date line it goes on beyond 180 degrees, or the chart would draw it around the globe. */
export const getWay = createSelector(getSelectedRoute, (route) =>
  measured(adjustCoordinates(route?.geometry?.coordinates ?? [])),
);

/** By the recording's own times, which never run backwards. One that begins later has only later ones. */
const getRecordedUntil = (state: RootState) =>
  getNewestPiece(state)?.at(-1)?.time ?? getLocation(state)?.time ?? 0;

const voyageAfter = (state: RootState): Voyage => {
  const voyage = getVoyage(state);
  const location = getLocation(state);
  const boat = getValidLocation(state);
  if (!location || !boat || getPlaceOnRoute(state) !== boat) {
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
    ? { ...voyage, latest, sure: latest, hasBegun: voyage.hasBegun || isAtStart }
    : { ...voyage, latest };
};

const withVoyage = (state: RootState, voyage: Voyage): RootState => ({
  ...state,
  liveRoute: { ...state.liveRoute, voyage },
});

/** With the newest of some recorded positions as the boat's own. */
const withBoat = (state: RootState, recorded: readonly LocationRecord[]): RootState => ({
  ...state,
  location: { ...state.location, location: recorded.at(-1) ?? null, isPresent: true },
  liveRoute: { ...state.liveRoute, locationArray: recorded.toReversed() },
});

const isSamePlace = (one: LocationRecord | null, other: LocationRecord) =>
  one?.longitude === other.longitude && one.latitude === other.latitude;

/** Kilometres. On a longer way a boat may round a point, or begin another lap, without being seen there. */
const STRIDE = 0.1;
/** Milliseconds. What has come since is shown one by one. */
const SHORT_PAUSE = 10_000;

/** In the pocket nobody follows the boat, but a recording has seen where it went. */
const caughtUp = (state: RootState): RootState => {
  const { recordedUntil } = getVoyage(state);
  if (getRecordedUntil(state) - recordedUntil < SHORT_PAUSE || !getSelectedRoute(state)) {
    return state;
  }
  const location = getLocation(state);
  const recorded = getRecordedPieces(state)
    .filter((piece) => (piece.at(-1)?.time ?? 0) > recordedUntil)
    .flat();
  const end = recorded.findLastIndex((position) => isSamePlace(location, position));
  // Good and poor ones by themselves, as `Voyage` has them: in place of a good one a poor one may hide a whole lap.
  const last = new Map<boolean, Position>();
  let next = state;
  for (const [index, position] of recorded.slice(0, end).entries()) {
    const place: Position = [position.longitude, position.latitude];
    const before = last.get(isSure(position));
    if (position.time > recordedUntil && !(before && getDistanceToCoordinates(before, place) < STRIDE)) {
      last.set(isSure(position), place);
      const boat = withBoat(next, recorded.slice(Math.max(0, index + 1 - KEPT_POSITIONS), index + 1));
      next = withVoyage(next, voyageAfter(boat));
    }
  }
  return next;
};

/**
 * Stands around the reducers: each position moves the boat along its route once, whoever looks, and the route may have been
 * changed in the lists.
 */
export const keepVoyage =
  (reducer: RootReducer): RootReducer =>
  (state, action) => {
    const next = reducer(state, action);
    const isMoving = onLocation.match(action);
    if (!isMoving && !setRoute.match(action)) {
      return next;
    }
    const voyage = voyageAfter(isMoving ? caughtUp(next) : next);
    return withVoyage(next, { ...voyage, recordedUntil: getRecordedUntil(next) });
  };
