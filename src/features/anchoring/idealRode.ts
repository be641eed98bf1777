import { parseYYYYMMDD } from '@/measures/time';
import { feetsToMeters } from '@/measures/units';

/** Metres: the anchor goes over a roller that stands above the water. */
const ANCHOR_ROLLER_HEIGHT_IN_METERS = 1;
const SMALL_BOAT_LENGTH_IN_METERS = 15;
const SMALL_BOAT_DEPTH_COEFFICIENT = 5;
const BIG_BOAT_DEPTH_COEFFICIENT = 2;

/** How much rode to let out, in metres; the boat's length is in feet. */
export const idealRode = (depth: number, highestTide: number, boatLength: number) => {
  const height = highestTide + depth + ANCHOR_ROLLER_HEIGHT_IN_METERS;
  return feetsToMeters(boatLength) > SMALL_BOAT_LENGTH_IN_METERS
    ? SMALL_BOAT_LENGTH_IN_METERS + BIG_BOAT_DEPTH_COEFFICIENT * height
    : SMALL_BOAT_DEPTH_COEFFICIENT * height;
};

interface Tide {
  /** On the clocks there, as "2024-03-15 13:07". */
  dateTime: string;
  height: number;
}

/** Metres. Of today and tomorrow, for the boat lies there overnight; or of the first day that the forecast knows. */
export const highestTide = (tides: readonly Tide[], now: Date) => {
  const heightsFrom = (first: Date, days: number) => {
    const dayAfter = (count: number) =>
      new Date(first.getFullYear(), first.getMonth(), first.getDate() + count).getTime();
    return tides.flatMap(({ dateTime, height }) => {
      const time = parseYYYYMMDD(dateTime)?.getTime() ?? Number.NaN;
      return time >= dayAfter(0) && time < dayAfter(days) ? [height] : [];
    });
  };
  const soon = heightsFrom(now, 2);
  const heights = soon.length > 0 ? soon : heightsFrom(parseYYYYMMDD(tides[0]?.dateTime ?? '') ?? now, 1);
  return heights.length > 0 ? Math.max(...heights) : 0;
};
