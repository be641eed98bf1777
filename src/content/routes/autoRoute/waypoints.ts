import { AUTO_ROUTE_WAYPOINTS_FEATURES } from '@/chart/mapConstants';
import { localGuid } from '@/core/ids';
import {
  type Coordinates,
  distanceAlongLine,
  getDistanceToCoordinates,
  nearestPointOnLine,
  stretchOfLine,
} from '@/measures/geodesy';

/** What an automatic route leads over: its start, the points between, and its destination. */
export interface AutoRouteWaypoint {
  id: string;
  /** Absent on points that were added on the chart. */
  title?: string;
  coordinates: Coordinates;
}

export const createAutoRouteWaypoint = (coordinates: Coordinates, title?: string): AutoRouteWaypoint => ({
  id: localGuid(),
  title,
  coordinates,
});

const { START_POINT, DESTINATION_POINT, IN_BETWEEN_POINT } = AUTO_ROUTE_WAYPOINTS_FEATURES;

export const getWaypointTypeByIndex = (index: number, count: number) => {
  if (index === 0) {
    return START_POINT;
  }
  return index === count - 1 ? DESTINATION_POINT : IN_BETWEEN_POINT;
};

export const pickStartAndDestinationWaypoints = <Waypoint>(
  waypoints: readonly Waypoint[],
): [start: Waypoint | undefined, destination: Waypoint | undefined] => [waypoints[0], waypoints.at(-1)];

export const extractWaypointCoordinates = (waypoints: readonly AutoRouteWaypoint[]) =>
  waypoints.map(({ coordinates }) => coordinates);

/** Whether there is something to look for a way between. A point that isn't chosen yet is missing in the list. */
export const isValidWaypoints = (
  waypoints?: readonly (AutoRouteWaypoint | undefined)[],
): waypoints is AutoRouteWaypoint[] =>
  waypoints !== undefined && waypoints.length > 1 && waypoints.every((waypoint) => waypoint !== undefined);

export const computeDistanceBetweenPointsAlongRoute = distanceAlongLine;

/** Kilometres, one decimal of which counts. */
const isNothing = (distance: number) => Math.round(distance * 10) <= 0;

/** How near the route a press lies, compared with the straight line, to be taken for a point of that stretch. */
const NEAR_THE_ROUTE = 0.8;

const distanceToLine = (line: readonly Coordinates[], position: Coordinates) =>
  getDistanceToCoordinates(position, nearestPointOnLine(line, position)?.position ?? position);

/** Where a new waypoint goes in the list, by where it lies along the route. */
const placeInList = (
  waypoints: readonly AutoRouteWaypoint[],
  position: Coordinates,
  line: readonly Coordinates[],
): number => {
  const nearest = nearestPointOnLine(line, position)?.position ?? position;
  const [a, b] = waypoints
    .map(({ coordinates }, index) => ({
      index,
      coordinates,
      isEnd: getWaypointTypeByIndex(index, waypoints.length) !== IN_BETWEEN_POINT,
      away: getDistanceToCoordinates(coordinates, position),
      along: distanceAlongLine(line, coordinates, nearest),
    }))
    .sort((one, other) => one.along - other.along);
  if (!a || !b) {
    return waypoints.length;
  }
  const between = Math.min(a.index, b.index) + 1;
  if (!isNothing(a.along + b.along - distanceAlongLine(line, a.coordinates, b.coordinates))) {
    return a.index > b.index ? a.index + 1 : a.index;
  }
  const straight = getDistanceToCoordinates(a.coordinates, b.coordinates);
  if (!(a.isEnd || b.isEnd) || Math.max(a.away, b.away) <= straight) {
    return between;
  }
  // Farther away than the two from each other: a detour of theirs, or a point beyond one of the route's ends.
  const toRoute = distanceToLine(stretchOfLine(line, a.coordinates, b.coordinates), position);
  if (toRoute < NEAR_THE_ROUTE * distanceToLine([a.coordinates, b.coordinates], position)) {
    return between;
  }
  return a.index === waypoints.length - 1 ? a.index + 1 : a.index;
};

/** `line` is the route from the start through all its positions to the destination. */
export const addAutoRouteWaypoint = (
  waypoints: readonly AutoRouteWaypoint[],
  added: AutoRouteWaypoint,
  line: readonly Coordinates[],
): AutoRouteWaypoint[] => waypoints.toSpliced(placeInList(waypoints, added.coordinates, line), 0, added);

export const removeAutoRouteWaypoint = (waypoints: readonly AutoRouteWaypoint[], id: string) =>
  waypoints.filter((waypoint) => waypoint.id !== id);
