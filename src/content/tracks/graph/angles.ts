import type { GraphPoint, GraphPoints } from '@/design/graph/series';

/** What a graph draws, and what its line has to say. */
export interface Series {
  points: GraphPoints;
  /** A value on the line as it was measured. */
  asMeasured: (value: number) => number;
}

const FULL = 360;
const HALF = 180;
/** How far a line may go on beyond the range of its angles. One that goes farther has turned a circle. */
const BEYOND = 90;

/**
 * Angles, each told so that the line from the one before goes the shorter way round: a boat that sails before the wind
 * has it at 175 degrees, then at -175, and never ahead.
 */
export const angleSeries = (measured: readonly GraphPoint[]): Series => {
  const lowest = measured.some(({ value }) => value < 0) ? -HALF : 0;
  let last = measured[0]?.value ?? 0;
  const points = measured.map(({ time, value }) => {
    const near = value + FULL * Math.round((last - value) / FULL);
    last = near >= lowest - BEYOND && near <= lowest + FULL + BEYOND ? near : value;
    return { time, value: last };
  });
  return { points, asMeasured: (value) => value - FULL * Math.floor((value - lowest) / FULL) };
};
