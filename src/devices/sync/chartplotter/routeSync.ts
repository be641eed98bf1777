import type { Place } from '@/content/places/place';
import type { Route } from '@/content/routes/route';
import type { UnitSocket } from '../../link/unitSocket';
import {
  diff,
  ltsCompare,
  resolveConflictsUsingMine,
  type SyncDiff,
  withoutDoubles,
} from '../comparing/diff';
import { cleanedVyxId, type MarshalledItem } from '../comparing/marshalled';
import {
  KEPT_ROUTES,
  knowAgain,
  marshalledFor,
  namelessOn,
  noteMade,
  noteOnUnit,
  takeIn,
  withGone,
} from '../keptItems';
import { type placesFinder, routeChangedBy } from '../routePoints';
import { logDiffs } from '../syncLog';
import { noteUnitItems } from '../unitItemsState';
import { ALLOW_VYX_NOTIFICATIONS, create, EVENTS, fetchList, tell } from './events';
import { placeFinder, waypointFinder } from './finders';
import { followItems, type LiveItems, type UnitKind } from './liveItems';
import {
  convertAppRouteToMfdRoute,
  convertMfdRouteToAppRoute,
  isUnitRoute,
  marshalMfdRoute,
  marshalRoute,
  ROUTE_MARKS,
  type UnitRoute,
  waypointsById,
} from './route';
import type { UnitWaypoint } from './waypoint';
import type { UnitSync } from './waypointSync';

type NewRoute = Omit<UnitRoute, 'routeId'>;

const ROUTES: UnitKind<UnitRoute> = {
  saved: EVENTS.route,
  deleted: EVENTS.routeDeleted,
  idField: 'routeId',
  isItem: isUnitRoute,
};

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

/** As the unit wants to hear of one that it has told of. */
const toldBack = (route: UnitRoute): UnitRoute => ({
  ...route,
  routeWaypoints: route.routeWaypoints.map((id) => `{${id}}`),
});

interface Given {
  placesOf: ReturnType<typeof placesFinder>['placesOf'];
  /** As they are now, and as they were when the sync began: what it has changed itself makes no route later. */
  waypoints: readonly MarshalledItem<UnitWaypoint>[];
  earlierWaypoints: readonly MarshalledItem<UnitWaypoint>[];
}

interface Sending {
  converted(route: Route): NewRoute | undefined;
  /** A unit takes none without a way. */
  hasWay(route: Route): boolean;
}

/** Sends all that can be sent, and tells whether the unit has got every route. */
const send = async (
  { socket, store, unit }: UnitSync,
  aboard: LiveItems<UnitRoute>,
  { found, changed, deleted, revived }: SyncDiff<UnitRoute, Route>,
  { converted, hasWay }: Sending,
) => {
  let isWhole = true;
  const made: [Route, string][] = [];
  for (const { data } of withoutDoubles(found).filter((item) => hasWay(item.data))) {
    const route = converted(data);
    const routeId = route && (await create(socket, eventOf(route, route.creationTime), 'routeId'));
    isWhole &&= routeId !== undefined;
    if (routeId) {
      made.push([data, routeId]);
      aboard.add({ ...route, routeId, routeWaypoints: route.routeWaypoints.map(cleanedVyxId) });
      if (data.client_id) store.change(noteUnitItems(unit, { [data.client_id]: routeId }));
    }
  }
  const idOf = new Map(made.map(([{ client_id }, id]) => [client_id, id]));
  for (const { client_id, sync_id } of await noteMade(store, unit, KEPT_ROUTES, made)) {
    const route = aboard.now({ routeId: idOf.get(client_id) ?? '', routeWaypoints: [] });
    if (!route.deleted) await updateRoutes([{ ...toldBack(route), sync_id }], socket);
  }
  const update = async (route: Route, { routeId }: UnitRoute) => {
    const wanted = converted(route);
    isWhole &&= wanted !== undefined || !hasWay(route);
    if (wanted) await updateRoutes([{ ...wanted, routeId }], socket);
  };
  for (const { old, newer } of changed) {
    if (aboard.yieldsTo(newer, old.data)) await update(newer.data, old.data);
  }
  await deleteRoutes(
    deleted.flatMap(({ alive, dead }) => (aboard.yieldsTo(dead, alive.data) ? alive.data : [])),
    socket,
  );
  for (const { alive, dead } of revived) {
    if (aboard.yieldsTo(alive, dead.data)) await update(alive.data, dead.data);
  }
  return isWhole;
};

/** The unit answers none of these changes. Whether it is there still, its next list tells, and what somebody did there meanwhile. */
const makeSure = async ({ socket }: UnitSync, aboard: LiveItems<UnitRoute>) => {
  const lost = aboard.lostIn(await fetchRoutesFromMfd(socket));
  await updateRoutes(lost.filter(({ deleted }) => !deleted).map(toldBack), socket);
  await deleteRoutes(
    lost.filter(({ deleted }) => deleted),
    socket,
  );
};

/**
 * A waypoint that was changed, perhaps by ourselves when a sync broke off, makes a route there later. It must not undo what was
 * done to the route here since.
 */
const withoutOutdated = (incoming: SyncDiff<Route, UnitRoute>): SyncDiff<Route, UnitRoute> => ({
  ...incoming,
  changed: incoming.changed.filter(({ old, newer }) => ltsCompare(old, marshalRoute(newer.data), false) < 1),
  revived: incoming.revived.filter(
    ({ alive, dead }) => ltsCompare(marshalRoute(alive.data), dead, false) === 1,
  ),
});

/** Brings the unit the routes that have changed here, and takes in those that have changed there. Fails where the unit hasn't got all. */
export const syncRoutesWithMfd = async (sync: UnitSync, { placesOf, waypoints, earlierWaypoints }: Given) => {
  const { socket, store, unit } = sync;
  const aboard = followItems(sync, await fetchRoutesFromMfd(socket), ROUTES);
  const theirs = aboard.all().map(marshalRoute);
  await knowAgain(sync, KEPT_ROUTES, theirs, ROUTE_MARKS);
  const routes = KEPT_ROUTES.listOf(store.state());
  const ours = () => marshalledFor(sync, routes);
  const outgoing = withGone(sync, KEPT_ROUTES, theirs, await diff(theirs, ours(), false));
  logDiffs('Routes Diffs: App --> Vyx', outgoing);

  const waypointOf = waypointFinder(sync, waypoints);
  const idOf = (place: Place) => waypointOf(place)?.wpId;
  const sending: Sending = {
    converted: (route) => convertAppRouteToMfdRoute(route, placesOf(route), idOf),
    hasWay: (route) => placesOf(route).length > 1,
  };
  const { found, changed, deleted, revived } = outgoing;
  let isWhole = true;
  try {
    await updateRoutes(
      namelessOn(sync, KEPT_ROUTES, theirs).map(([route, _id]) => ({ ...toldBack(aboard.now(route)), _id })),
      socket,
    );
    isWhole = await send(sync, aboard, outgoing, sending);
    if (found.length + changed.length + deleted.length + revived.length > 0) {
      await makeSure(sync, aboard);
    }
  } finally {
    const earlier = waypointsById(earlierWaypoints);
    const now = waypointsById(waypoints);
    const placeOf = placeFinder(sync);
    const made = (route: UnitRoute) => convertMfdRouteToAppRoute(route, now, placeOf);
    const dated = aboard.all().flatMap((route) => marshalMfdRoute(route, earlier) ?? []);
    const incoming = withoutOutdated(await diff(ours(), dated, false));
    logDiffs('Routes Diffs: App <-- Vyx', incoming);
    takeIn(sync, KEPT_ROUTES, resolveConflictsUsingMine(incoming, outgoing), {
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
  }
  if (!isWhole) {
    throw new Error('The unit has not got all routes');
  }
};
