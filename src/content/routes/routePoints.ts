import type { Coordinates } from '@/measures/geodesy';
import { randomHexDigits } from '@/platform/randomUuid';
import { type RouteLeg, type RouteLegStatus, type RoutePlace, RoutePointType } from './route';

const MS = 1000;

/** An id in the form of the cloud's own, for points and legs that it takes as they are. */
export const mongoObjectId = () =>
  Math.floor(Date.now() / MS)
    .toString(16)
    .padStart(8, '0') + randomHexDigits(16);

export const createRoutePlace = (
  coordinates: Coordinates,
  pointType: RoutePointType,
  title?: string,
  _id = mongoObjectId(),
): RoutePlace => ({ _id, title, geometry: { type: 'Point', coordinates }, pointType });

export const createRouteLeg = (
  pointStartId: string,
  pointEndId: string,
  status?: RouteLegStatus,
): RouteLeg => ({ _id: mongoObjectId(), pointStartId, pointEndId, status });

/** The points of a route by their ids, in the order in which they were added. */
export type RoutePlaces = Record<string, RoutePlace>;

export const routePlacesOf = (places: readonly RoutePlace[]): RoutePlaces =>
  Object.fromEntries(places.map((place) => [place._id, place]));

const legsThrough = (places: readonly RoutePlace[]): RouteLeg[] =>
  places.slice(1).map((end, index) => createRouteLeg(places[index]?._id ?? '', end._id));

/** A route through plain positions, every one of them placed by the user. */
export const transfromRouteCoordinatesToLegs = (positions: readonly Coordinates[]) => {
  const places = positions.map((position) => createRoutePlace(position, RoutePointType.UserGenerated));
  return { routePlaces: routePlacesOf(places), legs: legsThrough(places), lastPlace: places.at(-1) };
};

/** The same point, somewhere else. */
export const updateRoutePointCoordinates = (place: RoutePlace, coordinates: Coordinates): RoutePlace => ({
  ...place,
  geometry: { type: 'Point', coordinates },
});
