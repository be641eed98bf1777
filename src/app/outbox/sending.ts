import type { UnknownAction } from '@reduxjs/toolkit';
import { CorruptedJSONError, httpStatusOf } from '../rest';
import type { AppDispatch, RootState } from '../store/types';
import { isAnsweredWithOlderItem } from './adoptServerIds';
import { discardRequest } from './discard';
import { answeredItems, networkRequest } from './effect';
import {
  defaultCommit,
  defaultRollback,
  itemsStored,
  retryDue,
  scheduleRetry,
  sendAgain,
  sendingStarted,
} from './outboxActions';
import type { QueuedChange } from './queuedChange';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
/** Long ones at the end: a phone on a boat's own network may be without the internet for hours. */
const RETRY_DELAYS = [5 * SECOND, 15 * SECOND, MINUTE, 5 * MINUTE, 15 * MINUTE, 60 * MINUTE];

interface Ground {
  dispatch: AppDispatch;
  getState: () => RootState;
  /** Nothing answered: the connection is to be tested before the next request. */
  onNoAnswer: () => void;
}

export interface Sender {
  /** Sends the first change that waits, unless something stands in its way. */
  look(): void;
  stop(): void;
}

const serverAnswered = (error: unknown) =>
  httpStatusOf(error) !== undefined || error instanceof CorruptedJSONError;

const gaveUp = (error: unknown, change: QueuedChange, retryCount: number) => {
  try {
    return discardRequest(error, change, retryCount);
  } catch {
    return true;
  }
};

export const createSender = ({ dispatch, getState, onNoAnswer }: Ground): Sender => {
  let current: object | undefined;
  let retry: ReturnType<typeof setTimeout> | undefined;

  /** Signing out empties the outbox under a request; what comes of that one concerns nobody any more. */
  const isAwaited = (own: object) => current === own && getState().offline.busy;

  const complete = (change: QueuedChange, end: UnknownAction, payload: unknown, success: boolean) => {
    const { transaction } = change.meta;
    dispatch({ ...end, payload, meta: { ...(end.meta ?? {}), success, completed: true, transaction } });
  };

  const send = async (change: QueuedChange, own: object) => {
    const { effect, commit = defaultCommit(), rollback = defaultRollback() } = change.meta.offline;
    let answer: unknown;
    try {
      answer = await networkRequest(effect.url, effect.opts, effect.params);
    } catch (error) {
      if (!isAwaited(own)) {
        return;
      }
      const { retryCount } = getState().offline;
      const delay = RETRY_DELAYS[retryCount];
      if (gaveUp(error, change, retryCount) || delay === undefined) {
        complete(change, rollback, error, false);
        return;
      }
      dispatch(scheduleRetry());
      retry = setTimeout(() => dispatch(retryDue()), delay);
      if (!serverAnswered(error)) {
        onNoAnswer();
      }
      return;
    }
    if (!isAwaited(own)) {
      return;
    }
    const stored = answeredItems(answer);
    if (stored.length > 0) {
      const id = change.payload?._id;
      const localId = stored.length === 1 && typeof id === 'string' ? id : undefined;
      dispatch(
        itemsStored(stored.map(({ _id, client_id }) => ({ localId, clientId: client_id, serverId: _id }))),
      );
    }
    const isStillQueued = getState().offline.outbox.some(
      ({ meta }) => meta.transaction === change.meta.transaction,
    );
    if (isStillQueued && isAnsweredWithOlderItem(effect, answer)) {
      dispatch(sendAgain());
      return;
    }
    complete(change, commit, answer, true);
  };

  return {
    look() {
      const { outbox, online, busy, retryScheduled } = getState().offline;
      const [first] = outbox;
      if (first && online && !busy && !retryScheduled) {
        clearTimeout(retry);
        const own = {};
        current = own;
        dispatch(sendingStarted());
        send(first, own);
      }
    },
    stop() {
      current = undefined;
      clearTimeout(retry);
    },
  };
};
