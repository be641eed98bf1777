import type { UnknownAction } from '@reduxjs/toolkit';
import isEqual from 'fast-deep-equal';
import { isServerId } from '@/content/items/itemLists';
import { saveItem } from '@/content/items/itemOperations';
import type { Place } from '@/content/places/place';
import { PLACES } from '@/content/places/placeOperations';
import { adoptDeletedPlaces, adoptPlaces, postPlaceEffect } from '@/content/places/placesCloud';
import { getPlacesArray, upsertPlaces } from '@/content/places/placesState';
import type { Route } from '@/content/routes/route';
import { saveSameRoute } from '@/content/routes/routeOperations';
import { adoptDeletedRoutes, adoptRoutes } from '@/content/routes/routesCloud';
import { getRoutes, upsertRoutes } from '@/content/routes/routesState';
import type { Track } from '@/content/tracks/track';
import { upsertTracks } from '@/content/tracks/tracksActions';
import { adoptDeletedTracks, adoptTracks } from '@/content/tracks/tracksCloud';
import { getTracks } from '@/content/tracks/tracksState';
import { localGuid } from '@/core/ids';
import type { Item } from '@/core/items/item';
import { keyOf } from '@/core/outbox/itemEdits';
import type { ChangeRequest } from '@/core/outbox/queuedChange';
import { persistence } from '@/core/persistence/holder';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk, RootState } from '@/core/store/types';
import { ltsCompare, type SyncDiff } from './comparing/diff';
import { cleanedVyxId, type MarshalledItem } from './comparing/marshalled';
import type { OwnStore } from './ownStore';
import { getItemsOnUnit, isOnOtherUnit, noteUnitItems } from './unitItemsState';

// How what chartplotters bring gets into the lists of what the user keeps.

/** One kind of item that units have too. */
export interface KeptKind<Kind extends Item> {
  name: string;
  /** The bin included. */
  listOf(state: RootState): Kind[];
  /** Into the list, and to the cloud. */
  adopt(items: readonly Kind[]): ChangeRequest;
  adoptDeleted(items: readonly Kind[]): ChangeRequest;
  /** Into the list alone. */
  show(items: Kind[]): UnknownAction;
}

/** One that takes its name from the unit on which it was made. */
interface NamedKind<Kind extends Item> extends KeptKind<Kind> {
  /** Saves a new item once more whose creation still waits: it takes that one's place. */
  saveAgain(item: Kind): AppThunk;
}

export const KEPT_PLACES: NamedKind<Place> = {
  name: 'places',
  listOf: getPlacesArray,
  adopt: adoptPlaces,
  adoptDeleted: adoptDeletedPlaces,
  show: upsertPlaces,
  saveAgain: (place) => (dispatch, getState) => {
    dispatch(saveItem(PLACES, place, { effect: postPlaceEffect(place, getUserToken(getState())) }));
  },
};

export const KEPT_ROUTES: NamedKind<Route> = {
  name: 'routes',
  listOf: (state) => getRoutes(state, true),
  adopt: adoptRoutes,
  adoptDeleted: adoptDeletedRoutes,
  show: upsertRoutes,
  saveAgain: saveSameRoute,
};

export const KEPT_TRACKS: KeptKind<Track> = {
  name: 'tracks',
  listOf: (state) => getTracks(state, true),
  adopt: adoptTracks,
  adoptDeleted: adoptDeletedTracks,
  show: upsertTracks,
};

const byKey = <Kind extends Item>(items: readonly Kind[]) =>
  new Map(items.map((item) => [keyOf(item), item]));

/** Gives an item as it is now. What the user has changed since the sync began is left to the next one. */
const currentOf = <Kind extends Item>(store: OwnStore, { listOf }: KeptKind<Kind>) => {
  const items = byKey(listOf(store.state()));
  return (seen: Kind): Kind | undefined => {
    const now = items.get(keyOf(seen));
    return now?.updated_at === seen.updated_at && now?.deleted === seen.deleted ? now : undefined;
  };
};

interface Conversion<Kind, Theirs> {
  /** Nothing for what can't be converted. */
  made(theirs: Theirs): Kind | undefined;
  /** Ours, with what is new in theirs. */
  changed(ours: Kind, theirs: Theirs): Kind | undefined;
}

/** Takes in what is new on a unit, or was changed, deleted or brought back there. */
export const takeIn = <Kind extends Item, Theirs>(
  store: OwnStore,
  kind: KeptKind<Kind>,
  { found, changed, deleted, revived }: SyncDiff<Kind, Theirs>,
  conversion: Conversion<Kind, Theirs>,
) => {
  const put = (items: readonly Kind[], action: (items: Kind[]) => UnknownAction) => {
    if (items.length > 0) {
      store.change(action([...items]));
    }
  };
  const current = currentOf(store, kind);
  const changedBy = ({ data }: MarshalledItem<Kind>, theirs: MarshalledItem<Theirs>): Kind[] => {
    const ours = current(data);
    const item = ours && conversion.changed(ours, theirs.data);
    return item ? [{ ...item, updated_at: theirs.lts }] : [];
  };

  const made = found.flatMap(({ data }) => conversion.made(data) ?? []);
  // Another phone has brought it to the cloud, and may have changed it there since.
  put(
    made.filter(({ _id }) => isServerId(_id)),
    kind.show,
  );
  put(
    made.flatMap((item) => (isServerId(item._id) ? [] : { ...item, _id: localGuid() })),
    kind.adopt,
  );
  put(
    changed.flatMap(({ old, newer }) =>
      // A later time alone is no news: a route gets it from each of its waypoints.
      changedBy(old, newer).filter((item) => !isEqual(item, { ...current(old.data), updated_at: newer.lts })),
    ),
    kind.adopt,
  );
  put(
    deleted.flatMap(({ alive, dead }) => {
      const ours = current(alive.data);
      // A deletion in the same second wins. Yet no change of ours goes back behind the one before.
      const updated_at = ltsCompare(alive, dead) === 1 ? alive.lts : dead.lts;
      return ours ? { ...ours, deleted: true, deleted_at: dead.lts, updated_at } : [];
    }),
    kind.adoptDeleted,
  );
  put(
    revived.flatMap(({ alive, dead }) =>
      changedBy(dead, alive).map((item) => ({ ...item, deleted: false, deleted_at: undefined })),
    ),
    kind.adopt,
  );
};

/** What of a list has gone out to the cloud, or may have. */
const sentKeys = ({ offline }: RootState, name: string): ReadonlySet<string> =>
  new Set(
    offline.outbox.flatMap(({ meta }) =>
      meta.wasSent ? (meta.edits?.[name] ?? []).map(({ key }) => key) : [],
    ),
  );

/** Which item of a unit is which of ours, by `client_id`. At once on the disk: another unit's id may take the place of this one's. */
export const noteOnUnit = async (store: OwnStore, unit: string, ids: Iterable<readonly [string, string]>) => {
  const items = Object.fromEntries(ids);
  if (Object.keys(items).length > 0) {
    store.change(noteUnitItems(unit, items));
    await persistence()
      .writeNow('unitItems')
      .catch(() => {});
  }
};

/**
 * Keeps in mind under which ids a unit has made items, each with its id there. One that nobody else knows yet takes the unit's:
 * then other phones can tell by that alone that both are one. Gives those.
 */
export const noteMade = async <Kind extends Item>(
  store: OwnStore,
  unit: string,
  { name, listOf, saveAgain, adopt }: NamedKind<Kind>,
  made: readonly (readonly [item: Kind, unitId: string])[],
): Promise<Kind[]> => {
  await noteOnUnit(
    store,
    unit,
    made.flatMap(([{ client_id }, id]) => (client_id ? [[client_id, id] as const] : [])),
  );
  const state = store.state();
  const sent = sentKeys(state, name);
  const items = byKey(listOf(state));
  const taking = made.flatMap(([{ client_id = '' }, unitId]): Kind[] => {
    const item = items.get(client_id);
    const isKnown = !item || isServerId(item._id) || sent.has(client_id);
    return isKnown || isOnOtherUnit(state, unit, client_id)
      ? []
      : [{ ...item, sync_id: cleanedVyxId(unitId) }];
  });
  const waiting = new Set(state.offline.outbox.map(({ payload }) => payload?._id));
  const isWaiting = ({ _id }: Kind) => _id !== undefined && waiting.has(_id);
  for (const item of taking.filter(isWaiting)) {
    store.change(saveAgain(item));
  }
  const others = taking.filter((item) => !isWaiting(item));
  if (others.length > 0) {
    store.change(adopt(others));
  }
  return taking;
};

/** A unit of the newer platform knows an item by its `sync_id` alone: that of one which isn't in the cloud has to stay from now on. */
export const noteSent = (store: OwnStore, unit: string, items: readonly Item[]) =>
  noteOnUnit(
    store,
    unit,
    items.flatMap(({ _id, client_id, sync_id }) =>
      client_id && sync_id && !isServerId(_id) ? [[client_id, sync_id] as const] : [],
    ),
  );

/** Items that this phone knows on a unit, and no more in their list, are gone for good: nothing of them is news. */
export const wasKnown = (store: OwnStore, unit: string): ((unitId: string) => boolean) => {
  const known = new Set(Object.values(getItemsOnUnit(store.state(), unit)));
  return (unitId) => known.has(unitId);
};
