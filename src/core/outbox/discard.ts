import { isRecord } from '@/platform/isRecord';
import { httpStatusOf } from '../rest';
import { getMayNameUser } from '../session/accountSelectors';
import { store } from '../store/holder';
import { redact } from '../telemetry/redact';
import { analyticsException } from '../telemetry/reports';
import { changeRule } from './outboxKinds';
import type { QueuedChange } from './queuedChange';

const MOST_RETRIES = 5;

/** Who asks is unknown, it took too long, it was too much at once: the same change may well be taken later. */
const PASSING_REFUSALS = [401, 408, 429];

/** The cloud has trouble of its own, or too much to do: that says nothing against the change. */
export const isPassing = (error: unknown) => {
  const status = httpStatusOf(error) ?? 0;
  return status >= 500 || PASSING_REFUSALS.includes(status);
};

/** Without consent nothing is told of what the user has saved. */
const report = (what: string, error: unknown, change: QueuedChange) => {
  const mayTell = getMayNameUser(store().getState());
  const told = mayTell ? [error, change] : [{ httpStatus: httpStatusOf(error) }, { type: change.type }];
  analyticsException(new Error(`${what}: ${told.map((value) => JSON.stringify(redact(value))).join(', ')}`));
};

/** Whether to give up on a change whose request failed. */
export const discardRequest = (error: unknown, change: QueuedChange, retryCount: number): boolean => {
  if (isPassing(error)) {
    if (retryCount === MOST_RETRIES - 1) {
      report('A request keeps failing', error, change);
    }
    return false;
  }
  if (retryCount > MOST_RETRIES) {
    report('Discarded API Request', error, change);
    return true;
  }
  const isRefused = (httpStatusOf(error) ?? 0) >= 400;
  const isGone = isRecord(error) && error.message === 'Gone';
  return !changeRule(change.type).outlivesRefusal && (isRefused || isGone);
};
