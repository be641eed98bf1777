import { isRecord } from '@/platform/isRecord';
import { httpStatusOf } from '../rest';
import { redact } from '../telemetry/redact';
import { analyticsException } from '../telemetry/reports';
import { changeRule } from './outboxKinds';
import type { QueuedChange } from './queuedChange';

const MOST_RETRIES = 5;

/** Who asks is unknown, it took too long, it was too much at once: the same change may well be taken later. */
const PASSING_REFUSALS = [401, 408, 429];

const textOf = (value: unknown) => JSON.stringify(redact(value));

/** Whether to give up on a change whose request failed. */
export const discardRequest = (error: unknown, change: QueuedChange, retryCount: number): boolean => {
  if (retryCount > MOST_RETRIES) {
    analyticsException(new Error(`Discarded API Request: ${textOf(error)}, ${textOf(change)}`));
    return true;
  }
  const status = httpStatusOf(error) ?? 0;
  const isRefused = status >= 400 && status < 500 && !PASSING_REFUSALS.includes(status);
  const isGone = isRecord(error) && error.message === 'Gone';
  return !changeRule(change.type).outlivesRefusal && (isRefused || isGone);
};
