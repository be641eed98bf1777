import { isRecord } from '@/platform/isRecord';
import type { RootState } from '../store/types';
import type { PersistedKey } from './persistedKeys';

const isSliceKey = (key: PersistedKey, state: RootState): key is PersistedKey & keyof RootState =>
  key in state;

/** The slice under a persisted key; nothing for a key that no slice has any more. */
export const sliceOf = (state: RootState, key: PersistedKey): unknown =>
  isSliceKey(key, state) ? state[key] : undefined;

/**
 * Slices that bring anew by themselves most of what they hold: hundreds of vessels report every few seconds. These are the
 * fields that a user would miss; the others are written along with them, and now and then.
 */
const MISSED: Partial<Record<PersistedKey, readonly string[]>> = {
  radar: ['enabledTraffic', 'enabledAIS', 'keys'],
};

/** Whether a slice that has changed may wait a while until it is written. */
export const canWait = (key: PersistedKey, slice: unknown, written: unknown) =>
  isRecord(slice) &&
  isRecord(written) &&
  MISSED[key]?.every((field) => slice[field] === written[field]) === true;

/** What is written for a slice. The outbox and the lists have ways of their own. */
export const storedFormOf = (state: RootState, key: PersistedKey): unknown => {
  if (key === 'search') {
    // What is typed ends with the application. The user's own items are found anew, and tracks are long.
    const { history, results } = state.search;
    return { history, results };
  }
  return sliceOf(state, key);
};
