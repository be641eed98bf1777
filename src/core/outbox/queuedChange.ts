import type { Action, UnknownAction } from '@reduxjs/toolkit';
import { isRecord } from '@/platform/isRecord';
import type { RequestOptions } from '../rest';
import type { ItemEdits } from './itemEdits';

/** The request that carries a change to the cloud. */
export interface OfflineEffect {
  /** The full address, without a query. */
  url: string;
  opts: RequestOptions;
  /** Query text without its question mark. */
  params?: string;
}

export interface OfflineDescription {
  effect: OfflineEffect;
  /** Dispatched when the request has succeeded, with the answer as its payload. */
  commit?: UnknownAction;
  /** Dispatched when the request has failed for good, with the error as its payload. */
  rollback?: UnknownAction;
}

/** A change that shows at once and reaches the cloud later. */
export interface ChangeRequest extends UnknownAction {
  payload?: Record<string, unknown>;
  meta: ChangeMeta;
}

interface ChangeMeta {
  offline: OfflineDescription;
  /** Id of who has made it, empty for somebody who isn't signed in. Set when it is queued, like what follows. */
  user?: string;
  edits?: ItemEdits;
  /** Fields that its request has to take from the items when it goes out: they are long. */
  lines?: string[];
  /** It, or the version that it replaced, went out: the cloud may know of it although no answer came. */
  wasSent?: boolean;
  /** Somebody else than the cloud has answered it. */
  isMisheard?: boolean;
  [key: string]: unknown;
}

/** The same in the outbox, under its sequence number. */
export interface QueuedChange extends ChangeRequest {
  meta: ChangeMeta & { transaction: number };
}

interface Completion {
  success: boolean;
  completed: true;
  transaction: number;
}

/** A commit as a reducer meets it. Dispatched by hand, the same type comes without `meta`. */
export interface Commit<Answer> extends Action<string> {
  payload: Answer;
  meta?: Partial<Completion>;
}

/** A rollback as a reducer meets it. The lists are right again already; anything else travels in `meta`. */
export interface Rollback<Earlier> extends Action<string> {
  payload: unknown;
  meta: Earlier & Partial<Completion>;
}

export const isChangeRequest = (action: unknown): action is ChangeRequest =>
  typeof action === 'object' &&
  action !== null &&
  'meta' in action &&
  typeof action.meta === 'object' &&
  action.meta !== null &&
  'offline' in action.meta &&
  Boolean(action.meta.offline);

/** Which change in the outbox an action ends, and how. Nothing for any other action. */
export const endOfChange = (action: unknown): Omit<Completion, 'completed'> | undefined => {
  const meta = isRecord(action) ? action.meta : undefined;
  return isRecord(meta) && meta.completed === true && typeof meta.transaction === 'number'
    ? { transaction: meta.transaction, success: meta.success === true }
    : undefined;
};

/** For a reducer's `addMatcher`: the end of a change, typed by what the outbox puts into it. */
export const committed =
  <Answer>(type: string) =>
  (action: Action): action is Commit<Answer> =>
    action.type === type;
export const rolledBack =
  <Earlier>(type: string) =>
  (action: Action): action is Rollback<Earlier> =>
    action.type === type;
