import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import type { Place } from '@/content/places/place';
import { type Route, type RouteLeg, type RoutePlace, RoutePointType } from '@/content/routes/route';
import { RuROFlag } from '@/core/items/itemVisibility';
import type { Coordinates } from '@/measures/geodesy';
import { laidOver } from './laidOver';

// Chartplotters know a route by its points in their order, those of the older family by waypoints. Here a route has legs
// between points in no order, or, from the older editor, a line, which may lead over the user's places.

const ID_DIGITS = 24;
/** An id in the form of the cloud's, the same for the same thing on every phone. */
export const idFrom = (...what: unknown[]) =>
  bytesToHex(md5(new TextEncoder().encode(JSON.stringify(what)))).slice(0, ID_DIGITS);

const isRecords = (points: RoutePlace[] | string[]): points is RoutePlace[] =>
  points.every((point) => typeof point !== 'string');

/** In the order in which the boat passes them. A line's points get ids that tell where they are. */
export const pointsInOrder = (route: Route): RoutePlace[] => {
  const { legs = [], route_places: given = [], places = [], geometry } = route;
  if (isRecords(given) && legs[0]) {
    const points = new Map(given.map((point) => [point._id, point]));
    const passed = [legs[0].pointStartId, ...legs.map(({ pointEndId }) => pointEndId)];
    const known = passed.flatMap((id) => points.get(id) ?? []);
    if (known.length === passed.length) {
      return known;
    }
  }
  const names = isRecords(given) ? [] : given;
  return (geometry?.coordinates ?? []).map((coordinates, index) => ({
    _id: names[index] ?? places[index]?._id ?? idFrom(coordinates),
    geometry: { type: 'Point', coordinates },
    pointType: RoutePointType.UserGenerated,
  }));
};

/** The way over points, as a route of today holds it. A point may be passed twice. */
export const wayOver = (
  points: readonly RoutePlace[],
  legs: readonly RouteLeg[] = legsOver(points),
): Pick<Route, 'route_places' | 'legs' | 'geometry'> => ({
  route_places: [...new Map(points.map((point) => [point._id, point])).values()],
  legs: [...legs],
  geometry: { type: 'LineString', coordinates: points.map(({ geometry }) => geometry.coordinates) },
});

export const legsOver = (points: readonly RoutePlace[]): RouteLeg[] =>
  points.slice(1).flatMap((end, index) => {
    const start = points[index];
    return start
      ? {
          _id: idFrom(start._id, end._id, index),
          pointStartId: start._id,
          pointEndId: end._id,
          pointStartSyncId: start.sync_id,
          pointEndSyncId: end.sync_id,
        }
      : [];
  });

/** Some centimetres are nobody's work. */
const DIGITS = 6;
const placeOf = ([east = 0, north = 0]: Coordinates) => `${east.toFixed(DIGITS)} ${north.toFixed(DIGITS)}`;
const isSamePosition = (one: Coordinates, other: Coordinates) => placeOf(one) === placeOf(other);

const isSameWay = (one: readonly RoutePlace[], other: readonly RoutePlace[]) =>
  one.length === other.length &&
  one.every(({ geometry }, index) => {
    const there = other[index]?.geometry.coordinates;
    return there !== undefined && isSamePosition(geometry.coordinates, there);
  });

/**
 * Finds the place of each point of a route. Most points are in no list of places: a hidden place stands in for each of those
 * while a sync runs, and is stored nowhere. `onUnit`: where a unit had a place when the sync began.
 */
export const placesFinder = (places: readonly Place[], onUnit: (place: Place) => Coordinates | undefined) => {
  const known = new Map(
    places.flatMap((place) =>
      [place._id, place.sync_id].flatMap((id): [string, Place][] => (id ? [[id, place]] : [])),
    ),
  );
  const lent = new Map<string, Place>();
  const lend = ({ _id, title, geometry }: RoutePlace, { created_at, updated_at }: Route): Place => {
    const id = known.has(_id) ? idFrom(geometry.coordinates) : _id;
    const [longitude, latitude] = geometry.coordinates;
    const place = lent.get(id) ?? {
      _id: id,
      sync_id: id,
      title,
      geometry,
      latitude,
      longitude,
      created_at,
      updated_at,
      flags: RuROFlag.HideRoutePoint,
    };
    lent.set(id, place);
    return place;
  };
  const placeOfPoint = (point: RoutePlace, route: Route): Place => {
    const place = known.get(point._id);
    const { coordinates } = point.geometry;
    // A route follows a place that has been moved since. A point that the unit has elsewhere too was moved by itself.
    const isThere =
      place &&
      [place.geometry?.coordinates, onUnit(place)].some(
        (position) => position && isSamePosition(position, coordinates),
      );
    return isThere && !place.deleted ? place : lend(point, route);
  };
  return {
    placesOf: (route: Route) => pointsInOrder(route).map((point) => placeOfPoint(point, route)),
    lent: (): readonly Place[] => [...lent.values()],
  };
};

/** Our route as it has become elsewhere. What we know of its legs stays where the way is the same. */
export const routeChangedBy = (ours: Route, theirs: Route): Route => {
  const { name, distance } = theirs;
  return isSameWay(pointsInOrder(ours), pointsInOrder(theirs))
    ? laidOver(ours, { name, distance })
    : laidOver(withoutLine(ours), { name, distance, ...wayOver(pointsInOrder(theirs), theirs.legs) });
};

/** The points of the older editor would be those of the way of before. */
export const withoutLine = ({ places: _places, ...route }: Route): Route => route;
