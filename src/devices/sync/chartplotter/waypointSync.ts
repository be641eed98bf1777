import type { Place } from '@/content/places/place';
import { adoptDeletedPlaces } from '@/content/places/placesCloud';
import { localGuid } from '@/core/ids';
import { RuROFlag } from '@/core/items/itemVisibility';
import { delay } from '@/measures/time';
import type { UnitSocket } from '../../link/unitSocket';
import { diff, resolveConflictsUsingMine, type SyncDiff, withoutDoubles } from '../comparing/diff';
import {
  goneFrom,
  KEPT_PLACES,
  marshalledFor,
  namelessOn,
  noteMade,
  noteOnUnit,
  takeIn,
  withGone,
} from '../keptItems';
import type { OwnStore } from '../ownStore';
import { endPerfmonitor, logDiffs, startPerfmonitor } from '../syncLog';
import { setSyncProgress } from '../syncState';
import { noteUnitItems } from '../unitItemsState';
import type { UnitEvent } from './events';
import type { LiveItems } from './liveItems';
import { sendTransferProgressNotification } from './notices';
import {
  convertPlaceToWaypoint,
  convertWaypointToPlace,
  hasPosition,
  isWaypointDifferentFromPlace,
  marshalWaypoint,
  placeChangedBy,
  type UnitWaypoint,
  waypointChangedBy,
} from './waypoint';
import {
  createWaypoints,
  deleteWaypoints,
  fetchWaypointsFromMfd,
  saysMore,
  updateWaypoints,
} from './waypointCommands';

/** A sync with one chartplotter. */
export interface UnitSync {
  /** Its serial number. */
  unit: string;
  socket: UnitSocket;
  store: OwnStore;
  /** They hear all that the unit tells, whatever it was asked. */
  hearers: Set<(event: UnitEvent) => void>;
}

/** Milliseconds until the unit has said all that it has to say of its waypoints. */
const LATE_ANSWERS = 2000;
/** Milliseconds. */
const PROGRESS_EVERY = 5000;
/** From so many milliseconds on, a later time alone is reason enough to send a waypoint again. */
const CLEARLY_LATER = 3000;

/** Tells the user here from time to time how far it is, and those at the helm with each tenth. */
const progressOf = ({ socket, store }: UnitSync) => {
  let told = Date.now();
  let nextTenth = 1;
  return (fraction: number) => {
    if (Date.now() - told > PROGRESS_EVERY) {
      told = Date.now();
      store.change(setSyncProgress(fraction));
    }
    if (fraction === 1 || 10 * fraction >= nextTenth) {
      nextTenth += 1;
      sendTransferProgressNotification(fraction, socket);
    }
  };
};

const send = async (
  sync: UnitSync,
  aboard: LiveItems<UnitWaypoint>,
  { found, changed, deleted, revived }: SyncDiff<UnitWaypoint, Place>,
) => {
  const { unit, socket, store } = sync;
  // A waypoint without a position counts as none, and would be made once more by each sync.
  const places = withoutDoubles(found).flatMap(({ data }) =>
    hasPosition(convertPlaceToWaypoint(data)) ? data : [],
  );
  const made: [Place, string][] = [];
  const onProgress = progressOf(sync);
  await createWaypoints(places.map(convertPlaceToWaypoint), socket, (index, wpId, fractionDone) => {
    const place = places[index];
    if (place) {
      made.push([place, wpId]);
      aboard.add({ ...convertPlaceToWaypoint(place), wpId });
      // At once: the unit may be gone before the last one, and some units know the place by no id of ours.
      if (place.client_id) store.change(noteUnitItems(unit, { [place.client_id]: wpId }));
    }
    onProgress(fractionDone);
  });
  const idOf = new Map(made.map(([{ client_id }, id]) => [client_id, id]));
  // At once, or another phone would take the id of before from the unit.
  for (const place of await noteMade(store, unit, KEPT_PLACES, made)) {
    const wpId = idOf.get(place.client_id) ?? '';
    const waypoint = aboard.now({ ...convertPlaceToWaypoint(place), wpId });
    if (!waypoint.deleted) {
      await updateWaypoints([{ ...waypoint, sync_id: place.sync_id }], socket);
    }
  }
  for (const { old, newer } of changed) {
    const waypoint = waypointChangedBy(newer.data, aboard.now(old.data));
    const isClear = Math.abs(Date.parse(newer.lts) - Date.parse(old.lts)) >= CLEARLY_LATER;
    const isDue =
      isClear || isWaypointDifferentFromPlace(old.data, newer.data) || saysMore(waypoint, old.data);
    if (isDue && aboard.yieldsTo(newer, old.data)) {
      await updateWaypoints([waypoint], socket);
    }
  }
  for (const { alive, dead } of deleted) {
    if (alive.data.flag !== RuROFlag.HideRoutePoint && aboard.yieldsTo(dead, alive.data)) {
      await deleteWaypoints([alive.data], socket);
    }
  }
  for (const { alive, dead } of revived) {
    if (aboard.yieldsTo(alive, dead.data)) {
      await updateWaypoints([waypointChangedBy(alive.data, aboard.now(dead.data))], socket);
    }
  }
};

/** Brings the unit what has changed here, takes in what has changed there, and gives the waypoints that it has then. */
export const syncWaypointsWithMfd = async (
  sync: UnitSync,
  aboard: LiveItems<UnitWaypoint>,
  lent: readonly Place[],
): Promise<readonly UnitWaypoint[]> => {
  const { store, socket } = sync;
  const measured = startPerfmonitor('Waypoints');
  const places = KEPT_PLACES.listOf(store.state());
  const theirs = aboard.all().map(marshalWaypoint);
  const ours = () => marshalledFor(sync, [...places, ...lent]);
  const outgoing = withGone(sync, KEPT_PLACES, theirs, await diff(theirs, ours(), false));
  logDiffs('Places Diffs: App --> Vyx', outgoing);
  try {
    for (const [waypoint, _id] of namelessOn(sync, KEPT_PLACES, theirs)) {
      await updateWaypoints([{ ...aboard.now(waypoint), _id }], socket);
    }
    await send(sync, aboard, outgoing);
    endPerfmonitor(measured);
    await delay(LATE_ANSWERS);
    const waypoints = await fetchWaypointsFromMfd(socket);
    for (const waypoint of aboard.lostIn(waypoints)) {
      await (waypoint.deleted ? deleteWaypoints : updateWaypoints)([waypoint], socket);
    }
    return waypoints;
  } finally {
    // The unit may have gone, with what was changed there since the sync began.
    const incoming = await diff(ours(), aboard.all().map(marshalWaypoint), false);
    logDiffs('Places Diffs: App <-- Vyx', incoming);
    await applyIncomingPlaceChanges(sync, resolveConflictsUsingMine(incoming, outgoing), lent, true);
  }
};

/** What was thrown away at the helm lies in the bin here too, also where it was never known. */
const takeHistory = (sync: UnitSync, { deletionHistory }: SyncDiff<Place, UnitWaypoint>) => {
  const { wasHere } = goneFrom(sync, KEPT_PLACES);
  const places = deletionHistory
    .filter((item) => !item.data._id && !wasHere(item) && (item.data.flag ?? 0) < RuROFlag.HideRoutePoint)
    .map(({ data }) => ({ ...convertWaypointToPlace(data), _id: localGuid() }));
  if (places.length > 0) {
    sync.store.change(adoptDeletedPlaces(places));
  }
  return places;
};

/** Takes in what has changed on the unit. `lent`: places that stand in for route points, and are stored nowhere. */
export const applyIncomingPlaceChanges = async (
  sync: UnitSync,
  incoming: SyncDiff<Place, UnitWaypoint>,
  lent: readonly Place[],
  takesHistory = false,
) => {
  const isLent = new Set(lent);
  takeIn(
    sync,
    KEPT_PLACES,
    {
      ...incoming,
      changed: incoming.changed.filter(({ old }) => !isLent.has(old.data)),
      deleted: incoming.deleted.filter(({ alive }) => !isLent.has(alive.data)),
    },
    { made: convertWaypointToPlace, changed: (place, waypoint) => placeChangedBy(waypoint, place) },
  );
  const inBin = takesHistory ? takeHistory(sync, incoming) : [];
  const taken = [
    ...incoming.found.map(({ data }) => data.wpId),
    ...inBin.map(({ client_id = '' }) => client_id),
  ];
  await noteOnUnit(
    sync.store,
    sync.unit,
    taken.map((id) => [id, id]),
  );
};
