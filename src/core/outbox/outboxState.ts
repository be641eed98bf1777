import { createReducer } from '@reduxjs/toolkit';
import { isRecord } from '@/platform/isRecord';
import { restored } from '../persistence/restoreAction';
import { logoutSuccess } from '../session/authActions';
import type { RootState } from '../store/types';
import { adoptServerIds } from './adoptServerIds';
import { ITEM_REQUESTS } from './itemRequests';
import {
  itemsStored,
  type NetInfo,
  resetOutboxState,
  retryDue,
  scheduleRetry,
  sendAgain,
  sendingStarted,
  setOutboxNetwork,
} from './outboxActions';
import { type ChangeRequest, endOfChange, isChangeRequest, type QueuedChange } from './queuedChange';

export interface OfflineState {
  /** A request of the outbox is being sent. */
  busy: boolean;
  lastTransaction: number;
  online: boolean;
  /** First to be sent first. */
  outbox: QueuedChange[];
  /** Retries already made for the first entry. */
  retryCount: number;
  retryScheduled: boolean;
  netInfo: NetInfo;
}

const initialState: OfflineState = {
  busy: false,
  lastTransaction: 0,
  online: false,
  outbox: [],
  retryCount: 0,
  retryScheduled: false,
  netInfo: { reach: 'NONE' },
};

/** Puts a change at the end of the queue, under the next number. */
export const queue = (state: OfflineState, action: ChangeRequest, kept = state.outbox): OfflineState => {
  const lastTransaction = state.lastTransaction + 1;
  const queued: QueuedChange = { ...action, meta: { ...action.meta, transaction: lastTransaction } };
  return { ...state, lastTransaction, outbox: [...kept, queued] };
};

const sent = <Change extends ChangeRequest>(change: Change): Change =>
  change.meta.wasSent ? change : { ...change, meta: { ...change.meta, wasSent: true } };

const emptied = (state: OfflineState): OfflineState => ({
  ...initialState,
  online: state.online,
  netInfo: state.netInfo,
});

export const offlineReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setOutboxNetwork, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(sendingStarted, (state) => ({
      ...state,
      busy: true,
      outbox: state.outbox.map((entry, index) => (index === 0 ? sent(entry) : entry)),
    }))
    .addCase(scheduleRetry, (state, { payload }) => ({
      ...state,
      busy: false,
      retryScheduled: true,
      retryCount: payload,
    }))
    .addCase(sendAgain, (state) => ({ ...state, busy: false, retryCount: 0 }))
    .addCase(retryDue, (state) => ({ ...state, retryScheduled: false }))
    .addCase(itemsStored, (state, { payload }) => ({
      ...state,
      outbox: adoptServerIds(state.outbox, payload),
    }))
    // What the user who leaves has queued is neither sent nor taken back: the lists are gone already.
    .addCase(logoutSuccess, emptied)
    .addCase(resetOutboxState, emptied)
    .addCase(restored, (state, { payload: { offline } }) =>
      isRecord(offline) && Array.isArray(offline.outbox)
        ? // What was queued before the restore goes on under numbers that no stored change has.
          state.outbox.reduce((later, change) => queue(later, change), {
            ...state,
            outbox: offline.outbox,
            lastTransaction: Number(offline.lastTransaction),
          })
        : state,
    )
    .addMatcher(isChangeRequest, (state, action) => queue(state, action))
    .addMatcher(
      (action) => endOfChange(action) !== undefined,
      (state, action) => {
        const transaction = endOfChange(action)?.transaction;
        const ended = state.outbox.find(({ meta }) => meta.transaction === transaction);
        const outbox = state.outbox.filter((entry) => entry !== ended);
        return ended && !ended.meta.wasSent
          ? // It was dropped from its place in the queue, while another may be under way.
            { ...state, outbox }
          : { ...state, outbox, busy: false, retryCount: 0 };
      },
    );
});

const itemId = (change: ChangeRequest) => change.payload?._id;

/** Answers a change to an item: queues it, and shows it at once. */
export const applyItemRequest = (state: RootState, action: ChangeRequest): RootState => {
  const rule = ITEM_REQUESTS[action.type];
  if (!rule) {
    return state;
  }
  const id = itemId(action);
  const { outbox } = state.offline;
  const isReplaced = (entry: QueuedChange) => rule.replaces && id !== undefined && itemId(entry) === id;
  const kept = outbox.filter((entry) => !isReplaced(entry));
  const change = outbox.some((entry) => isReplaced(entry) && entry.meta.wasSent) ? sent(action) : action;
  const offline =
    kept[0] === outbox[0]
      ? state.offline
      : // The failures were those of the change that has gone.
        { ...state.offline, retryCount: 0, retryScheduled: false };
  return rule.write({ ...state, offline: queue(offline, change, kept) }, action.payload ?? {});
};
