import type { Item } from '@/core/items/item';
import { isServerId } from './itemIds';

// Lists may hold thousands of items: each function walks one a few times at most, and keeps every record that
// doesn't change.

const ids = (items: readonly Item[], field: '_id' | 'client_id') =>
  // An id that an item lacks is no id: it must not match the items that lack it too.
  new Set(items.map((item) => item[field]).filter(Boolean));

/** Tells which items the given ones are newer copies of: by the client id, or by the id of those without one. */
const replacedBy = (copies: readonly Item[]) => {
  const clientIds = ids(copies, 'client_id');
  const otherIds = ids(
    copies.filter((copy) => !copy.client_id),
    '_id',
  );
  return (item: Item) => clientIds.has(item.client_id) || otherIds.has(item._id);
};

/** Puts the given items at the end, in the place of their older copies. */
export const withCopies = <Kind extends Item>(list: readonly Kind[], copies: readonly Kind[]): Kind[] => {
  const isReplaced = replacedBy(copies);
  return [...list.filter((item) => !isReplaced(item)), ...copies];
};

/** The same, but whatever shares either of its ids with one of them gives way. */
export const withUpserted = <Kind extends Item>(list: readonly Kind[], items: readonly Kind[]): Kind[] => {
  const clientIds = ids(items, 'client_id');
  const serverIds = ids(items, '_id');
  return [...list.filter((item) => !clientIds.has(item.client_id) && !serverIds.has(item._id)), ...items];
};

/**
 * Puts the cloud's copies of saved items in the place of ours. What has been changed again since its request
 * went out stays as the user sees it, and only learns the cloud's id: its own request follows.
 */
export const withStored = <Kind extends Item>(
  list: readonly Kind[],
  copies: readonly Kind[],
  merge: (copy: Kind, ours: Kind) => Kind = (copy) => copy,
): Kind[] => {
  const ours = new Map(
    list.filter(replacedBy(copies)).flatMap((item) => [
      [item._id, item],
      [item.client_id, item],
    ]),
  );
  const merged = copies.map((copy) => {
    const known = ours.get(copy.client_id || copy._id);
    const isOutdated = (known?.updated_at ?? '') > (copy.updated_at ?? '');
    return known ? merge(isOutdated ? { ...copy, ...known, _id: copy._id } : copy, known) : copy;
  });
  return withCopies(list, merged);
};

/** The items in the cloud's answer to a save. An empty answer is no item. */
export const answeredItems = <Kind extends Item>(answer: Kind | Kind[], item_type: string): Kind[] => {
  const items = Array.isArray(answer) ? answer : [answer];
  return items.filter(({ _id }) => _id).map((item) => ({ ...item, item_type }));
};

/** The list from before a refused change. What has reached the cloud since then keeps the id that it got there. */
export const takenBack = <Kind extends Item>(earlier: readonly Kind[], current: readonly Kind[]): Kind[] => {
  const serverIds = new Map(
    current.flatMap(({ _id, client_id }) => (client_id && isServerId(_id) ? [[client_id, _id]] : [])),
  );
  return earlier.map((item) => {
    const _id = item.client_id && !isServerId(item._id) ? serverIds.get(item.client_id) : undefined;
    return _id ? { ...item, _id } : item;
  });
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

export const movedToBin = <Kind extends Item>(list: readonly Kind[], binned: Item, time: string): Kind[] =>
  list.map((item) =>
    isSameItem(binned, item) ? { ...item, deleted: true, deleted_at: time, updated_at: time } : item,
  );
