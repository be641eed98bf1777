import { isServerId } from '@/content/items/itemLists';
import type { Place } from '@/content/places/place';
import { deletePlacesRequest, followNewIds } from '@/content/places/placesCloud';
import type { Route } from '@/content/routes/route';
import { deleteRoutesRequest } from '@/content/routes/routesCloud';
import type { Track } from '@/content/tracks/track';
import { deleteTracksRequest } from '@/content/tracks/tracksCloud';
import type { Item } from '@/core/items/item';
import { MEASURED_FIELDS } from '@/core/items/measuredFields';
import { changingIn } from '@/core/outbox/itemChanges';
import { keyOf, withFieldsOf } from '@/core/outbox/itemEdits';
import type { ChangeRequest } from '@/core/outbox/queuedChange';
import { getUserToken } from '@/core/rest/userTokens';
import { bareId, marshalItem } from '../comparing/marshalled';
import { KEPT_PLACES, KEPT_ROUTES, KEPT_TRACKS, type KeptKind } from '../keptItems';
import type { OwnStore } from '../ownStore';

// Two phones without internet may each take the same new item from a unit, or one makes it and the other takes it. The cloud
// tells items by what their phones call them, and has it twice.

/** What a unit calls an item: the same on all phones. */
const unitNames = ({ sync_id, client_id }: Item) =>
  [sync_id, bareId(client_id)].flatMap((name) => name || []);

const hasPhotos = (item: Item) => 'images' in item && Array.isArray(item.images) && item.images.length > 0;

const byAge = (one: Item, other: Item) =>
  `${one.created_at} ${one._id}` < `${other.created_at} ${other._id}` ? -1 : 1;

const timeOf = (item: Item) => Date.parse(marshalItem(item).lts);

interface Double<Kind> {
  /** The one that stays, as it is to be. */
  kept: Kind;
  isChanged: boolean;
  gone: Kind[];
}

export const findDoubles = <Kind extends Item>(items: readonly Kind[]): Double<Kind>[] => {
  const groups = new Map<string, Kind[]>();
  for (const item of items) {
    const names = unitNames(item);
    const known = names.map((name) => groups.get(name)).find((group) => group !== undefined);
    const group = known ?? [];
    group.push(item);
    for (const name of names) {
      groups.set(name, groups.get(name) ?? group);
    }
  }
  return [...new Set(groups.values())].flatMap((group) => {
    const [first] = [...group.filter(hasPhotos).sort(byAge), ...[...group].sort(byAge)];
    // Photos can't move to another item. What this phone alone has twice is one item in the cloud.
    const gone = group.filter((item) => item._id !== first?._id && !hasPhotos(item));
    if (!first || gone.length === 0) {
      return [];
    }
    const latest = [first, ...gone].reduce((one, other) => (timeOf(other) > timeOf(one) ? other : one));
    const { _id, client_id, sync_id, created_at } = first;
    const { deleted, deleted_at } = latest;
    const own = { _id, client_id, sync_id, created_at, ...photosOf(first) };
    const joined = { ...first, ...latest, deleted, deleted_at, ...own };
    // Of long tracks a record has other fields than of short ones.
    const isLong = first.measured || latest.measured;
    const kept = isLong ? withFieldsOf(joined, latest, MEASURED_FIELDS) : joined;
    return [{ kept, isChanged: latest !== first, gone }];
  });
};

const photosOf = (item: Item) => ('images' in item ? { images: item.images } : {});

const join = <Kind extends Item>(
  store: OwnStore,
  { name, listOf, adopt }: KeptKind<Kind>,
  remove: (ids: string[], left: Kind[], token: string) => ChangeRequest,
) => {
  const changing = changingIn(store.state(), name);
  const settled = listOf(store.state()).filter((item) => isServerId(item._id) && !changing.has(keyOf(item)));
  const doubles = findDoubles(settled);
  if (doubles.length === 0) {
    return;
  }
  const changed = doubles.flatMap(({ kept, isChanged }) => (isChanged ? kept : []));
  if (changed.length > 0) {
    store.change(adopt(changed));
  }
  const newIds = new Map(
    doubles.flatMap(({ kept, gone }) => gone.map(({ _id = '' }): [string, string] => [_id, kept._id ?? ''])),
  );
  store.change(followNewIds(newIds));
  const left = listOf(store.state()).filter(({ _id }) => !_id || !newIds.has(_id));
  // For good: in the bin they would delete the item on the units.
  store.change(remove([...newIds.keys()], left, getUserToken(store.state())));
};

export const joinDoublePlaces = (store: OwnStore) =>
  join<Place>(store, KEPT_PLACES, (ids, left, token) => deletePlacesRequest(ids, left, [], token, true));

export const joinDoubleRoutes = (store: OwnStore) =>
  join<Route>(store, KEPT_ROUTES, (ids, left, token) => deleteRoutesRequest(ids, left, [], token, true));

export const joinDoubleTracks = (store: OwnStore) =>
  join<Track>(store, KEPT_TRACKS, (ids, left, token) => deleteTracksRequest(ids, left, [], token, true));
