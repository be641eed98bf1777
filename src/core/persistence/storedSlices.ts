import { isRecord } from '@/platform/isRecord';
import { LISTS, toStored } from '../outbox/storedOutbox';
import type { RootState } from '../store/types';
import type { PersistedKey } from './persistedKeys';

const isListKey = (key: PersistedKey) => LISTS.some((name) => name === key);

/** In the stored form of a list: the number of the last queued change that it has seen. */
export const SEEN = 'lastTransaction';

const isSliceKey = (key: PersistedKey, state: RootState): key is PersistedKey & keyof RootState =>
  key in state;

/** The slice under a persisted key; nothing for a key that no slice has any more. */
export const sliceOf = (state: RootState, key: PersistedKey): unknown =>
  isSliceKey(key, state) ? state[key] : undefined;

/** What is written for a slice. */
export const storedFormOf = (state: RootState, key: PersistedKey): unknown => {
  if (key === 'offline') {
    return toStored(state.offline);
  }
  if (key === 'search') {
    // What is typed ends with the application. The user's own items are found anew, and tracks are long.
    const { history, results } = state.search;
    return { history, results };
  }
  const slice = sliceOf(state, key);
  return isListKey(key) && isRecord(slice) ? { ...slice, [SEEN]: state.offline.lastTransaction } : slice;
};
