import { isRecord } from '@/platform/isRecord';
import { isSame } from '../outbox/merging';
import { itemLists, itemsIn, withItemsIn } from '../outbox/outboxKinds';
import type { RootReducer, RootState } from '../store/types';
import { ITEMS } from './itemShapes';

// Items also come from whoever is on the boat's network, from people who share theirs, and from partners, and any field may hold
// anything. One item with a record for its name, or without its position, would leave the user without the whole list or chart, on
// every phone. Whatever is stored can be read: nobody who reads it has to look again.

const isKind = (slice: string): slice is keyof typeof ITEMS => slice in ITEMS;

/** An item of that slice without what can't be read of it. The item itself stays: else it would count as deleted. */
export const readable = <Kind>(slice: string, item: Kind): Kind =>
  (isKind(slice) ? ITEMS[slice](item) : undefined) ?? item;

/**
 * A save of these takes the place of the cloud's whole record: what this version can't read of it, and another one may, has to go
 * back. Given are the fields that the cloud doesn't take from a save, or makes anew.
 */
const SAVED_WHOLE: Readonly<Record<string, readonly string[]>> = {
  places: ['images'],
  routes: ['geometry'],
  tracks: ['images'],
};

/** The same, with the rest beside it as it came. */
const withUnread = <Kind>(slice: string, item: Kind): Kind => {
  const read = readable(slice, item);
  const others = SAVED_WHOLE[slice];
  if (read === item || !others || !isRecord(item) || !isRecord(read)) {
    return read;
  }
  const left = Object.entries(item).filter(
    ([field, value]) => !others.includes(field) && !isSame(read[field], value),
  );
  return left.length > 0
    ? { ...read, unread: { ...(isRecord(item.unread) && item.unread), ...Object.fromEntries(left) } }
    : read;
};

/** The record that is to be saved: what nobody has changed since it was read goes out as it came. */
export const asItCame = <Kind extends object>(slice: string, item: Kind): Kind => {
  if (!('unread' in item && isRecord(item.unread))) {
    return item;
  }
  const { fromCloud } = itemLists().find(({ name }) => name === slice) ?? {};
  const left = Object.entries(item.unread).filter(([field, value]) => {
    const copy = { [field]: value };
    return isSame(
      Reflect.get(readable(slice, fromCloud?.(copy, null) ?? copy), field),
      Reflect.get(item, field),
    );
  });
  const next: Kind = { ...item, ...Object.fromEntries(left) };
  Reflect.deleteProperty(next, 'unread');
  return next;
};

/** The same list where all of them can be read. */
export const readableItems = <Kind>(slice: string, items: readonly Kind[]): readonly Kind[] => {
  const read = items.map((item) => withUnread(slice, item));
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
