import type { UnknownAction } from '@reduxjs/toolkit';
import { isRecord } from '@/platform/isRecord';
import { SIGN_INS } from '../session/sessionStarts';
import type { RootReducer, RootState } from '../store/types';
import { ITEM_REQUESTS, writeList } from './itemRequests';
import type { ItemList } from './listChange';
import { applyItemRequest } from './outboxState';
import { endOfChange, isChangeRequest } from './queuedChange';
import { LISTS, type ListName, withoutChange, withWaitingChanges } from './storedOutbox';

const DOWNLOADS: Record<string, ListName> = {
  'PLACES/GET_PLACES_SUCCESS': 'places',
  'ROUTES/GET_ROUTES_SUCCESS': 'routes',
  'TRACKS/GET_TRACKS_SUCCESS': 'tracks',
  'SHARES/GET_ACCEPTED_SHARES_SUCCESS': 'shares',
};

/** The lists into which an action brings the cloud's items, or those from before a refused change. */
const replacedLists = (before: RootState, after: RootState, action: UnknownAction) => {
  const downloaded = DOWNLOADS[action.type];
  if (downloaded) {
    return [downloaded];
  }
  return endOfChange(action) ? LISTS.filter((name) => before[name] !== after[name]) : [];
};

const listIn = (state: RootState, name: ListName): ItemList => {
  const slice: Partial<Record<ListName, ItemList>> = state[name];
  return slice[name] ?? [];
};

/** What the cloud doesn't know yet stays on the chart. */
const keepWaitingChanges = (state: RootState, name: ListName): RootState => {
  const items = listIn(state, name);
  const kept = withWaitingChanges(name, items, state.offline.outbox);
  return kept === items ? state : writeList(state, name, { [name]: kept });
};

/**
 * Slices go back to their lists from before a refused change. Those lack what came later, and hold what was refused
 * in between: so the change alone is taken out of the lists of now.
 */
const takeBackRefused = (before: RootState, after: RootState, action: UnknownAction): RootState => {
  const end = endOfChange(action);
  const ended = before.offline.outbox.find(({ meta }) => meta.transaction === end?.transaction);
  return ended && !end?.success
    ? LISTS.reduce(
        (state, name) => writeList(state, name, { [name]: withoutChange(name, listIn(before, name), ended) }),
        after,
      )
    : after;
};

/** They bring the user's record without the settings that still wait. */
const USER_RECORDS = [
  ...SIGN_INS,
  'AUTH/GET_USER_SUCCESS',
  'AUTH/PUT_USER_SUCCESS',
  'AUTH/PUT_USER_ROLLBACK',
];

const keepWaitingSettings = (state: RootState): RootState => {
  const { user } = state.auth;
  const waiting = state.offline.outbox.findLast(({ type }) => type === 'AUTH/PUT_USER_REQUEST')?.payload
    ?.user;
  return user && isRecord(waiting) && waiting._id === user._id && isRecord(waiting.user_settings)
    ? { ...state, auth: { ...state.auth, user: { ...user, user_settings: waiting.user_settings } } }
    : state;
};

/** Stands around all reducers: changes to items are answered here, and no slice sees their requests. */
export const enhanceOffline =
  (reducer: RootReducer): RootReducer =>
  (state, action) => {
    if (state && isChangeRequest(action) && action.type in ITEM_REQUESTS) {
      return applyItemRequest(state, action);
    }
    const reduced = reducer(state, action);
    const next = state ? takeBackRefused(state, reduced, action) : reduced;
    if (!state || next.offline.outbox.length === 0) {
      return next;
    }
    return USER_RECORDS.includes(action.type)
      ? keepWaitingSettings(next)
      : replacedLists(state, next, action).reduce(keepWaitingChanges, next);
  };
