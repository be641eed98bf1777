import { createAction } from '@reduxjs/toolkit';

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

/** The first change in the outbox has to go once more, as it is now. */
export const sendAgain = createAction('OUTBOX/SEND_AGAIN');

/** Dispatched for a change that names no action of its own for its end. */
export const defaultCommit = createAction('OUTBOX/COMMIT');
export const defaultRollback = createAction('OUTBOX/ROLLBACK');

/** Empties the outbox at sign-out. */
export const RESET_STATE = 'OUTBOX/RESET_STATE';
export const resetOutboxState = createAction(RESET_STATE);
export { resetOutboxState as resetOfflineState };
