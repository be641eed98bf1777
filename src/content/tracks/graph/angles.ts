import { range } from 'd3-array';
import type { GraphPoint } from '@/design/graph/series';
import type { Series } from './useMeasurements';

const FULL = 360;
const HALF = 180;
/** A line that would need more degrees has turned circles, and begins anew. */
const WIDEST = 1.5 * FULL;

/** As many full turns on as bring an angle next to another one. */
const near = (angle: number, other: number) => angle + FULL * Math.round((other - angle) / FULL);

interface Line {
  points: GraphPoint[];
  least: number;
  most: number;
}

/** Angles in lines that go the shorter way round from one to the next. */
const linesOf = (measured: readonly GraphPoint[]) => {
  const lines: Line[] = [];
  for (const { time, value } of measured) {
    const line = lines.at(-1);
    const next = near(value, line?.points.at(-1)?.value ?? value);
    const [least, most] = [Math.min(line?.least ?? next, next), Math.max(line?.most ?? next, next)];
    if (line && most - least <= WIDEST) {
      line.points.push({ time, value: next });
      Object.assign(line, { least, most });
    } else {
      lines.push({ points: [{ time, value }], least: value, most: value });
    }
  }
  return lines;
};

const STEPS = [1, 2, 5, 10, 15, 30, 45, 90];

/** Round angles of a compass, four at most. */
const marksBetween = ([least, most]: readonly [number, number]) => {
  const step = STEPS.find((degrees) => most - least <= 4 * degrees) ?? HALF;
  return range(step * Math.ceil(least / step), most + step / HALF, step);
};

/**
 * What was measured in degrees. A boat that sails before the wind has it at 175, then at -175, and never ahead: there the
 * line goes on to 185, which is told as -175.
 */
export const angleSeries = (measured: readonly GraphPoint[]): Series => {
  const isSigned = measured.some(({ value }) => value < 0);
  const points = linesOf(measured).flatMap((line) => {
    const middle = (line.least + line.most) / 2;
    const turns = near(middle, isSigned ? 0 : HALF) - middle;
    return turns === 0 ? line.points : line.points.map(({ time, value }) => ({ time, value: value + turns }));
  });
  return {
    points,
    asMeasured: (value) =>
      isSigned ? value - FULL * Math.ceil((value - HALF) / FULL) : value - FULL * Math.floor(value / FULL),
    marksBetween,
  };
};
