import type { UnknownAction } from '@reduxjs/toolkit';
import { isRecord } from '@/platform/isRecord';
import { SIGN_INS } from '../session/sessionStarts';
import type { RootReducer, RootState } from '../store/types';
import { ITEM_REQUESTS, writeList } from './itemRequests';
import { applyItemRequest } from './outboxState';
import { isChangeRequest } from './queuedChange';
import { LISTS, type ListName, withWaitingChanges } from './storedOutbox';

const DOWNLOADS: Record<string, ListName> = {
  'PLACES/GET_PLACES_SUCCESS': 'places',
  'ROUTES/GET_ROUTES_SUCCESS': 'routes',
  'TRACKS/GET_TRACKS_SUCCESS': 'tracks',
  'SHARES/GET_ACCEPTED_SHARES_SUCCESS': 'shares',
};

/** The lists into which an action brings the cloud's items, or those from before a refused change. */
const replacedLists = (before: RootState, after: RootState, { type, meta }: UnknownAction) => {
  const downloaded = DOWNLOADS[type];
  if (downloaded) {
    return [downloaded];
  }
  return isRecord(meta) && meta.completed === true
    ? LISTS.filter((name) => before[name] !== after[name])
    : [];
};

/** What the cloud doesn't know yet stays on the chart. */
const keepWaitingChanges = (state: RootState, name: ListName): RootState => {
  const slice: Partial<Record<ListName, readonly unknown[]>> = state[name];
  const current = slice[name] ?? [];
  const list = withWaitingChanges(name, current, state.offline.outbox);
  return list === current ? state : writeList(state, name, { [name]: list });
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
  return user && isRecord(waiting) && isRecord(waiting.user_settings)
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
    const next = reducer(state, action);
    if (!state || next.offline.outbox.length === 0) {
      return next;
    }
    return USER_RECORDS.includes(action.type)
      ? keepWaitingSettings(next)
      : replacedLists(state, next, action).reduce(keepWaitingChanges, next);
  };
