import type { UnknownAction } from '@reduxjs/toolkit';
import { httpStatusOf } from '../rest';
import { getUserToken } from '../rest/userTokens';
import { getUserData, getUserId } from '../session/accountSelectors';
import { requestUserRefresh } from '../session/userRefresh';
import type { AppDispatch, RootState } from '../store/types';
import { analyticsException } from '../telemetry/reports';
import { isAnsweredWithOlderItem } from './adoptServerIds';
import { discardRequest } from './discard';
import { answeredItems, networkRequest, UnsendableError } from './effect';
import { keyOf } from './itemEdits';
import {
  defaultCommit,
  defaultRollback,
  giveWay,
  itemsStored,
  requestChanged,
  retryDue,
  scheduleRetry,
  sendAgain,
  sendingStarted,
} from './outboxActions';
import { changeRule, type ItemListKind, itemLists } from './outboxKinds';
import { givesWayTo, isFresh, JUST_SENT } from './outboxState';
import type { OfflineEffect, QueuedChange } from './queuedChange';
import { asCreation, creatingMissing, namedIds, naming } from './requestBody';
import { tellTakenBack } from './takenBack';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
/** Long ones at the end: a phone on a boat's own network may be without the internet for hours. */
const RETRY_DELAYS = [5 * SECOND, 15 * SECOND, MINUTE, 5 * MINUTE, 15 * MINUTE, 60 * MINUTE];
/** So many failures count when the change wasn't heard: on a weak link at sea it may need many more than that. */
const MOST_UNHEARD = 3;

/** What the cloud says of a thing that isn't there any more. */
const GONE = [404, 410];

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

/** The cloud has trouble of its own. A moment later it may take a change again, over what another device did. */
const isPassing = (error: unknown) => [500, 502, 503, 504].includes(httpStatusOf(error) ?? 0);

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

  /** The change as it is now: what arrives meanwhile may have corrected it. */
  const ofNow = (change: QueuedChange) =>
    getState().offline.outbox.find(({ meta }) => meta.transaction === change.meta.transaction) ?? change;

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

  const sendAs = (change: QueuedChange, effect: OfflineEffect) => () => {
    dispatch(requestChanged({ transaction: change.meta.transaction, effect }));
    dispatch(sendAgain());
  };

  /** Asks for the cloud's list. Where it won't tell we go on with what we know, where it just can't we ask again. */
  const bring = async ({ name, download }: ItemListKind) => {
    await dispatch(download());
    const { offline, ...slices } = getState();
    const error: unknown = Reflect.get(Reflect.get(slices, name), 'error');
    if (!isFresh(offline, name, JUST_SENT) && (isUnanswered(error) || isPassing(error))) {
      throw error;
    }
  };

  /**
   * Takes places and the like out of the bin, also those that another device has deleted for good meanwhile: the cloud
   * would pass over them.
   */
  const restoring = ({ payload, meta }: QueuedChange): OfflineEffect => {
    const { effect } = meta.offline;
    const { known } = getState().offline;
    const missing = itemLists().flatMap(({ name }) =>
      (meta.edits?.[name] ?? [])
        .filter(
          ({ key, item, fields }) =>
            item && !item.deleted && fields?.includes('deleted') && !known[name]?.[key],
        )
        .map(({ key }) => key),
    );
    const isAboutMany = effect.opts.method === 'PUT' && !effect.params && payload?._id === undefined;
    return isAboutMany && missing.length > 0 ? creatingMissing(effect, missing) : effect;
  };

  /**
   * What to do where the cloud hasn't got what the change is about: whoever deletes has what they want, and whoever
   * changed it keeps it, made anew.
   */
  const endOfGone = async (change: QueuedChange): Promise<(() => void) | undefined> => {
    const { effect } = change.meta.offline;
    const isDeletion = effect.opts.method === 'DELETE';
    const kind = itemLists().find(({ name }) => change.meta.edits?.[name]?.length);
    const ids = namedIds(effect);
    if (kind && ids) {
      // The answer doesn't say which of them are gone: the list does.
      await bring(kind);
      const there = Object.values(getState().offline.known[kind.name] ?? {}).map((item) => item?._id);
      const left = ids.filter((id) => there.includes(id));
      if (left.length === ids.length) {
        return undefined;
      }
      return left.length > 0 ? sendAs(change, naming(effect, left)) : () => succeed(change, {});
    }
    if (isDeletion) {
      return () => succeed(change, {});
    }
    return kind && effect.opts.method === 'PUT' && change.payload?._id
      ? sendAs(change, asCreation(effect))
      : undefined;
  };

  const giveUp = (change: QueuedChange, error: unknown) => {
    const { outbox } = getState().offline;
    const isFollowed = outbox.some((entry) => entry !== change && givesWayTo(change, entry));
    complete(change, change.meta.offline.rollback ?? defaultRollback(), error, false);
    if (!isFollowed) {
      tellTakenBack(change);
    }
    const { afterRefusal } = changeRule(change.type);
    if (afterRefusal) {
      dispatch(afterRefusal());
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
    const { retryCount: failures, outbox } = getState().offline;
    const retryCount = isUnheard ? Math.min(failures, MOST_UNHEARD) : failures;
    const delay = RETRY_DELAYS[retryCount];
    // A change by nobody must not wait for somebody to sign in, and become theirs.
    const isNobodys = httpStatusOf(error) === 401 && token === '';
    if (isNobodys || gaveUp(error, change, retryCount) || delay === undefined) {
      giveUp(change, error);
    } else if (outbox.slice(1).some((entry) => givesWayTo(change, entry))) {
      // The newer change hasn't failed yet.
      dispatch(giveWay());
    } else {
      dispatch(scheduleRetry(isUnheard ? Math.min(retryCount + 1, MOST_UNHEARD) : retryCount + 1));
      retry = setTimeout(() => dispatch(retryDue()), delay);
    }
  };

  /** Ids that the cloud has given, or given anew, are followed by all that names the old ones. */
  const adoptIds = (change: QueuedChange, answer: unknown) => {
    const stored = answeredItems(answer);
    const id = change.payload?._id;
    const localId = stored.length === 1 && typeof id === 'string' ? id : undefined;
    if (stored.length > 0) {
      dispatch(
        itemsStored(stored.map(({ _id, client_id }) => ({ localId, clientId: client_id, serverId: _id }))),
      );
    }
    return stored;
  };

  /** `mayBeOlder`: the cloud may have taken the change before, in an earlier version. */
  const succeed = (change: QueuedChange, answer: unknown, mayBeOlder = false) => {
    const known = getState().offline.known;
    const stored = adoptIds(change, answer);
    const { commit = defaultCommit() } = change.meta.offline;
    if (mayBeOlder && isAnsweredWithOlderItem(change, answer)) {
      dispatch(sendAgain());
      return;
    }
    complete(change, commit, answer ?? {}, true);
    for (const { name, follow } of itemLists()) {
      for (const item of follow ? stored : []) {
        const oldId = known[name]?.[keyOf(item)]?._id ?? change.payload?._id;
        if (follow && change.meta.edits?.[name]?.length && typeof oldId === 'string' && oldId !== item._id) {
          dispatch(follow(oldId, item._id));
        }
      }
    }
  };

  /** Asks what the cloud has before changing anything there: another device may have been at work. */
  const catchUp = async (change: QueuedChange) => {
    if (getState().offline.retryCount >= MOST_UNHEARD) {
      // The list doesn't come over this link. What waits behind the change can't wait for ever.
      return;
    }
    for (const kind of itemLists()) {
      const isChange = change.meta.edits?.[kind.name]?.some(({ fields }) => fields);
      if (isChange && !isFresh(getState().offline, kind.name, JUST_SENT)) {
        await bring(kind);
      }
    }
  };

  const request = async (change: QueuedChange) => {
    await catchUp(change);
    const now = ofNow(change);
    const { url, opts, params } = (await changeRule(now.type).prepare?.(now)) ?? restoring(now);
    return networkRequest(url, opts, params);
  };

  /** Sends a change, and gives back what is to be done now. */
  const outcome = async (change: QueuedChange, token: string): Promise<() => void> => {
    try {
      const answer = await request(change);
      return () => succeed(ofNow(change), answer, change.meta.wasSent);
    } catch (error) {
      const isGone = GONE.includes(httpStatusOf(error) ?? 0);
      const end = isGone ? endOfGone(ofNow(change)) : undefined;
      const failed = (reason: unknown) => () => fail(ofNow(change), reason, token);
      return (await end?.catch(failed)) ?? failed(error);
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
      const { outbox, online, busy, retryScheduled } = state.offline;
      const [first] = outbox;
      const isOwn = first?.meta.user === (getUserId(state) ?? '');
      if (first && isOwn && online && !busy && !retryScheduled && !lacksToken(state)) {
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
