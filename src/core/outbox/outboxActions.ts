import { createAction } from '@reduxjs/toolkit';
import type { OfflineEffect } from './queuedChange';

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

export const setOutboxNetwork = createAction<OutboxNetwork, 'OUTBOX/SET_NETWORK'>('OUTBOX/SET_NETWORK');
export const sendingStarted = createAction('OUTBOX/SENDING_STARTED');
/** Brings how many retries count for the first entry from now on. */
export const scheduleRetry = createAction<number, 'OUTBOX/SCHEDULE_RETRY'>('OUTBOX/SCHEDULE_RETRY');
export const retryDue = createAction('OUTBOX/RETRY_DUE');

/** A new item is in the cloud: what waits for it goes on under the server's id. */
export interface StoredItem {
  /** The `_id` that it had on the phone, where its request named one. */
  localId?: string;
  clientId: string;
  serverId: string;
}
export const itemsStored = createAction<StoredItem[], 'OUTBOX/ITEMS_STORED'>('OUTBOX/ITEMS_STORED');

/** The request of a change is another one from now on. */
export const requestChanged = createAction<
  { transaction: number; effect: OfflineEffect },
  'OUTBOX/REQUEST_CHANGED'
>('OUTBOX/REQUEST_CHANGED');

/** Nobody needs the change with this number any more. */
export const changeDropped = createAction<number, 'OUTBOX/CHANGE_DROPPED'>('OUTBOX/CHANGE_DROPPED');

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
