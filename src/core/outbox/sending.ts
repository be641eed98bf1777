import type { UnknownAction } from '@reduxjs/toolkit';
import { httpStatusOf } from '../rest';
import { getUserToken } from '../rest/userTokens';
import { getUserData } from '../session/accountSelectors';
import { requestUserRefresh } from '../session/userRefresh';
import type { AppDispatch, RootState } from '../store/types';
import { analyticsException } from '../telemetry/reports';
import { isAnsweredWithOlderItem } from './adoptServerIds';
import { discardRequest } from './discard';
import { answeredItems, networkRequest, UnsendableError } from './effect';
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
import { tellTakenBack } from './takenBack';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
/** Long ones at the end: a phone on a boat's own network may be without the internet for hours. */
const RETRY_DELAYS = [5 * SECOND, 15 * SECOND, MINUTE, 5 * MINUTE, 15 * MINUTE, 60 * MINUTE];
/** So many failures count when the change wasn't heard: on a weak link at sea it may need many more than that. */
const MOST_UNHEARD = 3;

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

/**
 * Somebody is signed in, but the tokens aren't back from the device's safe. Without one the cloud would refuse
 * every change, and that would be the end of them.
 */
const lacksToken = (state: RootState) => Boolean(getUserData(state)?._id) && !getUserToken(state);

/** Whoever answers without a status is not the cloud: a harbor's sign-in page, perhaps. */
const isUnanswered = (error: unknown) =>
  httpStatusOf(error) === undefined && !(error instanceof UnsendableError);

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

  const isQueued = ({ meta }: QueuedChange) =>
    getState().offline.outbox.some((entry) => entry.meta.transaction === meta.transaction);

  const complete = (change: QueuedChange, end: UnknownAction, payload: unknown, success: boolean) => {
    const meta = { success, completed: true, transaction: change.meta.transaction };
    try {
      dispatch({ ...end, payload, meta: { ...(end.meta ?? {}), ...meta } });
    } catch (error) {
      // An answer that a slice can't take must not hold up everything that waits behind it.
      analyticsException(error);
      dispatch({ ...(success ? defaultCommit() : defaultRollback()), meta });
    }
  };

  /** The token that the request took along was too old, and couldn't be renewed. */
  const isSessionOver = (error: unknown, token: string) =>
    httpStatusOf(error) === 401 && token !== '' && getUserToken(getState()) === token;

  const fail = (change: QueuedChange, error: unknown, token: string) => {
    if (isUnanswered(error)) {
      onNoAnswer();
    }
    if (isSessionOver(error, token)) {
      // The user's own record will be refused too, and then they are told.
      requestUserRefresh();
    }
    // Neither says anything against the change.
    const isUnheard = isUnanswered(error) || isSessionOver(error, token);
    const failures = getState().offline.retryCount;
    const retryCount = isUnheard ? Math.min(failures, MOST_UNHEARD) : failures;
    const delay = RETRY_DELAYS[retryCount];
    const isReplaced = !isQueued(change);
    // A change by nobody must not wait for somebody to sign in, and become theirs.
    const isNobodys = httpStatusOf(error) === 401 && token === '';
    if (isNobodys || gaveUp(error, change, retryCount) || delay === undefined) {
      complete(change, change.meta.offline.rollback ?? defaultRollback(), error, false);
      if (!isReplaced) {
        tellTakenBack(change);
      }
    } else if (isReplaced) {
      // The newer change hasn't failed yet.
      dispatch(sendAgain());
    } else {
      dispatch(scheduleRetry(isUnheard ? Math.min(retryCount + 1, MOST_UNHEARD) : retryCount + 1));
      retry = setTimeout(() => dispatch(retryDue()), delay);
    }
  };

  const succeed = (change: QueuedChange, answer: unknown) => {
    const stored = answeredItems(answer);
    if (stored.length > 0) {
      const id = change.payload?._id;
      const localId = stored.length === 1 && typeof id === 'string' ? id : undefined;
      dispatch(
        itemsStored(stored.map(({ _id, client_id }) => ({ localId, clientId: client_id, serverId: _id }))),
      );
    }
    const { commit = defaultCommit() } = change.meta.offline;
    if (isQueued(change) && isAnsweredWithOlderItem(change, answer)) {
      dispatch(sendAgain());
    } else {
      complete(change, commit, answer ?? {}, true);
    }
  };

  const send = async (change: QueuedChange, own: object) => {
    const { url, opts, params } = change.meta.offline.effect;
    const token = getUserToken(getState());
    const end = await networkRequest(url, opts, params).then(
      (answer) => () => succeed(change, answer),
      (error: unknown) => () => fail(change, error, token),
    );
    if (isAwaited(own)) {
      end();
    }
  };

  return {
    look() {
      const { outbox, online, busy, retryScheduled } = getState().offline;
      const [first] = outbox;
      if (first && online && !busy && !retryScheduled && !lacksToken(getState())) {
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
