import type { TextLookup } from '@/i18n/texts';
import {
  type Coordinates,
  cutLine,
  getBearing,
  getDistanceToCoordinates,
  nearestPointOnLine,
} from '@/measures/geodesy';
import { computeLengthLabel, travelDurationTimeString } from '@/measures/readable';
import { DISTANCE_UNITS } from '@/measures/units';
import { getDuration } from '../routeTravel';
import { type AutoRoute, getFlatAutoRouteCoordinates } from './autoRoute';
import { type CalloutPosition, computeCalloutPosition } from './calloutPosition';

/** Tells of one of two routes how it compares with the other. */
export interface RouteCallout {
  coordinates: Coordinates;
  position: CalloutPosition;
  routeId: string;
  text: string;
}

/** How many places of a route are compared with the other one. */
const PIECES = 10;

/** Where a route is farthest from another, and where it leads there. */
const farthestPoint = (route: AutoRoute, other: AutoRoute) => {
  const line = getFlatAutoRouteCoordinates(other);
  const pieces = cutLine(getFlatAutoRouteCoordinates(route), route.properties.distance / PIECES);
  let farthest = { position: [] as Coordinates, distance: -1, bearing: 0 };
  for (const [start = [], position = start] of pieces) {
    const nearest = nearestPointOnLine(line, position)?.position ?? position;
    const distance = getDistanceToCoordinates(position, nearest);
    if (distance > farthest.distance) {
      farthest = { position, distance, bearing: getBearing(start, position) };
    }
  }
  return farthest;
};

export const computeCalloutText = (
  { properties: { id, distance } }: AutoRoute,
  { properties: other }: AutoRoute,
  activeId: string | undefined,
  speed: number,
  texts: TextLookup,
): string => {
  const { t } = texts;
  const lengthOf = (kilometres: number) => computeLengthLabel(kilometres, DISTANCE_UNITS.METERS, texts);
  const [duration, otherDuration] = [getDuration(speed, distance), getDuration(speed, other.distance)];
  const isActive = id === activeId;
  const difference = distance - other.distance;
  const title = isActive
    ? lengthOf(distance)
    : t(difference > 0 ? 'auto_route_distance_diff_longer' : 'auto_route_distance_diff_shorter', {
        distance: lengthOf(Math.abs(difference)),
      });
  // Without a speed nobody knows when the boat arrives.
  if (!Number.isFinite(duration)) {
    return title;
  }
  const delay = duration - otherDuration;
  const subtitle = isActive
    ? travelDurationTimeString(duration, texts)
    : t(delay > 0 ? 'auto_route_distance_diff_slower' : 'auto_route_distance_diff_faster', {
        duration: travelDurationTimeString(Math.abs(delay), texts),
      });
  return t('auto_route_callout_text', { title, subtitle });
};

export const generateRouteCallouts = (
  [one, other]: readonly [AutoRoute, AutoRoute],
  activeId: string | undefined,
  speed: number,
  texts: TextLookup,
): RouteCallout[] => {
  const [first, second] = [farthestPoint(one, other), farthestPoint(other, one)];
  const callout = (
    route: AutoRoute,
    opposite: AutoRoute,
    { position, bearing }: typeof first,
    away: typeof first,
  ): RouteCallout => ({
    coordinates: position,
    position: computeCalloutPosition(bearing, getBearing(position, away.position)),
    routeId: route.properties.id,
    text: computeCalloutText(route, opposite, activeId, speed, texts),
  });
  return [callout(one, other, first, second), callout(other, one, second, first)];
};
