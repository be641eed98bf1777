import { isServerId } from '@/content/items/itemLists';
import type { Place } from '@/content/places/place';
import {
  getRouteCriticalData,
  ROUTE_PLACE_TYPE,
  type Route,
  type RoutePlace,
  RoutePointType,
} from '@/content/routes/route';
import { isRecord } from '@/platform/isRecord';
import { cleanedVyxId, type MarshalledItem, markOf, presentIds } from '../comparing/marshalled';
import { wayOver } from '../routePoints';
import type { UnitWaypoint } from './waypoint';

/** A route as chartplotters of the operating-system family tell of it. */
export interface UnitRoute {
  /** The unit's own id, in braces. */
  routeId: string;
  _id?: string | null;
  sync_id?: string;
  routeName?: string;
  /** Ids of its waypoints in their order. The unit lists them without braces, and wants them with braces. */
  routeWaypoints: string[];
  creationTime?: string;
  lastModificationTime?: string;
  deleted?: boolean;
}

export const isUnitRoute = (value: unknown): value is UnitRoute =>
  isRecord(value) &&
  typeof value.routeId === 'string' &&
  Array.isArray(value.routeWaypoints) &&
  value.routeWaypoints.every((id) => typeof id === 'string');

type Waypoint = MarshalledItem<UnitWaypoint>;
type WaypointsById = ReadonlyMap<string, Waypoint>;

export const waypointsById = (waypoints: readonly Waypoint[]): WaypointsById =>
  new Map(waypoints.map((waypoint) => [waypoint.data.wpId, waypoint]));

/** Nothing where the unit hasn't told of one. */
const waypointsOf = ({ routeWaypoints }: UnitRoute, waypoints: WaypointsById): Waypoint[] | undefined => {
  const passed = routeWaypoints.flatMap((id) => waypoints.get(`{${id}}`) ?? []);
  return passed.length === routeWaypoints.length ? passed : undefined;
};

/** By its own time, without the changes of its waypoints. */
export const marshalRoute = (route: UnitRoute): MarshalledItem<UnitRoute> => {
  const { _id, routeId, sync_id, lastModificationTime = '', deleted = false } = route;
  return {
    ids: presentIds(_id, routeId, sync_id, cleanedVyxId(routeId)),
    lts: lastModificationTime,
    deleted,
    data: route,
  };
};

/** A route changes with its waypoints. Nothing for one whose waypoints are unknown. */
export const marshalMfdRoute = (
  route: UnitRoute,
  waypoints: WaypointsById,
): MarshalledItem<UnitRoute> | undefined => {
  const marshalled = marshalRoute(route);
  // What lies in the bin doesn't change any more.
  const passed = route.deleted ? [] : waypointsOf(route, waypoints);
  const times = passed && [marshalled, ...passed].map(({ lts }) => Date.parse(lts));
  return times?.every(Number.isFinite)
    ? { ...marshalled, lts: new Date(Math.max(...times)).toISOString() }
    : undefined;
};

/** By which a route without an id of ours is known again. */
export const ROUTE_MARKS = {
  ours: ({ created_at, name }: Route) => markOf(created_at, name),
  theirs: ({ creationTime, routeName }: UnitRoute) => markOf(creationTime, routeName),
};

/** `idOf`: by which the unit knows the waypoint of a place. Nothing where it hasn't got one. */
export const convertAppRouteToMfdRoute = (
  route: Route,
  places: readonly Place[],
  idOf: (place: Place) => string | undefined,
): Omit<UnitRoute, 'routeId'> | undefined => {
  const ids = places.flatMap((place) => idOf(place) ?? []);
  return ids.length === places.length && ids.length > 1
    ? {
        _id: isServerId(route._id) ? route._id : null,
        creationTime: route.created_at,
        lastModificationTime: route.updated_at,
        routeName: route.name,
        sync_id: route.sync_id,
        routeWaypoints: ids,
      }
    : undefined;
};

/** `placeOf`: the user's place that a waypoint is. Nothing for a route whose waypoints are unknown. */
export const convertMfdRouteToAppRoute = (
  route: UnitRoute,
  waypoints: WaypointsById,
  placeOf: (waypoint: Waypoint) => Place | undefined,
): Route | undefined => {
  const points = waypointsOf(route, waypoints)?.map((waypoint): RoutePlace => {
    const { wpId, _id, sync_id, wpName, latitude = 0, longitude = 0 } = waypoint.data;
    const id = placeOf(waypoint)?.sync_id || _id || sync_id || cleanedVyxId(wpId);
    return {
      _id: id,
      sync_id: id,
      title: wpName,
      geometry: { type: 'Point', coordinates: [longitude, latitude] },
      pointType: RoutePointType.UserGenerated,
    };
  });
  return (
    points &&
    getRouteCriticalData({
      client_id: route.routeId,
      created_at: route.creationTime,
      updated_at: route.lastModificationTime,
      name: route.routeName,
      sync_id: route.sync_id || cleanedVyxId(route.routeId),
      route_type: ROUTE_PLACE_TYPE,
      ...wayOver(points),
      ...(isServerId(route._id) && { _id: route._id }),
    })
  );
};
