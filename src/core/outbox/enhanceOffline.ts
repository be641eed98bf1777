import { isRecord } from '@/platform/isRecord';
import { SIGN_INS } from '../session/sessionStarts';
import type { RootReducer, RootState } from '../store/types';
import { ITEM_REQUESTS } from './itemRequests';
import { applyItemRequest } from './outboxState';
import { isChangeRequest } from './queuedChange';
import { keepWaitingItems } from './waitingItems';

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
    const next = reducer(state, action);
    if (!state) {
      return next;
    }
    return USER_RECORDS.includes(action.type)
      ? keepWaitingSettings(next)
      : keepWaitingItems(state, next, action);
  };
