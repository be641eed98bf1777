import type { LocationRecord } from '@/core/location/locationState';

const SECOND = 1000;
/** Clocks that are told apart. The oldest one is forgotten first. */
const MOST_CLOCKS = 10;

interface Clock {
  /** Milliseconds by which its positions lie behind the phone's own time. */
  behind: number;
  /** By the phone's clock. */
  since: number;
  /** The time of its newest position. */
  newest: number;
}

/**
 * Tells which positions are news. Phones and browsers may give the last one again for as long as they find no other, or
 * an older one that they have kept. But satellites and networks needn't have the same clock.
 */
export const createPositionOrder = () => {
  let last = Number.NEGATIVE_INFINITY;
  let late = Number.POSITIVE_INFINITY;
  let clocks: readonly Clock[] = [];
  return {
    /** Where a second older one continues from the first, the clock is another, and they go on from there. */
    isNews({ time }: Pick<LocationRecord, 'time'>) {
      if (time === last) {
        return false;
      }
      if (time > last || time > late) {
        last = time;
        late = Number.POSITIVE_INFINITY;
        return true;
      }
      late = time;
      return false;
    },
    /**
     * For one that is no news: two clocks may take turns. Each lies equally far behind the phone's, whatever comes between.
     * What a phone has kept doesn't: it comes all at once, or later and later.
     */
    isOfSecondClock({ time }: Pick<LocationRecord, 'time'>) {
      if (time === last || clocks.some(({ newest }) => newest === time)) {
        return false;
      }
      const now = Date.now();
      const clock = clocks.find(({ behind }) => Math.abs(now - time - behind) <= SECOND);
      if (!clock) {
        clocks = [...clocks.slice(1 - MOST_CLOCKS), { behind: now - time, since: now, newest: time }];
        return false;
      }
      const isNext = time > clock.newest && now - clock.since > SECOND;
      clock.newest = Math.max(clock.newest, time);
      return isNext;
    },
  };
};
