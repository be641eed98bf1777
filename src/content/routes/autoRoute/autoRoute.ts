import type { Feature, LineString, Point } from 'geojson';
import { lineFeature, pointFeature } from '@/chart/layers/features';
import { AUTO_ROUTE_FEATURES } from '@/chart/mapConstants';
import { localGuid } from '@/core/ids';
import type { TextLookup } from '@/i18n/texts';
import {
  type Coordinates,
  cutLine,
  getDistanceForCoordinates,
  getDistanceToCoordinates,
  nearestPointOnLine,
  positionAlong,
} from '@/measures/geodesy';
import { computeClearanceLabel } from '@/measures/readable';
import type { DistanceUnit } from '@/measures/units';
import type { AutoRouteProfile } from '../editor/autoLeg';
import type { RouterFeature } from '../legsGroups';
import { NoWayError, routerFailureText } from '../routerFailure';
import { type AutoRouteWaypoint, extractWaypointCoordinates } from './waypoints';

// Whole ways between the waypoints, as the router finds them for each profile. All lengths are kilometres.

export const AUTO_ROUTE_MIN_DISTANCE_THRESHOLD = 0.1;
export const AUTO_ROUTE_MAX_DISTANCE_THRESHOLD = 1200;

/** Whether a piece of a route is too shallow for the boat. The chart's layers filter by these numbers. */
export const DANGER = { TRUE: 1, FALSE: 0 } as const;
type Danger = (typeof DANGER)[keyof typeof DANGER];

interface PieceProperties {
  type: typeof AUTO_ROUTE_FEATURES.LINESTRING;
  routeId: string;
  distance: number;
  /** Only where the depths are known. */
  isShallow?: Danger;
  /** From the water to what hangs above it. */
  overhead?: number | null;
}
type Line<Properties> = Feature<LineString, Properties>;
export type AutoRouteLeg = Line<PieceProperties>;

export interface AutoRoute {
  properties: { id: string; profile: AutoRouteProfile; distance: number };
  /** Pieces alike in safety, in the order of the route. */
  legs: AutoRouteLeg[];
  /** What hangs over legs that were cut into pieces by their depths, each halfway along its leg. */
  obstacles: { coordinates: Coordinates; overhead: number }[];
}

export type WarningCallout = Feature<
  Point,
  {
    routeId: string;
    type: typeof AUTO_ROUTE_FEATURES.WARNING_SHALLOW | typeof AUTO_ROUTE_FEATURES.WARNING_OVERHEAD;
    overhead: number | null;
    text: string | null;
  }
>;

type Depths = NonNullable<NonNullable<RouterFeature['properties']>['depth_res']>;

/** Runs of positions between which the depth is alike in safety. Neighbours share a position. */
export const groupCoordinatesBySafety = (
  positions: readonly Coordinates[],
  depths: Depths,
  threshold: number,
) => {
  const groups: { coords: Coordinates[]; isShallow: Danger }[] = [];
  for (const [index, end] of positions.slice(1).entries()) {
    const depth = depths[index];
    const isShallow = Number.isFinite(depth) && threshold >= Number(depth) ? DANGER.TRUE : DANGER.FALSE;
    const last = groups.at(-1);
    if (last?.isShallow === isShallow) {
      last.coords.push(end);
    } else {
      groups.push({ isShallow, coords: [positions[index] ?? end, end] });
    }
  }
  return groups;
};

type Piece = Line<Partial<PieceProperties>>;

const lineOf = <Properties>(positions: readonly Coordinates[], properties: Properties): Line<Properties> => ({
  ...lineFeature(positions),
  properties,
});

export const splitLineStringBySafety = (
  { geometry: { coordinates }, properties }: RouterFeature,
  threshold: number,
): Piece[] =>
  properties?.depth_res && Number.isFinite(threshold)
    ? groupCoordinatesBySafety(coordinates, properties.depth_res, threshold).map(({ coords, isShallow }) =>
        lineOf(coords, { isShallow }),
      )
    : [lineOf(coordinates, { ...properties })];

/** Farther from each other, two positions of a route get others between them. */
const ACCURACY = 15;

export const splitLegByDistanceAccuracy = <Leg extends Line<unknown>>(leg: Leg): Leg => {
  const { coordinates } = leg.geometry;
  const closer = coordinates.slice(1).flatMap((to, index) => {
    const from = coordinates[index] ?? to;
    return getDistanceToCoordinates(from, to) < ACCURACY
      ? [from]
      : cutLine([from, to], ACCURACY).map(([start = from]) => [...start]);
  });
  return { ...leg, geometry: { ...leg.geometry, coordinates: [...closer, ...coordinates.slice(-1)] } };
};

const isSamePosition = ([x, y]: Coordinates, other: Coordinates = []) => x === other[0] && y === other[1];

const lengthOf = ({ geometry }: Pick<RouterFeature, 'geometry'>) =>
  getDistanceForCoordinates(geometry.coordinates);

const isOverhead = (overhead: unknown): overhead is number => Number.isFinite(overhead);

/** A leg that was cut leaves the router's properties behind, and with them the bridge that it passes under. */
const obstacleOver = (leg: RouterFeature): AutoRoute['obstacles'] => {
  const overhead = leg.properties?.overhead;
  const coordinates = positionAlong(leg.geometry.coordinates, lengthOf(leg) / 2);
  return isOverhead(overhead) && coordinates ? [{ overhead, coordinates }] : [];
};

const toAutoRoute = (legs: RouterFeature[], profile: AutoRouteProfile, threshold: number): AutoRoute => {
  if (!legs.length || legs.some(({ geometry }) => geometry.coordinates.length < 2)) {
    throw new NoWayError();
  }
  const id = localGuid();
  const pieces = legs.map((leg) => splitLineStringBySafety(leg, threshold));
  const type = AUTO_ROUTE_FEATURES.LINESTRING;
  return {
    properties: { id, profile, distance: legs.reduce((sum, leg) => sum + lengthOf(leg), 0) },
    legs: pieces.flat().map((piece) => {
      const leg = splitLegByDistanceAccuracy(piece);
      return { ...leg, properties: { ...leg.properties, type, routeId: id, distance: lengthOf(leg) } };
    }),
    obstacles: legs.flatMap((leg, index) =>
      pieces[index]?.[0]?.properties.isShallow === undefined ? [] : obstacleOver(leg),
    ),
  };
};

/** Positions that two pieces share come twice. */
export const getFlatAutoRouteCoordinates = (
  route: Pick<AutoRoute, 'legs'> | { geometry: { coordinates: Coordinates[] } } | undefined,
): Coordinates[] => {
  if (!route) {
    return [];
  }
  return 'legs' in route
    ? route.legs.flatMap(({ geometry }) => geometry.coordinates)
    : route.geometry.coordinates;
};

export const convertToOneLeggedFeature = (route: AutoRoute) =>
  lineOf(getFlatAutoRouteCoordinates(route), route.properties);

/** For saving and following, where a position that comes twice would be a point without a way to it. */
export const getRouteLine = (route: AutoRoute) =>
  lineFeature(
    getFlatAutoRouteCoordinates(route).filter(
      (position, index, all) => index === 0 || !isSamePosition(position, all[index - 1]),
    ),
  );

/** Of a route's length. Nearer to it, another one would be the same line to whoever sees both whole. */
const NOTICEABLE_DEVIATION = 0.02;
const PLACES_COMPARED = 50;

/** Whether another route leads elsewhere, so that there is something to choose. */
export const computeDeviationBetweenRoutes = (
  first: readonly Coordinates[],
  other: readonly Coordinates[],
): boolean => {
  const length = getDistanceForCoordinates(first);
  return cutLine(other, getDistanceForCoordinates(other) / PLACES_COMPARED).some(([position = []]) => {
    const nearest = nearestPointOnLine(first, position)?.position ?? position;
    return getDistanceToCoordinates(position, nearest) > NOTICEABLE_DEVIATION * length;
  });
};

/** One route for each profile. The first is always offered, the others where they differ from it. */
export const getAutoRoutesFromDTO = (
  answers: readonly RouterFeature[][],
  profiles: readonly AutoRouteProfile[],
  threshold: number,
): AutoRoute[] => {
  const routes = profiles.map((profile, index) => toAutoRoute(answers[index] ?? [], profile, threshold));
  const first = getFlatAutoRouteCoordinates(routes[0]);
  return routes.filter(
    (route, index) => index === 0 || computeDeviationBetweenRoutes(first, getFlatAutoRouteCoordinates(route)),
  );
};

const { WARNING_SHALLOW, WARNING_OVERHEAD } = AUTO_ROUTE_FEATURES;

export const getRoutesWarningCallouts = (
  routes: readonly AutoRoute[],
  unit: DistanceUnit,
  texts: TextLookup,
): WarningCallout[] => {
  const warning = (
    routeId: string,
    coordinates: Coordinates,
    type: WarningCallout['properties']['type'],
    clearance?: number | null,
  ): WarningCallout => {
    const overhead = clearance && clearance > 0 ? clearance : null;
    const text = overhead === null ? null : computeClearanceLabel(overhead, unit, texts);
    return { ...pointFeature(coordinates, {}), properties: { routeId, type, overhead, text } };
  };
  return routes.flatMap(({ properties: { id }, legs, obstacles }) => [
    ...legs.flatMap(({ geometry: { coordinates }, properties: { isShallow, overhead, distance } }) => {
      const middle = positionAlong(coordinates, distance / 2);
      const isDanger = isShallow === DANGER.TRUE;
      return middle && (isDanger || isOverhead(overhead))
        ? [warning(id, middle, isDanger ? WARNING_SHALLOW : WARNING_OVERHEAD, overhead)]
        : [];
    }),
    ...obstacles.map(({ coordinates, overhead }) => warning(id, coordinates, WARNING_OVERHEAD, overhead)),
  ]);
};

/** Moves the points between the ends to where the router has let the legs begin that leave them. */
export const alignWaypointsWithAutoRouteLegPoints = (
  waypoints: readonly AutoRouteWaypoint[],
  legs: readonly (readonly Coordinates[])[],
): AutoRouteWaypoint[] =>
  waypoints.map((waypoint, index) => {
    const start = index > 0 && index < waypoints.length - 1 ? legs[index]?.[0] : undefined;
    return start ? { ...waypoint, coordinates: start } : waypoint;
  });

const distanceThrough = (waypoints: readonly AutoRouteWaypoint[]) =>
  getDistanceForCoordinates(extractWaypointCoordinates(waypoints));

export const validAutoRouteWaypointsByDistance = (waypoints: readonly AutoRouteWaypoint[]) => {
  const distance = distanceThrough(waypoints);
  return distance >= AUTO_ROUTE_MIN_DISTANCE_THRESHOLD && distance <= AUTO_ROUTE_MAX_DISTANCE_THRESHOLD;
};

/** Why there is no route, for the user to read. */
export const defineAutoRouteErrorMessage = (
  isOnline: boolean,
  waypoints: readonly AutoRouteWaypoint[],
  error: unknown,
  { t }: TextLookup,
): string => {
  if (!isOnline) {
    return t('auto_route_no_connection_error_message');
  }
  const distance = distanceThrough(waypoints);
  if (distance <= AUTO_ROUTE_MIN_DISTANCE_THRESHOLD) {
    return t('auto_route_min_distance_error_message');
  }
  if (distance >= AUTO_ROUTE_MAX_DISTANCE_THRESHOLD) {
    return t('auto_route_max_distance_error_message');
  }
  const reasons = {
    noWay: 'auto_route_error_message',
    noAnswer: 'auto_route_no_connection_error_message',
  } as const;
  return error ? t(routerFailureText(error, reasons)) : '';
};
