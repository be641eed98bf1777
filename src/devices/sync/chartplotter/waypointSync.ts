import type { Place } from '@/content/places/place';
import { adoptDeletedPlaces } from '@/content/places/placesCloud';
import { localGuid } from '@/core/ids';
import { RuROFlag } from '@/core/items/itemVisibility';
import type { UnitSocket } from '../../link/unitSocket';
import { diff, resolveConflictsUsingMine, type SyncDiff, withoutDoubles } from '../comparing/diff';
import type { MarshalledItem } from '../comparing/marshalled';
import { KEPT_PLACES, noteMade, noteOnUnit, takeIn, wasKnown } from '../keptItems';
import type { OwnStore } from '../ownStore';
import { endPerfmonitor, logDiffs, startPerfmonitor } from '../syncLog';
import { setSyncProgress } from '../syncState';
import { sendTransferProgressNotification } from './notices';
import {
  convertPlaceToWaypoint,
  convertWaypointToPlace,
  isWaypointDifferentFromPlace,
  placeChangedBy,
  type UnitWaypoint,
  waypointChangedBy,
} from './waypoint';
import { createWaypoints, deleteWaypoints, updateWaypoints } from './waypointCommands';

/** A sync with one chartplotter. */
export interface UnitSync {
  /** Its serial number. */
  unit: string;
  socket: UnitSocket;
  store: OwnStore;
}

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

const send = async (sync: UnitSync, { found, changed, deleted, revived }: SyncDiff<UnitWaypoint, Place>) => {
  const { unit, socket, store } = sync;
  const places = withoutDoubles(found).map(({ data }) => data);
  const ids = await createWaypoints(places.map(convertPlaceToWaypoint), socket, progressOf(sync));
  const made = places.flatMap((place, index): [Place, string][] => {
    const id = ids[index];
    return id ? [[place, id]] : [];
  });
  const renamed = await noteMade(store, unit, KEPT_PLACES, made);
  const idOf = new Map(made.map(([{ client_id }, id]) => [client_id, id]));
  // At once, or another phone would take the id of before from the unit.
  await updateWaypoints(
    renamed.map((place) => ({ ...convertPlaceToWaypoint(place), wpId: idOf.get(place.client_id) ?? '' })),
    socket,
  );
  await updateWaypoints(
    changed.flatMap(({ old, newer }) => {
      const isClear = Math.abs(Date.parse(newer.lts) - Date.parse(old.lts)) >= CLEARLY_LATER;
      return isClear || isWaypointDifferentFromPlace(old.data, newer.data)
        ? waypointChangedBy(newer.data, old.data)
        : [];
    }),
    socket,
  );
  await deleteWaypoints(
    deleted.flatMap(({ alive: { data } }) => (data.flag === RuROFlag.HideRoutePoint ? [] : data)),
    socket,
  );
  await updateWaypoints(
    revived.map(({ alive, dead }) => waypointChangedBy(alive.data, dead.data)),
    socket,
  );
};

/** Brings the unit what has changed here, and gives what has changed there. */
export const syncWaypointsWithMfd = async (
  sync: UnitSync,
  waypoints: readonly MarshalledItem<UnitWaypoint>[],
  places: readonly MarshalledItem<Place>[],
): Promise<SyncDiff<Place, UnitWaypoint>> => {
  const measured = startPerfmonitor('Waypoints');
  const incoming = await diff(places, waypoints, false);
  const outgoing = await diff(waypoints, places, false);
  logDiffs('Places Diffs: App <-- Vyx', incoming);
  logDiffs('Places Diffs: App --> Vyx', outgoing);
  await send(sync, outgoing);
  endPerfmonitor(measured);
  return resolveConflictsUsingMine(incoming, outgoing);
};

/** What was thrown away at the helm lies in the bin here too, also where it was never known. */
const takeHistory = ({ store, unit }: UnitSync, { deletionHistory }: SyncDiff<Place, UnitWaypoint>) => {
  const isKnown = wasKnown(store, unit);
  const places = deletionHistory
    .filter(({ data: { wpId, _id, flag = 0 } }) => !_id && !isKnown(wpId) && flag < RuROFlag.HideRoutePoint)
    .map(({ data }) => ({ ...convertWaypointToPlace(data), _id: localGuid() }));
  if (places.length > 0) {
    store.change(adoptDeletedPlaces(places));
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
    sync.store,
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
