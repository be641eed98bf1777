import { itemsIn, withItemsIn } from '../outbox/outboxKinds';
import type { RootReducer, RootState } from '../store/types';
import { ITEMS } from './itemShapes';

// Items also come from whoever is on the boat's network, from people who share theirs, and from partners, and any field may hold
// anything. One item with a record for its name, or without its position, would leave the user without the whole list or chart, on
// every phone. Whatever is stored can be read: nobody who reads it has to look again.

const isKind = (slice: string): slice is keyof typeof ITEMS => slice in ITEMS;

/** An item of that slice without what can't be read of it. The item itself stays: else it would count as deleted. */
export const readable = <Kind>(slice: string, item: Kind): Kind =>
  (isKind(slice) ? ITEMS[slice](item) : undefined) ?? item;

/** The same list where all of them can be read. */
export const readableItems = <Kind>(slice: string, items: readonly Kind[]): readonly Kind[] => {
  const read = items.map((item) => readable(slice, item));
  return read.every((item, place) => item === items[place]) ? items : read;
};

const listIn = (slice: string) => (slice === 'publicPlaces' ? 'places' : slice);

/** The home harbor is a place too, which the user's record has with it. */
const withReadableHarbor = (state: RootState, before?: RootState): RootState => {
  const { user } = state.auth;
  const harbor = user === before?.auth.user ? undefined : user?.home_harbour;
  const home_harbour = readable('publicPlaces', harbor);
  return home_harbour === harbor
    ? state
    : { ...state, auth: { ...state.auth, user: { ...user, home_harbour } } };
};

/** Stands around all reducers, so that nothing else is stored, whatever way it came. */
export const keepReadable =
  (reducer: RootReducer): RootReducer =>
  (state, action) =>
    Object.keys(ITEMS).reduce(
      (next, slice) => {
        const list = listIn(slice);
        const items = itemsIn(next, slice, list);
        return state && itemsIn(state, slice, list) === items
          ? next
          : withItemsIn(next, slice, readableItems(slice, items), list);
      },
      withReadableHarbor(reducer(state, action), state),
    );
