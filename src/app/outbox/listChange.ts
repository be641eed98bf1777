/*
 * Records the difference between two lists as the items that left and those that came, each with
 * its index, and applies it forwards or backwards to a list that may have changed since.
 * Differences are found by object identity, but applied by `client_id` or `_id`.
 */
import { isRecord } from '@/platform/isRecord';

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

const keyOf = (item: unknown) => (isRecord(item) ? (item.client_id ?? item._id ?? item) : item);

const replace = (list: ItemList, out: Placed[], back: Placed[]): unknown[] => {
  // Items about to be put back are taken out too, so a copy already in the list isn't doubled.
  const gone = new Set([...out, ...back].map(([, item]) => keyOf(item)));
  const next = list.filter((item) => !gone.has(keyOf(item)));
  // Indexes from `changeBetween` rise, so no insertion shifts an earlier one; an index past the
  // end appends.
  for (const [index, item] of back) {
    next.splice(index, 0, item);
  }
  return next;
};

export const redo = (list: ItemList, { removed, added }: ListChange) => replace(list, removed, added);
export const undo = (list: ItemList, { removed, added }: ListChange) => replace(list, added, removed);
