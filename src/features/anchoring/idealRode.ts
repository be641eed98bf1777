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
  /** ISO 8601. */
  dateTime: string;
  height: number;
}
const dayOf = (dateTime: string) => dateTime.slice(0, 10);

/** Metres. Of today, or of the first day that the forecast knows. */
export const highestTide = (tides: readonly Tide[], now: Date) => {
  const heightsOn = (day: string) =>
    tides.flatMap(({ dateTime, height }) => (dayOf(dateTime) === day ? [height] : []));
  const today = heightsOn(dayOf(now.toISOString()));
  const heights = today.length > 0 ? today : heightsOn(dayOf(tides[0]?.dateTime ?? ''));
  return heights.length > 0 ? Math.max(...heights) : 0;
};
