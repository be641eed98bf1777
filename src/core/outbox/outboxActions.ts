import { createAction } from '@reduxjs/toolkit';
import type { Item } from '../items/item';
import type { ChangeRequest, OfflineEffect } from './queuedChange';

/** The connection as the outbox sees it. */
export interface OutboxNetwork {
  online: boolean;
  netInfo: NetInfo;
}
export interface NetInfo {
  /** Absent until the first report. */
  isConnectionExpensive?: boolean;
  /** Kind of connection; "NONE" before the first report. */
  reach: string;
}
/** What it is while a lost request lets us test whether the internet is there. */
export const DOUBTED = 'unknown';

export const setOutboxNetwork = createAction<OutboxNetwork, 'OUTBOX/SET_NETWORK'>('OUTBOX/SET_NETWORK');
/** The change with this number is the first from now on: it is being sent. */
export const sendingStarted = createAction<number, 'OUTBOX/SENDING_STARTED'>('OUTBOX/SENDING_STARTED');
/** Its request leaves, as it is now. */
export const changeLeaves = createAction<number, 'OUTBOX/CHANGE_LEAVES'>('OUTBOX/CHANGE_LEAVES');
/** Brings how many retries count for the first entry from now on. */
export const scheduleRetry = createAction<number, 'OUTBOX/SCHEDULE_RETRY'>('OUTBOX/SCHEDULE_RETRY');
export const retryDue = createAction('OUTBOX/RETRY_DUE');

/** The first change has failed so often that it lets others pass while it waits for its next try. */
export const stepAside = createAction<number, 'OUTBOX/STEP_ASIDE'>('OUTBOX/STEP_ASIDE');
/** The change with this number has waited long enough. */
export const asideDue = createAction<number, 'OUTBOX/ASIDE_DUE'>('OUTBOX/ASIDE_DUE');

/** The large change with this number is being sent, beside the others. */
export const largeStarted = createAction<number, 'OUTBOX/LARGE_STARTED'>('OUTBOX/LARGE_STARTED');
/** It has failed. All large ones wait, and it may let the others go first. */
export const largeFailed = createAction<{ letsPass: boolean }, 'OUTBOX/LARGE_FAILED'>('OUTBOX/LARGE_FAILED');
export const largeDue = createAction('OUTBOX/LARGE_DUE');

/** A new item is in the cloud, or one that was gone: what waits for it goes on under the server's id. */
export interface StoredItem {
  /** The `_id` that it had so far, if any. */
  oldId?: string;
  clientId: string;
  serverId: string;
}
export const itemsStored = createAction<StoredItem[], 'OUTBOX/ITEMS_STORED'>('OUTBOX/ITEMS_STORED');

/** The cloud has told of some items what it has: they go by the name of their list. */
export const itemsFound = createAction<{ name: string; copies: Item[] }, 'OUTBOX/ITEMS_FOUND'>(
  'OUTBOX/ITEMS_FOUND',
);

/** The request of a change is another one from now on. */
export const requestChanged = createAction<
  { transaction: number; effect: OfflineEffect },
  'OUTBOX/REQUEST_CHANGED'
>('OUTBOX/REQUEST_CHANGED');

/** Whoever makes the request of a change keeps something in its `meta`, for the next try. */
export const changeNoted = createAction<
  { transaction: number; notes: Record<string, unknown> },
  'OUTBOX/CHANGE_NOTED'
>('OUTBOX/CHANGE_NOTED');

/** Nobody needs the change with this number any more. */
export const changeDropped = createAction<number, 'OUTBOX/CHANGE_DROPPED'>('OUTBOX/CHANGE_DROPPED');

/** What the cloud has refused as a whole takes its place in the queue again in parts. */
export const changeSplit = createAction<
  { transaction: number; parts: ChangeRequest[] },
  'OUTBOX/CHANGE_SPLIT'
>('OUTBOX/CHANGE_SPLIT');

/** The user has done away with all that is in the lists of these names: what waits must not bring it back. */
export const listsPurged = createAction<readonly string[], 'OUTBOX/LISTS_PURGED'>('OUTBOX/LISTS_PURGED');

/** The first change in the outbox has to go once more, as it is now. */
export const sendAgain = createAction('OUTBOX/SEND_AGAIN');

/** The first change in the outbox failed, and a newer one to the same item takes over what it was to bring. */
export const giveWay = createAction('OUTBOX/GIVE_WAY');

/** Dispatched for a change that names no action of its own for its end. */
export const defaultCommit = createAction('OUTBOX/COMMIT');
export const defaultRollback = createAction('OUTBOX/ROLLBACK');

/** Empties the outbox at sign-out. */
export const RESET_STATE = 'OUTBOX/RESET_STATE';
export const resetOutboxState = createAction(RESET_STATE);
export { resetOutboxState as resetOfflineState };
