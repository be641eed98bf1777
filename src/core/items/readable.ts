import { isRecord } from '@/platform/isRecord';
import { itemsIn, withItemsIn } from '../outbox/outboxKinds';
import type { RootReducer } from '../store/types';

// Items also come from whoever is on the boat's network, from people who share theirs, and from partners, and any field may hold
// anything. One item with a record for its name would leave the user without the whole list, on every phone.

/** What lists, searches and the chart read as texts, and the most characters of each: far more than anybody writes. */
const TEXTS = Object.entries({
  title: 2000,
  name: 2000,
  from: 2000,
  to: 2000,
  description: 100_000,
  category_id: 200,
  created_at: 200,
  updated_at: 200,
  deleted_at: 200,
});
/** Where items stand in others: one, or a list of them. */
const WITHIN = ['place', 'route', 'track', 'public_place', 'places', 'route_places'];
/** A saved share holds a route, and that its points. Nobody else has a say in how deep we look. */
const LEVELS = 2;

const readableWithin = (value: unknown, levels: number): unknown => {
  if (Array.isArray(value)) {
    return readableItems(value, levels);
  }
  return isRecord(value) ? readable(value, levels) : value;
};

/** Those that have been looked at: each change makes a list anew, of the same thousands. */
const known = new WeakSet<object>();

/** The item without what can't be read where a text belongs. */
export const readable = <Kind extends object>(item: Kind, levels = LEVELS): Kind => {
  if (known.has(item) || !isRecord(item)) {
    return item;
  }
  let read = item;
  // Plain loops: a start and a download bring all of them at once.
  for (const [field, longest] of TEXTS) {
    const value = item[field];
    const isFine =
      value === undefined || value === null || (typeof value === 'string' && value.length <= longest);
    if (!isFine) read = { ...read, [field]: typeof value === 'string' ? value.slice(0, longest) : undefined };
  }
  for (const field of levels > 0 ? WITHIN : []) {
    const value = item[field];
    const within = value === undefined ? value : readableWithin(value, levels - 1);
    if (within !== value) read = { ...read, [field]: within };
  }
  known.add(read);
  return read;
};

/** The same list where all of them can be read. */
const readableItems = <Kind>(items: readonly Kind[], levels = LEVELS): readonly Kind[] => {
  const read = items.map((item) =>
    typeof item === 'object' && item !== null ? readable(item, levels) : item,
  );
  return read.every((item, place) => item === items[place]) ? items : read;
};

const LISTS = ['places', 'routes', 'tracks', 'shares', 'bookmarks', 'navilyPublicPlaces'];

/** Stands around all reducers, so that no list holds anything else, whatever way it came. */
export const keepReadable =
  (reducer: RootReducer): RootReducer =>
  (state, action) =>
    LISTS.reduce(
      (next, name) => {
        const items = itemsIn(next, name);
        return state && itemsIn(state, name) === items ? next : withItemsIn(next, name, readableItems(items));
      },
      reducer(state, action),
    );
