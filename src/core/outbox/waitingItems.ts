import type { UnknownAction } from '@reduxjs/toolkit';
import type { RootState } from '../store/types';
import { writeList } from './itemRequests';
import { type ItemList, keyOf, withItemsOf } from './listChange';
import { endOfChange } from './queuedChange';
import { LISTS, type ListName, listOf, waitingKeys, withoutChange } from './storedOutbox';

const DOWNLOADS: Record<string, ListName> = {
  'PLACES/GET_PLACES_SUCCESS': 'places',
  'ROUTES/GET_ROUTES_SUCCESS': 'routes',
  'TRACKS/GET_TRACKS_SUCCESS': 'tracks',
  'SHARES/GET_ACCEPTED_SHARES_SUCCESS': 'shares',
};

const listIn = (state: RootState, name: ListName): ItemList => listOf(state[name], name) ?? [];

/** Writes a list, but leaves items as they were on the screen: by default all that the cloud doesn't know yet. */
const writeAround = (
  before: RootState,
  after: RootState,
  name: ListName,
  items: ItemList,
  kept = waitingKeys(name, after.offline.outbox),
): RootState => writeList(after, name, { [name]: withItemsOf(items, listIn(before, name), kept) });

/** The cloud's copy of a saved item is older than what was done to that item since. */
const takeSaved = (before: RootState, after: RootState, name: ListName, answer: unknown): RootState => {
  const saved = [answer].flat().map(keyOf);
  const waiting = waitingKeys(name, after.offline.outbox);
  const kept = new Set(saved.filter((key) => waiting.has(key)));
  return kept.size > 0 ? writeAround(before, after, name, listIn(after, name), kept) : after;
};

/**
 * Slices go back to their lists from before a refused change. Those lack what came later, and hold what was refused
 * in between: so the change alone is taken out of the lists of now.
 */
const takeBack = (before: RootState, after: RootState, name: ListName, transaction: number): RootState => {
  const refused = before.offline.outbox.find(({ meta }) => meta.transaction === transaction);
  // Where a newer change has taken its place, that one shows.
  const left = refused ? withoutChange(name, listIn(before, name), refused) : listIn(before, name);
  return left ? writeAround(before, after, name, left) : after;
};

/** The lists after an action. What the cloud doesn't know yet stays on the screen as it was. */
export const keepWaitingItems = (before: RootState, after: RootState, action: UnknownAction): RootState => {
  const downloaded = DOWNLOADS[action.type];
  if (downloaded) {
    return writeAround(before, after, downloaded, listIn(after, downloaded));
  }
  const end = endOfChange(action);
  if (!end) {
    return after;
  }
  const take = (state: RootState, name: ListName) =>
    end.success
      ? takeSaved(before, state, name, action.payload)
      : takeBack(before, state, name, end.transaction);
  return LISTS.reduce(take, after);
};
