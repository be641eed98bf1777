import type { SortedItem } from '@/measures/readable';
import type { SortingSetting } from './sortingTypes';

type Marker<Kind> = (item: Kind, index: number, items: readonly Kind[]) => Kind;

/** Sorts items, turns them round if that is wanted, and marks the first of each group in the final order. */
export const sortArray =
  <Kind extends SortedItem>(order: (items: readonly Kind[]) => Kind[], mark: Marker<Kind>) =>
  (items: readonly Kind[], { isReverse }: SortingSetting): Kind[] => {
    const sorted = order(items);
    return (isReverse ? sorted.reverse() : sorted).map(mark);
  };

/** Tells whether an item begins a group: neighbours with the same key are in one. */
export const isGroupTop = <Kind>(
  keyOf: (item: Kind) => unknown,
  [item, index, items]: Parameters<Marker<Kind>>,
) => {
  const previous = items[index - 1];
  return previous === undefined || keyOf(previous) !== keyOf(item);
};

/** Gives the first item of each group what the group's title is made of. The others stay the same records. */
export const markGroups =
  <Kind extends SortedItem, Key>(
    keyOf: (item: Kind) => Key,
    dataOf: (key: Key) => SortedItem,
  ): Marker<Kind> =>
  (...at) => {
    const [item] = at;
    return isGroupTop(keyOf, at) ? { ...item, groupTopItem: true, ...dataOf(keyOf(item)) } : item;
  };
