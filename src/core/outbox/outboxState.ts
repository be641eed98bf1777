import type { Reducer } from '@reduxjs/toolkit';
import { ageOf } from '@/measures/time';
import { isRecord } from '@/platform/isRecord';
import type { Item } from '../items/item';
import { createListReducer } from '../items/listReducer';
import { onBackgroundStateChange } from '../location/locationState';
import { restored } from '../persistence/restoreAction';
import { logoutSuccess } from '../session/authActions';
import { isSignIn } from '../session/sessionStarts';
import { adoptServerIds } from './adoptServerIds';
import { editSent, type ItemEdit, type ItemEdits, takenOver } from './itemEdits';
import {
  asideDue,
  changeDropped,
  changeLeaves,
  changeNoted,
  changeSplit,
  DOUBTED,
  giveWay,
  itemsStored,
  largeDue,
  largeFailed,
  largeStarted,
  listsPurged,
  type NetInfo,
  requestChanged,
  resetOutboxState,
  retryDue,
  scheduleRetry,
  sendAgain,
  sendingStarted,
  setOutboxNetwork,
  stepAside,
} from './outboxActions';
import { changeRule } from './outboxKinds';
import { type ChangeRequest, endOfChange, isChangeRequest, type QueuedChange } from './queuedChange';

/** What the cloud has of items, as far as we know, by their keys. Null for one that it hasn't got. */
export type KnownItems = Readonly<Record<string, Item | null>>;

interface Aside {
  failures: number;
  /** Until its next try. */
  isResting: boolean;
}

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
  /** Changes that have failed too often to hold up the others, by their numbers. */
  aside: Readonly<Record<number, Aside>>;
  /** Of those that go beside the others. */
  large: {
    /** Number of the one that is being sent. */
    transaction?: number;
    /** Since one of them got through. */
    failures: number;
    isResting: boolean;
  };
  netInfo: NetInfo;
  /** Of the items whose changes wait, by the names of their lists. */
  known: Readonly<Record<string, KnownItems>>;
  /** Id of the user whose changes and lists these are. Empty while nobody has signed in. */
  owner: string;
  /** When the cloud sent each list, in milliseconds since 1970. Nothing from before we were last away from it. */
  fresh: Readonly<Record<string, number>>;
}

const initialOfflineState: OfflineState = {
  busy: false,
  lastTransaction: 0,
  online: false,
  outbox: [],
  retryCount: 0,
  retryScheduled: false,
  aside: {},
  large: { failures: 0, isResting: false },
  netInfo: { reach: 'NONE' },
  known: {},
  fresh: {},
  owner: '',
};

/** Puts a change at the end of the queue, under the next number. */
export const queue = (state: OfflineState, action: ChangeRequest, kept = state.outbox): OfflineState => {
  const lastTransaction = state.lastTransaction + 1;
  const queued: QueuedChange = { ...action, meta: { ...action.meta, transaction: lastTransaction } };
  return { ...state, lastTransaction, outbox: [...kept, queued] };
};

export const markSent = <Change extends ChangeRequest>(change: Change): Change =>
  change.meta.wasSent ? change : { ...change, meta: { ...change.meta, wasSent: true } };

const withEdits = (change: QueuedChange, edits: ItemEdits): QueuedChange => ({
  ...change,
  meta: { ...change.meta, edits },
});

/** What the cloud may have of it from now on, though no answer comes. It passes over a creation of what it has already. */
const leaving =
  ({ known }: OfflineState) =>
  (change: QueuedChange): QueuedChange => {
    const { edits = {}, offline } = change.meta;
    const isCreation = offline.effect.opts.method === 'POST';
    const sent = Object.entries(edits).map(([name, list]): [string, ItemEdit[]] => [
      name,
      list.map((edit) => (isCreation && known[name]?.[edit.key] ? edit : editSent(edit))),
    ]);
    return sent.every(([name, list]) => list.every((edit, index) => edit === edits[name]?.[index]))
      ? change
      : withEdits(change, Object.fromEntries(sent));
  };

const itemId = ({ payload }: ChangeRequest) => payload?._id;

/** Whether a newer change takes over what an older one was to bring. */
export const givesWayTo = (older: ChangeRequest, newer: ChangeRequest) =>
  Boolean(changeRule(newer.type).replaces) && itemId(newer) !== undefined && itemId(older) === itemId(newer);

const emptied = (state: OfflineState): OfflineState => ({
  ...initialOfflineState,
  online: state.online,
  netInfo: state.netInfo,
});

const idle = (state: OfflineState): OfflineState => ({ ...state, busy: false, retryCount: 0 });

const withoutChange = (state: OfflineState, transaction: number | undefined): OfflineState => ({
  ...state,
  outbox: state.outbox.filter(({ meta }) => meta.transaction !== transaction),
});

const withChange = (
  state: OfflineState,
  transaction: number,
  change: (entry: QueuedChange) => QueuedChange,
): OfflineState => ({
  ...state,
  outbox: state.outbox.map((entry) => (entry.meta.transaction === transaction ? change(entry) : entry)),
});

/** Nothing that one user has changed may go out as another one's. */
const ofUser = (state: OfflineState, owner: string): OfflineState => ({
  ...state,
  owner,
  outbox: state.outbox.filter(({ meta }) => meta.user === owner),
});

/** For so long a list is good enough to look at. */
const FRESH = 5 * 60_000;
/** For so long it counts as what the cloud has when an item changes: another device may be in the user's other hand. */
export const JUST_SENT = 10_000;
export const isFresh = ({ fresh }: OfflineState, name: string, longest = FRESH) =>
  ageOf(fresh[name] ?? 0) < longest;

/** What a restart keeps of the outbox. */
export type KeptOutbox = Pick<OfflineState, 'lastTransaction' | 'outbox' | 'known' | 'owner'>;

/** What was done before the stored state was back was done by its user. */
const ownedBy = (owner: string, change: QueuedChange): QueuedChange => ({
  ...change,
  meta: { ...change.meta, user: change.meta.user || owner },
});

/** The restore has looked into it already. */
const isRestored = (offline: unknown): offline is KeptOutbox =>
  isRecord(offline) && Array.isArray(offline.outbox);

/** The first change goes, and the newer one to its item brings what both of them were to bring. */
const succeeded = ([first, ...others]: QueuedChange[]): QueuedChange[] => {
  const heir = first && others.find((entry) => givesWayTo(first, entry));
  return others.map((entry) =>
    first && entry === heir
      ? markSent(withEdits(entry, takenOver(first.meta.edits, entry.meta.edits)))
      : entry,
  );
};

/** The cloud may have the first change, though it didn't answer: its lists are to be asked for again. */
const unsure = (state: OfflineState): OfflineState => {
  const changed = Object.keys(state.outbox[0]?.meta.edits ?? {});
  const others = Object.entries(state.fresh).filter(([name]) => !changed.includes(name));
  return { ...state, fresh: Object.fromEntries(others) };
};

/** What has waited for its next try is tried now: there may be no other time for it. Its failures still count. */
const awake = (state: OfflineState): OfflineState => ({
  ...state,
  retryScheduled: false,
  aside: Object.fromEntries(
    Object.entries(state.aside).map(([transaction, known]) => [transaction, { ...known, isResting: false }]),
  ),
});

const reduce = createListReducer(initialOfflineState, (on) => {
  on(setOutboxNetwork, (state, { payload }) => {
    // A doubt that has proved wrong brings nothing back.
    const isBack = payload.online && !state.online && state.netInfo.reach !== DOUBTED;
    return {
      ...(isBack ? awake(state) : state),
      ...payload,
      // Whoever was away has to ask again what the cloud has.
      fresh: state.online ? state.fresh : {},
    };
  });
  // In the background for a while: another device may have been at work, the cloud may be well again, and the user may have
  // signed in to a harbor's network. A photo may have broken off because the phone slept.
  on(onBackgroundStateChange, (state, { payload }) => ({
    ...state,
    retryScheduled: false,
    fresh: {},
    aside: {},
    large: payload.isBackground ? state.large : { ...state.large, failures: 0, isResting: false },
  }));
  on(largeStarted, (state, { payload }) => ({
    ...withChange(state, payload, markSent),
    large: { ...state.large, transaction: payload },
  }));
  on(largeFailed, (state, { payload: { letsPass } }) => {
    const { transaction, failures } = state.large;
    const failed = state.outbox.find(({ meta }) => meta.transaction === transaction);
    // What goes to one address keeps its order: only that tells which photo has arrived when an answer is lost.
    const waits = ({ meta }: QueuedChange) => meta.offline.effect.url === failed?.meta.offline.effect.url;
    return {
      ...state,
      large: { failures: failures + 1, isResting: true },
      outbox: letsPass
        ? [...state.outbox.filter((entry) => !waits(entry)), ...state.outbox.filter(waits)]
        : state.outbox,
    };
  });
  on(largeDue, (state) => ({ ...state, large: { ...state.large, isResting: false } }));
  on(sendingStarted, (state, { payload }) => {
    const change = state.outbox.find(({ meta }) => meta.transaction === payload);
    return change
      ? {
          ...state,
          busy: true,
          outbox: [markSent(change), ...state.outbox.filter((entry) => entry !== change)],
        }
      : state;
  });
  on(changeLeaves, (state, { payload }) => withChange(state, payload, leaving(state)));
  on(changeNoted, (state, { payload: { transaction, notes } }) =>
    withChange(state, transaction, (entry) => ({ ...entry, meta: { ...entry.meta, ...notes } })),
  );
  on(scheduleRetry, (state, { payload }) => ({
    ...unsure(state),
    busy: false,
    retryScheduled: true,
    retryCount: payload,
  }));
  on(stepAside, (state, { payload }) => {
    const transaction = state.outbox[0]?.meta.transaction ?? 0;
    const aside = { ...state.aside, [transaction]: { failures: payload, isResting: true } };
    return idle({ ...unsure(state), aside });
  });
  on(asideDue, (state, { payload }) => {
    const known = state.aside[payload];
    return known ? { ...state, aside: { ...state.aside, [payload]: { ...known, isResting: false } } } : state;
  });
  on(retryDue, (state) => ({ ...state, retryScheduled: false }));
  on(sendAgain, idle);
  on(giveWay, (state) => idle({ ...unsure(state), outbox: succeeded(state.outbox) }));
  on(requestChanged, (state, { payload: { transaction, effect } }) =>
    withChange(state, transaction, (entry) => ({
      ...entry,
      meta: { ...entry.meta, offline: { ...entry.meta.offline, effect } },
    })),
  );
  on(changeDropped, (state, { payload }) => withoutChange(state, payload));
  on(changeSplit, (state, { payload: { transaction, parts } }) => ({
    ...idle(state),
    lastTransaction: state.lastTransaction + parts.length,
    outbox: state.outbox.flatMap((entry) =>
      entry.meta.transaction === transaction
        ? parts.map((part, index) => ({
            ...part,
            meta: { ...part.meta, transaction: state.lastTransaction + 1 + index },
          }))
        : entry,
    ),
  }));
  on(listsPurged, (state, { payload: names }) => ({
    ...state,
    outbox: state.outbox.filter(({ meta }) => !names.some((name) => meta.edits?.[name]?.length)),
    fresh: {},
  }));
  on(itemsStored, (state, { payload }) => ({ ...state, outbox: adoptServerIds(state.outbox, payload) }));
  // What the user who leaves has queued is neither sent nor taken back: the lists are gone already.
  on(logoutSuccess, emptied);
  on(resetOutboxState, emptied);
  on(restored, (state, { payload: { offline } }) =>
    isRestored(offline)
      ? // What was queued before the restore goes on under numbers that no stored change has.
        state.outbox.reduce((later, change) => queue(later, ownedBy(offline.owner, change)), {
          ...state,
          ...offline,
          known: { ...state.known, ...offline.known },
        })
      : state,
  );
});

const withKept = (action: ChangeRequest): ChangeRequest => {
  const { keeps } = changeRule(action.type);
  const payload = Object.entries(action.payload ?? {}).filter(([name]) => keeps?.includes(name));
  return keeps ? { ...action, payload: Object.fromEntries(payload) } : action;
};

export const offlineReducer: Reducer<OfflineState> = (state = initialOfflineState, action) => {
  if (isChangeRequest(action)) {
    return queue(state, withKept(action));
  }
  const end = endOfChange(action);
  if (end) {
    const left = withoutChange(state, end.transaction);
    return end.transaction === state.large.transaction
      ? { ...left, large: initialOfflineState.large }
      : idle(left);
  }
  return isSignIn(action) ? ofUser(state, action.payload.user?._id ?? '') : reduce(state, action);
};
