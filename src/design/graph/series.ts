import { bisector } from 'd3-array';
import type { TimeWindow } from './timeWindow';

export interface GraphPoint {
  /** In milliseconds since 1970. */
  time: number;
  value: number;
}

/** In the order of their times. */
export type GraphPoints = readonly GraphPoint[];

const byTime = bisector(({ time }: GraphPoint) => time);

/** The value at a time: between two points on the straight line, before the first and after the last as there. */
export const valueAt = (points: GraphPoints, time: number): number | undefined => {
  const next = byTime.right(points, time);
  const before = points[next - 1];
  const after = points[next];
  if (!before || !after) return (before ?? after)?.value;
  const share = (time - before.time) / (after.time - before.time);
  return before.value + share * (after.value - before.value);
};

/** From the smallest to the largest value, as a graph's `values`. Equal ones get room around them. */
export const valuesOf = (points: GraphPoints): readonly [number, number] => {
  let least = Number.POSITIVE_INFINITY;
  let most = Number.NEGATIVE_INFINITY;
  for (const { value } of points) {
    least = Math.min(least, value);
    most = Math.max(most, value);
  }
  if (least > most) return [0, 1];
  return least === most ? [least - 1, most + 1] : [least, most];
};

/**
 * What can be seen of the points between two times on so many columns: where many fall into one, its lowest and its
 * highest. The neighbours on both sides stay, for the line to reach the edges.
 */
export const thinOut = (points: GraphPoints, { from, to }: TimeWindow, columns: number): GraphPoints => {
  const seen = points.slice(Math.max(0, byTime.left(points, from) - 1), byTime.right(points, to) + 1);
  if (seen.length <= 2 * columns) return seen;

  const thinned: GraphPoint[] = [];
  const columnOf = ({ time }: GraphPoint) => Math.floor(((time - from) / (to - from)) * columns);
  for (let next = 0; next < seen.length; ) {
    let lowest = seen[next]!;
    let highest = lowest;
    const column = columnOf(lowest);
    for (next += 1; next < seen.length && columnOf(seen[next]!) === column; next += 1) {
      const point = seen[next]!;
      if (point.value < lowest.value) lowest = point;
      if (point.value > highest.value) highest = point;
    }
    if (lowest === highest) thinned.push(lowest);
    else thinned.push(...(lowest.time < highest.time ? [lowest, highest] : [highest, lowest]));
  }
  return thinned;
};
