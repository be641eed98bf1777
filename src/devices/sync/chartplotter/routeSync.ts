import type { Place } from '@/content/places/place';
import type { Route } from '@/content/routes/route';
import type { UnitSocket } from '../../link/unitSocket';
import { diff, resolveConflictsUsingMine, type SyncDiff, withoutDoubles } from '../comparing/diff';
import { type MarshalledItem, marshalItem } from '../comparing/marshalled';
import { KEPT_ROUTES, noteMade, noteOnUnit, takeIn } from '../keptItems';
import { type placesFinder, routeChangedBy } from '../routePoints';
import { logDiffs } from '../syncLog';
import { getItemsOnUnit } from '../unitItemsState';
import { ALLOW_VYX_NOTIFICATIONS, create, EVENTS, fetchList, tell } from './events';
import {
  convertAppRouteToMfdRoute,
  convertMfdRouteToAppRoute,
  isUnitRoute,
  marshalMfdRoute,
  type UnitRoute,
  waypointsById,
} from './route';
import type { UnitWaypoint } from './waypoint';
import type { UnitSync } from './waypointSync';

type NewRoute = Omit<UnitRoute, 'routeId'>;

/** All that the unit has, those in its bin included. */
const fetchRoutesFromMfd = (socket: UnitSocket) =>
  fetchList(
    socket,
    {
      id: EVENTS.routes,
      includeDeleted: 'includeDeletedRoutes',
      list: 'routes',
      deletedList: 'deletedRoutes',
      asker: 'fetchRoutesFromMfd',
    },
    isUnitRoute,
  );

const eventOf = (route: NewRoute & { routeId?: string }, creationTime?: string) => ({
  ...(route.routeId && { routeId: route.routeId }),
  _id: route._id ?? null,
  sync_id: route.sync_id,
  id: EVENTS.route,
  routeName: route.routeName,
  ...(creationTime && { creationTime }),
  lastModificationTime: route.lastModificationTime,
  reversed: false,
  routeWaypoints: route.routeWaypoints,
  notify: ALLOW_VYX_NOTIFICATIONS,
});

const createRoutes = async (routes: readonly NewRoute[], socket: UnitSocket) => {
  const ids: (string | undefined)[] = [];
  for (const route of routes) {
    ids.push(await create(socket, eventOf(route, route.creationTime), 'routeId'));
  }
  return ids;
};

/** One that lay in the bin is out of it again. */
const updateRoutes = async (routes: readonly UnitRoute[], socket: UnitSocket) => {
  for (const route of routes) {
    await tell(socket, eventOf(route)).catch(() => {});
  }
};

const deleteRoutes = async (routes: readonly UnitRoute[], socket: UnitSocket) => {
  for (const { routeId } of routes) {
    await tell(socket, { id: EVENTS.routeDeleted, routeId, notify: false }).catch(() => {});
  }
};

/** Which waypoint of the unit is which of our places. */
const matching = (
  sync: UnitSync,
  places: readonly Place[],
  waypoints: readonly MarshalledItem<UnitWaypoint>[],
) => {
  const onUnit = getItemsOnUnit(sync.store.state(), sync.unit);
  const alive = waypoints.filter(({ deleted }) => !deleted);
  const waypointById = new Map(
    alive.flatMap((waypoint) => waypoint.ids.map((id) => [id, waypoint] as const)),
  );
  const idsOf = (place: Place) => marshalItem(place, onUnit[place.client_id ?? '']).ids;
  const placeById = new Map(
    places
      .filter(({ deleted }) => !deleted)
      .flatMap((place) => idsOf(place).map((id) => [id, place] as const)),
  );
  return {
    idOf: (place: Place) =>
      idsOf(place)
        .map((id) => waypointById.get(id)?.data.wpId)
        .find((id) => id !== undefined),
    placeOf: ({ ids }: MarshalledItem) =>
      ids.map((id) => placeById.get(id)).find((place) => place !== undefined),
  };
};

interface Given {
  places: readonly Place[];
  placesOf: ReturnType<typeof placesFinder>['placesOf'];
  /** As they are now, and as they were when the sync began: what it has changed itself makes no route later. */
  waypoints: readonly MarshalledItem<UnitWaypoint>[];
  earlierWaypoints: readonly MarshalledItem<UnitWaypoint>[];
}

/** Without the changes of its waypoints. */
const byOwnTime = (route: MarshalledItem<UnitRoute>): MarshalledItem<UnitRoute> => ({
  ...route,
  lts: route.data.lastModificationTime ?? route.lts,
});

/**
 * A waypoint that was changed, perhaps by ourselves when a sync broke off, makes a route there later. It must not undo what was
 * done to the route here since.
 */
const withoutOutgoing = (
  incoming: SyncDiff<Route, UnitRoute>,
  { changed, deleted }: SyncDiff<UnitRoute, Route>,
): SyncDiff<Route, UnitRoute> => {
  const isOutgoing = new Set([
    ...changed.map(({ newer }) => newer.data),
    ...deleted.map(({ dead }) => dead.data),
  ]);
  return {
    ...incoming,
    changed: incoming.changed.filter(({ old }) => !isOutgoing.has(old.data)),
    revived: incoming.revived.filter(({ dead }) => !isOutgoing.has(dead.data)),
  };
};

/** Brings the unit the routes that have changed here, and takes in those that have changed there. One that can't be converted is left out. */
export const syncRoutesWithMfd = async (
  sync: UnitSync,
  routes: readonly Route[],
  { places, placesOf, waypoints, earlierWaypoints }: Given,
) => {
  const { socket, store, unit } = sync;
  const earlier = waypointsById(earlierWaypoints);
  const theirs = (await fetchRoutesFromMfd(socket)).flatMap((route) => marshalMfdRoute(route, earlier) ?? []);
  const onUnit = getItemsOnUnit(store.state(), unit);
  const ours = routes.map((route) => marshalItem(route, onUnit[route.client_id ?? '']));
  const outgoing = await diff(theirs.map(byOwnTime), ours, false);
  const incoming = withoutOutgoing(await diff(ours, theirs, false), outgoing);
  logDiffs('Routes Diffs: App <-- Vyx', incoming);
  logDiffs('Routes Diffs: App --> Vyx', outgoing);

  const { idOf, placeOf } = matching(sync, places, waypoints);
  const converted = (route: Route) => convertAppRouteToMfdRoute(route, placesOf(route), idOf);
  await send(sync, outgoing, converted);

  const now = waypointsById(waypoints);
  const made = (route: UnitRoute) => convertMfdRouteToAppRoute(route, now, placeOf);
  takeIn(store, KEPT_ROUTES, resolveConflictsUsingMine(incoming, outgoing), {
    made,
    changed: (route, unitRoute) => {
      const changed = made(unitRoute);
      return changed && routeChangedBy(route, changed);
    },
  });
  await noteOnUnit(
    store,
    unit,
    incoming.found.map(({ data: { routeId } }) => [routeId, routeId]),
  );
};

const send = async (
  { unit, socket, store }: UnitSync,
  { found, changed, deleted, revived }: SyncDiff<UnitRoute, Route>,
  converted: (route: Route) => NewRoute | undefined,
) => {
  const drawn = withoutDoubles(found).flatMap(({ data }) => {
    const route = converted(data);
    return route ? [{ data, route }] : [];
  });
  const ids = await createRoutes(
    drawn.map(({ route }) => route),
    socket,
  );
  const made = drawn.flatMap(({ data }, index): [Route, string][] => {
    const id = ids[index];
    return id ? [[data, id]] : [];
  });
  const idOf = new Map(made.map(([{ client_id }, id]) => [client_id, id]));
  const asOnUnit = (route: Route, routeId: string): UnitRoute[] => {
    const wanted = converted(route);
    return wanted ? [{ ...wanted, routeId }] : [];
  };
  const renamed = await noteMade(store, unit, KEPT_ROUTES, made);
  await updateRoutes(
    renamed.flatMap((route) => asOnUnit(route, idOf.get(route.client_id) ?? '')),
    socket,
  );
  await updateRoutes(
    changed.flatMap(({ old, newer }) => asOnUnit(newer.data, old.data.routeId)),
    socket,
  );
  await deleteRoutes(
    deleted.map(({ alive }) => alive.data),
    socket,
  );
  await updateRoutes(
    revived.flatMap(({ alive, dead }) => asOnUnit(alive.data, dead.data.routeId)),
    socket,
  );
};
