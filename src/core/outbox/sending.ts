import { httpStatusOf } from '../rest';
import { getUserToken } from '../rest/userTokens';
import { requestUserRefresh } from '../session/userRefresh';
import type { AppDispatch, RootState } from '../store/types';
import { attempt, isUnanswered, ofNow } from './attempt';
import { discardRequest, isPassing } from './discard';
import { getDueChange } from './nextChange';
import { asideDue, giveWay, retryDue, scheduleRetry, sendingStarted, stepAside } from './outboxActions';
import { givesWayTo } from './outboxState';
import { endOfGone, giveUp, succeed } from './outcome';
import type { QueuedChange } from './queuedChange';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
/** Long ones at the end: a phone on a boat's own network may be without the internet for hours. */
const RETRY_DELAYS = [5 * SECOND, 15 * SECOND, MINUTE, 5 * MINUTE, 15 * MINUTE, 60 * MINUTE];
/** A change that has failed so often lets others pass. */
const PATIENCE = 3;
/** So many failures count when the change wasn't heard: on a weak link at sea it may need many more than that. */
const MOST_UNHEARD = 3;
/** So many count when the cloud had trouble of its own: the change waits on, at the longest pause. */
const MOST_PASSING = 5;

/** What the cloud says of a thing that isn't there any more. */
const GONE = [404, 410];

interface Ground {
  dispatch: AppDispatch;
  getState: () => RootState;
  /** Nothing answered: the connection is to be tested before the next request. */
  onNoAnswer: () => void;
}

interface Sender {
  /** Sends the next change that waits, unless something stands in its way. */
  look(): void;
  stop(): void;
}

const gaveUp = (error: unknown, change: QueuedChange, retryCount: number) => {
  try {
    return discardRequest(error, change, retryCount);
  } catch {
    return true;
  }
};

export const createSender = ({ dispatch, getState, onNoAnswer }: Ground): Sender => {
  let current: object | undefined;
  /** The pause of everything, and those of single changes, by their numbers. */
  let pause: ReturnType<typeof setTimeout> | undefined;
  const rests = new Map<number, ReturnType<typeof setTimeout>>();

  /** Signing out empties the outbox under a request; what comes of that one concerns nobody any more. */
  const isAwaited = (own: object) => current === own && getState().offline.busy;

  /** The token that the request took along was too old, and couldn't be renewed. */
  const isSessionOver = (error: unknown, token: string) =>
    httpStatusOf(error) === 401 && token !== '' && getUserToken(getState()) === token;

  const tryLater = (change: QueuedChange, failures: number, delay: number) => {
    const { transaction } = change.meta;
    if (failures > PATIENCE) {
      clearTimeout(rests.get(transaction));
      rests.set(
        transaction,
        setTimeout(() => dispatch(asideDue(transaction)), delay),
      );
      dispatch(stepAside(failures));
    } else {
      pause = setTimeout(() => dispatch(retryDue()), delay);
      dispatch(scheduleRetry(failures));
    }
  };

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
    const { retryCount, aside, outbox } = getState().offline;
    const failures = aside[change.meta.transaction]?.failures ?? retryCount;
    const counted = Math.min(failures, isUnheard ? MOST_UNHEARD : isPassing(error) ? MOST_PASSING : Infinity);
    const delay = RETRY_DELAYS[counted];
    // A change by nobody must not wait for somebody to sign in, and become theirs.
    const isNobodys = httpStatusOf(error) === 401 && token === '';
    if (isNobodys || gaveUp(error, change, counted) || delay === undefined) {
      dispatch(giveUp(change, error));
    } else if (outbox.some((entry) => entry !== change && givesWayTo(change, entry))) {
      // The newer change hasn't failed yet.
      dispatch(giveWay());
    } else {
      tryLater(change, counted + 1, delay);
    }
  };

  /** Sends a change, and gives back what is to be done now. */
  const outcome = async (change: QueuedChange, token: string): Promise<() => void> => {
    const now = () => ofNow(getState(), change);
    try {
      const answer = await dispatch(attempt(change));
      return () => dispatch(succeed(now(), answer, change.meta.wasSent));
    } catch (error) {
      const isGone = GONE.includes(httpStatusOf(error) ?? 0);
      const failed = (reason: unknown) => () => fail(now(), reason, token);
      const end = isGone ? dispatch(endOfGone(now())) : undefined;
      return (await end?.then((due) => due && (() => dispatch(due)), failed)) ?? failed(error);
    }
  };

  const send = async (change: QueuedChange, own: object) => {
    const end = await outcome(change, getUserToken(getState()));
    if (isAwaited(own)) {
      end();
    }
  };

  return {
    look() {
      const state = getState();
      const { online, busy, retryScheduled } = state.offline;
      const next = online && !busy && !retryScheduled ? getDueChange(state) : undefined;
      if (next) {
        clearTimeout(pause);
        const own = {};
        current = own;
        dispatch(sendingStarted(next.meta.transaction));
        send(next, own);
      }
    },
    stop() {
      current = undefined;
      clearTimeout(pause);
      rests.forEach(clearTimeout);
    },
  };
};
