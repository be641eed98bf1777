import type { ShownCamera } from '@/chart/camera/camera';
import {
  type Coordinates,
  getDistanceForCoordinates,
  type LineGeometry,
  longitudeNear,
  type Position,
  positionAlong,
} from '@/measures/geodesy';
import { metersPerPixel } from '@/measures/units';
import { getDuration } from '../routeTravel';

/** Points of the screen from one corner of a box with weather to the opposite one. */
export const WEATHER_CALLOUT_DIAGONAL_LENGTH = 180;

/** Where on a route somebody wants to know the weather. */
export interface WeatherRoutePoint {
  coordinates: Position;
  /** Kilometres along the route. */
  distanceFromStart?: number;
}

/** How a boat goes along a route. */
export interface Passage {
  /** Knots. Without any, all of the route is looked at as it is at the departure. */
  speed: number;
  /** Milliseconds since 1970. */
  departureTime: number;
}

/** Forecasts are asked for by the usual degrees; a route over the date line goes on beyond 180. */
export const toPosition = ([longitude = Number.NaN, latitude = Number.NaN]: Coordinates): Position => [
  longitudeNear(longitude, 0),
  latitude,
];

/** When the boat comes by. */
export const momentAt = ({ speed, departureTime }: Passage, distance = 0) => {
  const seconds = getDuration(speed, distance);
  return departureTime + (Number.isFinite(seconds) ? seconds * 1000 : 0);
};

/** Start, middle and end of a line. A line without length in it, of one position, has none. */
export const getWeatherLocationPoints = (
  line: { geometry: LineGeometry } | null | undefined,
): WeatherRoutePoint[] => {
  const coordinates = line?.geometry.coordinates ?? [];
  if (coordinates.length < 2) {
    return [];
  }
  const length = getDistanceForCoordinates(coordinates);
  return [0, length / 2, length].map((distanceFromStart) => ({
    coordinates: toPosition(positionAlong(coordinates, distanceFromStart) ?? []),
    distanceFromStart,
  }));
};

/** Kilometres on the chart that so many points of the screen cover. */
export const screenLength = (points: number, latitude: number, zoom = 0) =>
  (points * metersPerPixel(latitude, zoom)) / 1000;

/** A route that is no longer on the screen than a box with weather has one card instead of such boxes. */
export const isShowWeatherCardDueToRouteDistance = (
  route: readonly Coordinates[],
  { zoom }: Pick<ShownCamera, 'zoom'>,
) => {
  const [[, latitude = 0] = []] = route;
  return screenLength(WEATHER_CALLOUT_DIAGONAL_LENGTH, latitude, zoom) >= getDistanceForCoordinates(route);
};

/** The first, the middle and the last one. */
export const reduceWeatherLocations = <Item>(items: readonly Item[]): Item[] =>
  items.length > 2
    ? [0, Math.floor(items.length / 2), items.length - 1].flatMap((index) => items.slice(index, index + 1))
    : [...items];
