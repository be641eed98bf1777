import { isRecord } from '@/platform/isRecord';
import { isClientId } from '../ids';

export type ItemList = readonly unknown[];
type Placed = [index: number, item: unknown];

/** What turned one list of items into the next: small when few of them changed. */
export interface ListChange {
  removed: Placed[];
  added: Placed[];
}

const isPlaced = (value: unknown) => Array.isArray(value) && Number.isInteger(value[0]) && isRecord(value[1]);
export const isListChange = (value: unknown): value is ListChange =>
  isRecord(value) &&
  [value.removed, value.added].every((placed) => Array.isArray(placed) && placed.every(isPlaced));

const missingIn = (list: ItemList, other: ItemList): Placed[] => {
  const known = new Set(other);
  return list.flatMap((item, index): Placed[] => (known.has(item) ? [] : [[index, item]]));
};

/** Compares by identity: an unchanged item is the same object in both lists. */
export const changeBetween = (before: ItemList, after: ItemList): ListChange => ({
  removed: missingIn(before, after),
  added: missingIn(after, before),
});

/** An id that an item lacks is no id: it must not match the items that lack it too. */
export const keyOf = (item: unknown) => (isRecord(item) ? item.client_id || item._id || item : item);

const idOf = (item: unknown) => (isRecord(item) && typeof item._id === 'string' ? item._id : '');

/** What has reached the cloud since the item was changed keeps the id that it got there. */
const withIdOf = <Item>(known: unknown, item: Item): Item => {
  const _id = idOf(known);
  return isRecord(item) && isClientId(idOf(item)) && _id && !isClientId(_id) ? { ...item, _id } : item;
};

const replace = (list: ItemList, out: Placed[], back: Placed[]): unknown[] => {
  const changed = new Set([...out, ...back].map(([, item]) => keyOf(item)));
  const known = new Map(list.filter((item) => changed.has(keyOf(item))).map((item) => [keyOf(item), item]));
  const next = list.filter((item) => !changed.has(keyOf(item)));
  for (const [index, item] of back) {
    next.splice(index, 0, withIdOf(known.get(keyOf(item)), item));
  }
  return next;
};

export const redo = (list: ItemList, { removed, added }: ListChange) => replace(list, removed, added);
export const undo = (list: ItemList, { removed, added }: ListChange) => replace(list, added, removed);

/** A list, but with the items under these keys as another list has them: changed, added at the end, or gone. */
export const withItemsOf = <Item>(
  list: readonly Item[],
  other: readonly Item[],
  keys: ReadonlySet<unknown>,
  keyIn: (item: Item) => unknown = keyOf,
): Item[] => {
  const added = new Map(other.filter((item) => keys.has(keyIn(item))).map((item) => [keyIn(item), item]));
  const next = list.flatMap((item) => {
    const key = keyIn(item);
    const own = added.get(key);
    added.delete(key);
    return keys.has(key) ? (own === undefined ? [] : [withIdOf(item, own)]) : [item];
  });
  return [...next, ...added.values()];
};
