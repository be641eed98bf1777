import type { LocationRecord } from '@/core/location/locationState';

/**
 * Tells which positions are news. Phones and browsers may give the last one again for as long as they find no other, or
 * an older one that they have kept. But satellites and networks needn't have the same clock: where a second older one
 * continues from the first, the clock is another, and they go on from there.
 */
export const createPositionOrder = () => {
  let last = Number.NEGATIVE_INFINITY;
  let late = Number.POSITIVE_INFINITY;
  return ({ time }: Pick<LocationRecord, 'time'>) => {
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
  };
};
