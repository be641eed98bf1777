import { minutes } from '@/measures/time';
import { isRecord } from '@/platform/isRecord';
import { toStored } from '../outbox/storedOutbox';
import type { RootState } from '../store/types';
import type { PersistedKey } from './persistedKeys';

const isSliceKey = (key: PersistedKey, state: RootState): key is PersistedKey & keyof RootState =>
  key in state;

/** The slice under a persisted key; nothing for a key that no slice has any more. */
export const sliceOf = (state: RootState, key: PersistedKey): unknown =>
  isSliceKey(key, state) ? state[key] : undefined;

interface Renewed {
  /** Milliseconds from one time that it is written to the next. */
  pause: number;
  /** What a user would miss. It is written at once, and the rest of the slice along with it. */
  missed(slice: Record<string, unknown>): unknown[];
}

/** Slices that bring anew by themselves most of what they hold: the boat moves every second, and hundreds of vessels report. */
const RENEWED: Partial<Record<PersistedKey, Renewed>> = {
  // Whoever leaves the application may end it.
  location: {
    pause: minutes(1),
    missed: ({ isBackground, isPermissionPrimed, location }) => [
      isBackground,
      isPermissionPrimed,
      location === null,
    ],
  },
  map: {
    pause: minutes(1),
    missed({ options, details }) {
      // The map follows the boat.
      const { center: _center, ...chosen } = isRecord(options) ? options : {};
      return [details, ...Object.values(chosen)];
    },
  },
  radar: {
    pause: minutes(10),
    missed: ({ enabledTraffic, enabledAIS, keys }) => [enabledTraffic, enabledAIS, keys],
  },
};

/** Milliseconds that may pass between the last time that a slice was written, and this one. */
export const pauseFor = (key: PersistedKey, slice: unknown, written: unknown): number => {
  const renewed = RENEWED[key];
  if (!renewed || !isRecord(slice) || !isRecord(written)) {
    return 0;
  }
  const before = renewed.missed(written);
  const isMissed = renewed.missed(slice).some((value, index) => value !== before[index]);
  return isMissed ? 0 : renewed.pause;
};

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
  return sliceOf(state, key);
};
