import { itemsIn, withItemsIn } from '../outbox/outboxKinds';
import type { RootReducer } from '../store/types';
import { ITEMS } from './itemShapes';

// Items also come from whoever is on the boat's network, from people who share theirs, and from partners, and any field may hold
// anything. One item with a record for its name, or without its position, would leave the user without the whole list or chart, on
// every phone. Whatever is stored can be read: nobody who reads it has to look again.

const isItemList = (name: string): name is keyof typeof ITEMS => name in ITEMS;

/** An item of that list without what can't be read of it. The item itself stays: else it would count as deleted. */
export const readable = <Kind>(list: string, item: Kind): Kind =>
  (isItemList(list) ? ITEMS[list](item) : undefined) ?? item;

/** The same list where all of them can be read. */
export const readableItems = <Kind>(list: string, items: readonly Kind[]): readonly Kind[] => {
  const read = items.map((item) => readable(list, item));
  return read.every((item, place) => item === items[place]) ? items : read;
};

/** Stands around all reducers, so that no list holds anything else, whatever way it came. */
export const keepReadable =
  (reducer: RootReducer): RootReducer =>
  (state, action) =>
    Object.keys(ITEMS).reduce(
      (next, name) => {
        const items = itemsIn(next, name);
        return state && itemsIn(state, name) === items
          ? next
          : withItemsIn(next, name, readableItems(name, items));
      },
      reducer(state, action),
    );
