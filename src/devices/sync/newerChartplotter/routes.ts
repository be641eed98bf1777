/*
 * Brings the phone's routes in line with those of a unit. Ours are converted and sent all at once;
 * the answer is checked, converted back and compared with the list that was sent. New routes come
 * in with their points laid hidden among the places, known ones are changed under the ids that we
 * have. A second exchange follows only when the unit still has routes that the phone counts as
 * gone. Points become places before their routes are taken in, and what is sent or found is noted
 * for the unit's serial number along the way.
 */
import type { Place } from '@/content/places/place';
import { adoptPlaces } from '@/content/places/placesCloud';
import {
  getRouteCriticalData,
  ROUTE_PLACE_TYPE,
  type Route,
  type RouteLeg,
  RouteLegRoundingHint,
  RouteLegStatus,
  type RoutePlace,
  RoutePointType,
} from '@/content/routes/route';
import { withNewIds } from '@/content/routes/routePoints';
import { localGuid } from '@/core/ids';
import { RuROFlag } from '@/core/items/itemVisibility';
import { devWarn } from '@/core/liveLog/developmentLog';
import { isRecord } from '@/platform/isRecord';
import { diff } from '../comparing/diff';
import { marshalItem } from '../comparing/marshalled';
import { goneFrom, KEPT_PLACES, KEPT_ROUTES, noteSent, takeIn } from '../keptItems';
import { laidOver } from '../laidOver';
import type { OwnStore } from '../ownStore';
import { legsOver, pointsInOrder, routeChangedBy, wayOver, withoutLine } from '../routePoints';
import { logDiffs } from '../syncLog';
import { exchangeWithUnit } from './exchange';
import type { AuthenticatedUnit } from './syncWithZorvikDevice';
import { deletionOf, type Times, timesOf, toText } from './times';
import { named } from './waypoints';

/**
 * Read in both directions: by our type when sending, and searched for the unit's word by
 * pointTypeOf. A type that is missing here keeps its whole route from crossing.
 */
const ZorvikRoutePointType = { UserGenerated: 'user', AutomaticallyGenerated: 'auto' } as const;

interface ZorvikRoutePoint {
  id: string;
  name?: string;
  longitude: number;
  latitude: number;
  /**
   * Any text, as a unit may know kinds that we don't; pointTypeOf decides.
   */
  point_type: string;
}

interface ZorvikRouteLeg {
  id: string;
  point_start_id: string;
  point_end_id: string;
  /**
   * From here on nothing is checked by isZorvikRoute. Status and rounding hint pass through
   * memberOf, the other two are taken as they come.
   */
  status?: unknown;
  speed_limit?: unknown;
  hazards?: unknown;
  rounding_hint?: unknown;
}

/** A route as chartplotters of the newer platform tell of it. */
interface ZorvikRouteDto extends Times {
  id: string;
  name?: string;
  distance?: number;
  /** In the order of the route. */
  points: ZorvikRoutePoint[];
  legs: ZorvikRouteLeg[];
}

/**
 * One record that doesn't fit fails the whole list; an empty list passes.
 */
const areRecordsWith = (value: unknown, texts: readonly string[], numbers: readonly string[] = []) =>
  Array.isArray(value) &&
  value.every(
    (record) =>
      isRecord(record) &&
      texts.every((name) => typeof record[name] === 'string') &&
      numbers.every((name) => Number.isFinite(record[name])),
  );

/**
 * The other times need no check, since exchangeWithUnit has made numbers of them.
 */
const isZorvikRoute = (value: unknown): value is ZorvikRouteDto =>
  isRecord(value) &&
  typeof value.id === 'string' &&
  Number.isFinite(value.updated_at) &&
  areRecordsWith(value.points, ['id', 'point_type'], ['longitude', 'latitude']) &&
  areRecordsWith(value.legs, ['id', 'point_start_id', 'point_end_id']);

/** What is drawn here has ids of its own, which stay the same. */
const idOf = ({ sync_id, _id }: RoutePlace | RouteLeg) => sync_id || _id;

/**
 * A point without a type goes out as 'user'. Nothing for an unknown type: the caller sees that a
 * point is missing and holds back the route.
 */
const convertRoutePlaceToZorvikRoutePoint = (point: RoutePlace): ZorvikRoutePoint | undefined => {
  const [longitude = 0, latitude = 0] = point.geometry.coordinates;
  const { pointType = RoutePointType.UserGenerated } = point;
  const point_type = ZorvikRoutePointType[pointType];
  if (!point_type) {
    devWarn(`Unsupported route point type: Zorvik has no mapping for ${pointType}`);
    return undefined;
  }
  return { id: idOf(point), name: point.title, longitude, latitude, point_type };
};

/** Nothing for a route without a way, or with points of a kind that the unit doesn't know. */
const convertAppRouteToZorvikRouteDto = (route: Route): ZorvikRouteDto | undefined => {
  const points = pointsInOrder(route);
  const converted = points.flatMap((point) => convertRoutePlaceToZorvikRoutePoint(point) ?? []);
  // Legs name points by our _id, the unit by the id that was sent. If point p1 has the sync_id
  // unit-p1, its leg must go out with unit-p1 too.
  const ids = new Map(points.map((point) => [point._id, idOf(point)]));
  // A way of n points has n - 1 legs. With 3 points and 1 leg, or no legs at all, they are made
  // anew from the points.
  const known = route.legs?.length === points.length - 1 ? route.legs : legsOver(points);
  // A deletion counts as a change: updated at 100 and deleted at 200 goes out as updated at 200.
  const times = timesOf(route);
  return points.length < 2 || converted.length < points.length
    ? undefined
    : {
        id: route.sync_id || route._id || '',
        ...times,
        updated_at: Math.max(times.updated_at, times.deleted_at),
        name: route.name,
        distance: route.distance,
        points: converted,
        legs: known.map((leg) => ({
          id: idOf(leg),
          point_start_id: ids.get(leg.pointStartId) ?? leg.pointStartId,
          point_end_id: ids.get(leg.pointEndId) ?? leg.pointEndId,
          status: leg.status,
          speed_limit: leg.speedLimit,
          hazards: leg.hazards,
          rounding_hint: leg.roundingHint,
        })),
      };
};

const memberOf = <Value extends string>(values: Record<string, Value>, value: unknown): Value | undefined =>
  Object.values(values).find((known) => known === value);

/**
 * 'auto' gives AutomaticallyGenerated, 'magic' gives undefined.
 */
const pointTypeOf = (type: string) =>
  Object.values(RoutePointType).find((ours) => ZorvikRoutePointType[ours] === type);

const convertPoint = ({ id, name, longitude, latitude, point_type }: ZorvikRoutePoint): RoutePlace[] => {
  const pointType = pointTypeOf(point_type);
  if (!pointType) {
    devWarn(`Unsupported route point type: App has no mapping for ${point_type}`);
    return [];
  }
  const geometry = { type: 'Point' as const, coordinates: [longitude, latitude] };
  return [{ _id: id, sync_id: id, title: name, geometry, pointType, flags: RuROFlag.HideRoutePoint }];
};

/**
 * Points and legs keep the unit's ids as their own: so they fit together, and are the same on every phone. Nothing for a route
 * with points of a kind that we don't know.
 */
const convertZorvikRouteDtoToAppRoute = (route: ZorvikRouteDto): Route | undefined => {
  const points = route.points.flatMap(convertPoint);
  if (points.length < route.points.length) {
    return undefined;
  }
  const isKnown = new Set(points.map(({ _id }) => _id));
  const legs = route.legs.map(
    (leg): RouteLeg => ({
      _id: leg.id,
      sync_id: leg.id,
      pointStartId: leg.point_start_id,
      pointEndId: leg.point_end_id,
      pointStartSyncId: leg.point_start_id,
      pointEndSyncId: leg.point_end_id,
      status: memberOf(RouteLegStatus, leg.status),
      speedLimit: leg.speed_limit,
      hazards: leg.hazards,
      roundingHint: memberOf(RouteLegRoundingHint, leg.rounding_hint),
    }),
  );
  // A single leg to a point outside the route is enough to drop all legs and leave wayOver just
  // the points. An empty list passes this test, hence the look at the length below.
  const areWhole = legs.every(
    ({ pointStartId, pointEndId }) => isKnown.has(pointStartId) && isKnown.has(pointEndId),
  );
  // The client_id is built from the unit's id, so it comes out the same at each reading. A
  // created_at of 0 is no time, and updated_at takes its place.
  return getRouteCriticalData({
    client_id: `{${route.id}}`,
    created_at: toText(route.created_at || route.updated_at),
    updated_at: toText(route.updated_at),
    ...deletionOf(route),
    name: route.name,
    distance: route.distance,
    sync_id: route.id,
    colorId: 0,
    route_type: ROUTE_PLACE_TYPE,
    ...wayOver(points, areWhole && legs.length > 0 ? legs : undefined),
  });
};

/** Our route as it has become on the unit, which knows all of its points and legs. Those that we have keep their ids. */
const changedOnUnit = (ours: Route, theirs: Route): Route => {
  if (!ours.legs) {
    return routeChangedBy(ours, theirs);
  }
  // Leads from the id that the unit uses back to our _id. Points that were added on the unit
  // aren't in it and keep the unit's id.
  const ids = new Map(pointsInOrder(ours).map((point) => [idOf(point), point._id]));
  const renamed = withNewIds(theirs, (id) => ids.get(id) ?? id) ?? theirs;
  const { name, distance, route_places, legs, geometry } = renamed;
  // Just these five fields are handed over, and an empty one doesn't wipe out ours.
  return laidOver(withoutLine(ours), { name, distance, route_places, legs, geometry });
};

/** The points of new routes lie hidden among the places, as those from other chartplotters do. */
const hiddenPoints = (routes: readonly Route[], places: readonly Place[]): Place[] => {
  const known = new Set(places.flatMap((place) => marshalItem(place).ids));
  // The place gets a fresh _id; the unit's id goes into sync_id, by which the next sync finds it
  // among the known ones.
  const points = routes.flatMap((route) =>
    pointsInOrder(route).map(({ _id: sync_id, title, geometry }) =>
      named({
        _id: localGuid(),
        sync_id,
        title,
        geometry,
        latitude: geometry.coordinates[1],
        longitude: geometry.coordinates[0],
        flags: RuROFlag.HideRoutePoint,
        created_at: route.created_at,
        updated_at: route.updated_at,
        deleted_at: route.updated_at,
      }),
    ),
  );
  // Routes may share a point. The Map keeps one for each client_id, and those that the places have
  // already are left out, so none is added twice.
  return [...new Map(points.map((point) => [point.client_id, point])).values()].filter(
    ({ sync_id = '' }) => !known.has(sync_id),
  );
};

/** Sends the routes, and takes in what the unit has new, newer, deleted or brought back. */
export const syncRoutes = async (unit: AuthenticatedUnit, store: OwnStore) => {
  const routes = KEPT_ROUTES.listOf(store.state());
  const sent = routes.flatMap((route) => convertAppRouteToZorvikRouteDto(route) ?? []);
  // Noted before the request, so that the note stands even if the connection breaks once the unit
  // has the routes.
  await noteSent(store, unit.serialNumber, routes);
  const answer = await exchangeWithUnit(unit, 'routes', sent);
  // Routes that are malformed or can't be converted drop out one by one, and the others still get
  // through.
  const theirs = answer
    .filter(isZorvikRoute)
    .flatMap((route) => convertZorvikRouteDtoToAppRoute(route) ?? []);
  const incoming = await diff(
    routes.map((route) => marshalItem(route)),
    theirs.map((route) => marshalItem(route)),
  );
  logDiffs('Routes Diffs: App <-- Zorvik', incoming);
  const found = incoming.found.map(({ data }) => data);
  await noteSent(store, unit.serialNumber, found);
  // The state is read afresh, as places may have changed during the waits above.
  const points = hiddenPoints(found, KEPT_PLACES.listOf(store.state()));
  if (points.length > 0) {
    // The routes name them so.
    await noteSent(store, unit.serialNumber, points);
    store.change(adoptPlaces(points));
  }
  const sync = { unit: unit.serialNumber, store };
  // Hides the imported deletionOf within this function: this one asks what the phone remembers as
  // gone, not what times the unit gave.
  const { deletionOf } = goneFrom(sync, KEPT_ROUTES);
  const gone = theirs.flatMap((route) => {
    const deletion = deletionOf(marshalItem(route));
    return deletion ? { ...route, deleted: true, deleted_at: deletion.lts } : [];
  });
  takeIn(sync, KEPT_ROUTES, incoming, { made: (route) => route, changed: changedOnUnit });
  // The first exchange couldn't tell the unit of these, as they are no longer in our list. The
  // answer to this one isn't used.
  if (gone.length > 0) {
    await exchangeWithUnit(
      unit,
      'routes',
      gone.flatMap((route) => convertAppRouteToZorvikRouteDto(route) ?? []),
    );
  }
};
