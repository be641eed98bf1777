import isEqual from 'fast-deep-equal';
import { isClientId } from '@/core/ids';
import type { Item } from '@/core/items/item';
import { timeOfChange } from '@/core/items/timeOfChange';
import { withFieldsOf } from '@/core/outbox/itemEdits';

// Lists may hold thousands of items: each function walks one a few times at most, and keeps every record that
// doesn't change.

/** An id that the cloud gave, and by which it can be asked. */
export const isServerId = (id?: string | null): id is string => Boolean(id) && !isClientId(id);

const ids = (items: readonly Item[], field: '_id' | 'client_id') =>
  // An id that an item lacks is no id: it must not match the items that lack it too.
  new Set(items.map((item) => item[field]).filter(Boolean));

/** Puts the given items at the end, in the place of older copies: by the client id, or by the id of those without one. */
export const withCopies = <Kind extends Item>(list: readonly Kind[], copies: readonly Kind[]): Kind[] => {
  const clientIds = ids(copies, 'client_id');
  const otherIds = ids(
    copies.filter((copy) => !copy.client_id),
    '_id',
  );
  return [...list.filter((item) => !clientIds.has(item.client_id) && !otherIds.has(item._id)), ...copies];
};

/** The same, but whatever shares either of its ids with one of them gives way. */
export const withUpserted = <Kind extends Item>(list: readonly Kind[], items: readonly Kind[]): Kind[] => {
  const clientIds = ids(items, 'client_id');
  const serverIds = ids(items, '_id');
  return [...list.filter((item) => !clientIds.has(item.client_id) && !serverIds.has(item._id)), ...items];
};

/** Puts a saved item first, in the place of whatever shares an id with it. */
export const withSaved = <Kind extends Item>(list: readonly Kind[], saved: Kind): Kind[] => [
  saved,
  ...list.filter(
    (item) => item._id !== saved._id && (!saved.client_id || item.client_id !== saved.client_id),
  ),
];

/** An imported item has no id until the cloud has given one. */
export const isSameItem = (item: Item, other: Item) =>
  item._id ? item._id === other._id : Boolean(item.client_id) && item.client_id === other.client_id;

/** The record that a list has of an item now. The item may be from before the cloud gave it another id. */
export const findStored = <Kind extends Item>(
  list: readonly Kind[],
  { _id: id, client_id: clientId }: Item,
) => list.find(({ _id, client_id }) => (id && _id === id) || (clientId && client_id === clientId));

/** What a form has left as it found it stays as the list has it now: another device may have changed it meanwhile. */
export const withNews = <Kind extends Item>(saved: Kind, opened: object, stored: Kind): Kind => {
  // Whoever saves an item takes it out of the bin.
  const { deleted: _deleted, deleted_at: _deletedAt, ...news } = stored;
  const leftAlone = Object.keys(news).filter((field) =>
    isEqual(Reflect.get(saved, field), Reflect.get(opened, field)),
  );
  return withFieldsOf(saved, news, leftAlone);
};

/** When a user changes an item, into the bin and out of it too. Nothing for a new one. */
export const timeOfItemChange = (stored?: Item): string =>
  timeOfChange(stored?.updated_at, stored?.deleted_at);

/**
 * The cloud dates a deletion by its arrival. For an item that has its time from a clock that is ahead that would be too
 * early: it goes to the bin as a change.
 */
export const isDatedAhead = ({ updated_at = '' }: Item) => Date.parse(updated_at) > Date.now();

/** A screen may hold an item from before the cloud had answered: its id of today is in the list. */
export const currentId = (item: Item, list: readonly Item[]): string | undefined =>
  item.client_id && !isServerId(item._id)
    ? (list.find(({ client_id }) => client_id === item.client_id)?._id ?? item._id)
    : item._id;

export const movedToBin = <Kind extends Item>(list: readonly Kind[], binned: Item, time: string): Kind[] =>
  list.map((item) =>
    isSameItem(binned, item) ? { ...item, deleted: true, deleted_at: time, updated_at: time } : item,
  );
