import { isRecord } from '@/platform/isRecord';
import { itemsIn, withItemsIn } from '../outbox/outboxKinds';
import type { RootReducer } from '../store/types';

// Items also come from whoever is on the boat's network, from people who share theirs, and from partners, and any field may hold
// anything. One item with a record for its name would leave the user without the whole list, on every phone.

/** What lists, searches and the chart read as texts, and the most characters of each: far more than anybody writes. */
const TEXTS: [field: string, longest: number][] = [
  ['title', 2000],
  ['name', 2000],
  ['from', 2000],
  ['to', 2000],
  ['description', 100_000],
  ['category_id', 200],
  ['created_at', 200],
  ['updated_at', 200],
  ['deleted_at', 200],
];
/** Where items stand in others: one, or a list of them. */
const WITHIN = ['place', 'route', 'track', 'public_place', 'places', 'route_places'];

const readableText = (value: unknown, longest: number) => {
  if (typeof value === 'string') {
    return value.length > longest ? value.slice(0, longest) : value;
  }
  return value === null ? null : undefined;
};

const readableWithin = (value: unknown): unknown => {
  if (Array.isArray(value)) {
    return readableItems(value);
  }
  return isRecord(value) ? readable(value) : value;
};

/** Those that have been looked at: each change makes a list anew, of the same thousands. */
const known = new WeakSet<object>();

/** The item without what can't be read where a text belongs. */
export const readable = <Kind extends object>(item: Kind): Kind => {
  if (known.has(item) || !isRecord(item)) {
    return item;
  }
  const fields = [
    ...TEXTS.map(([field, longest]) => [field, readableText(item[field], longest)] as const),
    ...WITHIN.map((field) => [field, readableWithin(item[field])] as const),
  ].filter(([field, value]) => value !== item[field]);
  const read = fields.length > 0 ? { ...item, ...Object.fromEntries(fields) } : item;
  known.add(read);
  return read;
};

/** The same list where all of them can be read. */
const readableItems = <Kind>(items: readonly Kind[]): readonly Kind[] => {
  const read = items.map((item) => (typeof item === 'object' && item !== null ? readable(item) : item));
  return read.every((item, place) => item === items[place]) ? items : read;
};

const LISTS = ['places', 'routes', 'tracks', 'shares', 'bookmarks'];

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
