import type { UnknownAction } from '@reduxjs/toolkit';
import isEqual from 'fast-deep-equal';
import { inRequests } from '@/content/items/bulkChanges';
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
import { readable } from '@/core/items/readable';
import { changedFields, keyOf, withFieldsOf } from '@/core/outbox/itemEdits';
import type { ChangeRequest } from '@/core/outbox/queuedChange';
import { persistence } from '@/core/persistence/holder';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk, RootState } from '@/core/store/types';
import { ltsCompare, type SyncDiff, withoutDoubles } from './comparing/diff';
import { bareId, cleanedVyxId, type MarshalledItem, marshalItem } from './comparing/marshalled';
import type { OwnStore } from './ownStore';
import { getItemsOnUnit, isOnOtherUnit, noteUnitItems } from './unitItemsState';
import { getGone, getUntold, noteUntold } from './unitMemoryState';

// How what chartplotters bring gets into the lists of what the user keeps.

/** What the phone keeps in mind of a unit, given by its serial number. */
interface UnitStore {
  unit: string;
  store: OwnStore;
}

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

/** Items in the form in which they are compared with those of a unit. */
export const marshalledFor = <Kind extends Item>({ store, unit }: UnitStore, items: readonly Kind[]) => {
  const onUnit = getItemsOnUnit(store.state(), unit);
  return items.map((item) => marshalItem(item, onUnit[item.client_id ?? '']));
};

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

/**
 * An item from a unit as one that the cloud hasn't got. Where it had an id of somebody else's cloud, or of before its deletion,
 * other units may know it by that alone, and other phones may take it from these. Its `sync_id` stays: a newer unit may have it.
 */
export const asNew = <Kind extends Item>(item: Kind): Kind => {
  const { _id, client_id, sync_id } = item;
  const hasOwnName = sync_id !== bareId(client_id);
  return { ...item, _id: localGuid(), client_id: isServerId(_id) && !hasOwnName ? _id : client_id };
};

interface Conversion<Kind, Theirs> {
  /** Nothing for what can't be converted. */
  made(theirs: Theirs): Kind | undefined;
  /** Ours, with what is new in theirs. */
  changed(ours: Kind, theirs: Theirs): Kind | undefined;
}

/** Takes in what is new on a unit, or was changed, deleted or brought back there. */
export const takeIn = <Kind extends Item, Theirs>(
  sync: UnitStore,
  kind: KeptKind<Kind>,
  { found, changed, deleted, revived }: SyncDiff<Kind, Theirs>,
  conversion: Conversion<Kind, Theirs>,
) => {
  const { store } = sync;
  const put = (items: readonly Kind[], action: (items: Kind[]) => UnknownAction) => {
    for (const records of inRequests(items)) {
      store.change(action(records));
    }
  };
  const current = currentOf(store, kind);
  const changedBy = ({ data }: MarshalledItem<Kind>, theirs: MarshalledItem<Theirs>): Kind[] => {
    const ours = current(data);
    const item = ours && conversion.changed(ours, theirs.data);
    // What can't be read of theirs says nothing against ours.
    const unread = item ? changedFields(item, readable(kind.name, item)) : [];
    return item ? [{ ...withFieldsOf(item, ours, unread), updated_at: theirs.lts }] : [];
  };

  const { deletionOf } = goneFrom(sync, kind);
  const news = withoutDoubles(found.filter((item) => !deletionOf(item)));
  const made = news.flatMap(({ data }) => conversion.made(data) ?? []);
  const gone = new Set(getGone(store.state(), kind.name).map(({ _id }) => _id));
  // Another phone has brought it to the cloud, and may have changed it there since. Or it is from somebody else's account: the
  // next download tells.
  const isInCloud = ({ _id }: Kind) => isServerId(_id) && !gone.has(_id);
  const told = made.filter(isInCloud);
  if (told.length > 0) {
    const ids = told.flatMap(({ _id }) => _id ?? []);
    store.change(noteUntold(kind.name, [...new Set([...getUntold(store.state(), kind.name), ...ids])]));
  }
  put(told, kind.show);
  put(
    made.flatMap((item) => (isInCloud(item) ? [] : asNew(item))),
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

/** With the names that items have by then. */
const writeNotes = () =>
  persistence()
    .writeNow('unitItems')
    .catch(() => {});

/** Which item of a unit is which of ours, by `client_id`. At once on the disk: another unit's id may take the place of this one's. */
export const noteOnUnit = async (store: OwnStore, unit: string, ids: Iterable<readonly [string, string]>) => {
  const items = Object.fromEntries(ids);
  if (Object.keys(items).length > 0) {
    store.change(noteUnitItems(unit, items));
    await writeNotes();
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
  if (taking.length > 0) {
    // The unit is about to hear of the new names.
    await writeNotes();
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

/** Tells what a unit has still, or in its bin, though it was deleted for good here. */
export const goneFrom = <Kind extends Item>(
  sync: UnitStore,
  { name, listOf }: Pick<KeptKind<Kind>, 'name' | 'listOf'>,
) => {
  const state = sync.store.state();
  const gone = new Map(
    marshalledFor(sync, getGone(state, name)).flatMap((item) => item.ids.map((id) => [id, item] as const)),
  );
  const here = new Set(gone.size > 0 ? marshalledFor(sync, listOf(state)).flatMap(({ ids }) => ids) : []);
  const known = new Set(Object.values(getItemsOnUnit(state, sync.unit)));
  return {
    /** Nothing where somebody has changed the item there since: they want to keep it. */
    deletionOf: (item: MarshalledItem): MarshalledItem<Item> | undefined =>
      item.deleted || item.ids.some((id) => here.has(id))
        ? undefined
        : item.ids.flatMap((id) => gone.get(id) ?? []).find((one) => ltsCompare(one, item) >= 0),
    /** Given that it isn't here now. */
    wasHere: ({ ids }: MarshalledItem) => ids.some((id) => gone.has(id) || known.has(id)),
  };
};

/** What is due on a unit, with what was deleted for good here and is there still. */
export const withGone = <Kind extends Item, Theirs>(
  sync: UnitStore,
  kind: KeptKind<Kind>,
  theirs: readonly MarshalledItem<Theirs>[],
  outgoing: SyncDiff<Theirs, Kind>,
): SyncDiff<Theirs, Kind> => {
  const { deletionOf } = goneFrom(sync, kind);
  const gone = theirs.flatMap((alive) => {
    const dead = deletionOf(alive);
    return dead ? [{ alive, dead }] : [];
  });
  return { ...outgoing, deleted: [...outgoing.deleted, ...gone] };
};

/** What tells that two items are one where no id does. Nothing for one that can't be told. */
type MarkOf<Kind> = (item: Kind) => string | undefined;

/**
 * Some units keep no id but their own. Where the phone hasn't heard that, or has forgotten it at a sign-out, it knows their items
 * again by what they are.
 */
export const knowAgain = async <Kind extends Item, Theirs>(
  sync: UnitStore,
  { listOf }: KeptKind<Kind>,
  theirs: readonly MarshalledItem<Theirs>[],
  markOf: { ours: MarkOf<Kind>; theirs: MarkOf<Theirs> },
) => {
  const ours = marshalledFor(sync, listOf(sync.store.state()));
  const inOurs = new Set(ours.flatMap(({ ids }) => ids));
  const inTheirs = new Set(theirs.flatMap(({ ids }) => ids));
  const missing = new Map(
    ours
      .filter(({ ids }) => !ids.some((id) => inTheirs.has(id)))
      .flatMap(({ data }) => {
        const mark = markOf.ours(data);
        return mark && data.client_id ? [[mark, data.client_id] as const] : [];
      }),
  );
  const unknown = theirs.filter(({ deleted, ids }) => !deleted && !ids.some((id) => inOurs.has(id)));
  await noteOnUnit(
    sync.store,
    sync.unit,
    unknown.flatMap(({ data, ids }): [string, string][] => {
      const clientId = missing.get(markOf.theirs(data) ?? '');
      // The unit's own: any other may change.
      const unitId = ids.find(bareId);
      return clientId && unitId ? [[clientId, unitId]] : [];
    }),
  );
};

/** What only this phone knows on a unit, with the ids that the cloud has given it by now: others know it by those. */
export const namelessOn = <Kind extends Item, Theirs>(
  { store, unit }: UnitStore,
  { listOf }: KeptKind<Kind>,
  theirs: readonly MarshalledItem<Theirs>[],
): [item: Theirs, _id: string][] => {
  const onUnit = getItemsOnUnit(store.state(), unit);
  const byId = new Map(theirs.flatMap((item) => item.ids.map((id) => [id, item] as const)));
  return listOf(store.state()).flatMap((item): [Theirs, string][] => {
    const there = byId.get(onUnit[item.client_id ?? ''] ?? '');
    const isNameless = there && !marshalItem(item).ids.some((id) => there.ids.includes(id));
    return isNameless && !there.deleted && !item.deleted && isServerId(item._id)
      ? [[there.data, item._id]]
      : [];
  });
};
