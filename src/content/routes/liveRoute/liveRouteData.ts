import { createSelector } from '@reduxjs/toolkit';
import type { Feature, LineString } from 'geojson';
import { lineFeature } from '@/chart/layers/features';
import { getAverageSpeed } from '@/core/location/locationState';
import type { RootState } from '@/core/store/types';
import {
  type Coordinates,
  getBearing,
  getDistanceForCoordinates,
  getDistanceToCoordinates,
  type PointOnLine,
} from '@/measures/geodesy';
import { getCourseMadeGood, getSelectedRoute, getVoyage } from './liveRouteState';
import { findPassage } from './passage';
import { getPlaceOnRoute, getWay } from './voyage';

type Line = Feature<LineString>;

/** The route in two, where the boat is. Before its start and beyond its end there is one piece. */
export interface LiveRouteSegments {
  past?: Line;
  upcoming?: Line;
}

interface WayToWaypoint {
  /** Degrees clockwise from north, from 0 up to 360. */
  courseToWaypoint: number;
  /** Kilometres, unlike the way to the end. */
  distanceToWaypoint: number;
}

/** How far the boat is along the route that it follows. */
export interface LiveRouteData extends Partial<WayToWaypoint> {
  routeId?: string;
  segments: LiveRouteSegments;
  /** Metres to the end. */
  distanceToDest: number;
  /** Seconds to the end. */
  timeToDest: number;
}

/** Decimals of a cut: a centimetre on the ground. */
const PRECISION = 7;
export const truncateNumber = (value: number, digits: number) =>
  Math.trunc(value * 10 ** digits) / 10 ** digits;
export const kilometersToMeters = (kilometres: number) => kilometres * 1000;

const isSamePlace = (one: Coordinates = [], other: Coordinates = []) =>
  [0, 1].every((axis) => Math.abs((one[axis] ?? 0) - (other[axis] ?? 0)) <= 10 ** -PRECISION);

export const computeLiveRouteSegments = (
  { position, leg }: PointOnLine,
  { geometry }: Line,
): LiveRouteSegments => {
  const line = geometry.coordinates;
  // A cut that near to a position of the route is that position: drawn by hand, it may have any number of decimals.
  const vertex = [leg, leg + 1].find((index) => isSamePlace(line[index], position));
  if (vertex === undefined) {
    const cut = position.map((degrees) => truncateNumber(degrees, PRECISION));
    return {
      past: lineFeature([...line.slice(0, leg + 1), cut]),
      upcoming: lineFeature([cut, ...line.slice(leg + 1)]),
    };
  }
  return {
    ...(vertex > 0 && { past: lineFeature(line.slice(0, vertex + 1)) }),
    ...(vertex < line.length - 1 && { upcoming: lineFeature(line.slice(vertex)) }),
  };
};

export const computeLiveRouteWaypointData = (boat: Coordinates, waypoint: Coordinates): WayToWaypoint => ({
  courseToWaypoint: getBearing(boat, waypoint),
  distanceToWaypoint: getDistanceToCoordinates(boat, waypoint),
});

/** `speed` is in metres per second. */
export const computeLiveRouteData = (
  segments: LiveRouteSegments,
  boat: Coordinates,
  speed: number,
  routeId?: string,
  /** The boat has been at the first point. */
  hasBegun = false,
): LiveRouteData => {
  const past = segments.past?.geometry.coordinates;
  const upcoming = segments.upcoming?.geometry.coordinates;
  const wayOut = past?.at(-1);
  const rest = upcoming ?? (wayOut ? [wayOut, boat] : []);
  const distanceToDest = kilometersToMeters(getDistanceForCoordinates(rest));
  // The way ahead begins at the cut, or at a start that is still to be reached. An imported route may tell a point twice.
  const [cut] = upcoming ?? [];
  const waypoint = past || hasBegun ? upcoming?.find((position) => !isSamePlace(position, cut)) : cut;
  return {
    routeId,
    segments,
    distanceToDest,
    timeToDest: distanceToDest / speed,
    ...(waypoint && computeLiveRouteWaypointData(boat, waypoint)),
  };
};

/** A boat that lies still would never arrive: it counts as one that moves this fast, in metres per second. */
const LEAST_SPEED = 1;
export const getTravelSpeed = (state: RootState) => Math.max(getAverageSpeed(state), LEAST_SPEED);

/** Null while no route is followed, or nobody knows where the boat is. */
export const getLiveRouteData = createSelector(
  [getPlaceOnRoute, getSelectedRoute, getWay, getTravelSpeed, getVoyage, getCourseMadeGood],
  (boat, route, way, speed, { latest, hasBegun }, course): LiveRouteData | null => {
    const passage = boat && findPassage(way, boat, latest, course);
    if (!passage) {
      return null;
    }
    const segments = computeLiveRouteSegments(passage, lineFeature(way.line));
    return computeLiveRouteData(segments, boat, speed, route?._id, hasBegun);
  },
);
