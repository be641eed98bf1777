import type { LngLat } from '../chart/geometry/world';

interface Bridge {
  ends: [LngLat, LngLat];
  /** Metres from the water to the bridge. */
  clearance: number;
}

/** Over the sounds around Tønsberg and Hvaler. */
const BRIDGES: Bridge[] = [
  {
    ends: [
      [10.4175, 59.173],
      [10.4175, 59.16],
    ],
    clearance: 32,
  },
  {
    ends: [
      [10.453, 59.235],
      [10.466, 59.238],
    ],
    clearance: 5,
  },
  {
    ends: [
      [10.962, 59.062],
      [10.985, 59.06],
    ],
    clearance: 12,
  },
];

/** Above zero when the three points turn to one side, below it when they turn to the other. */
const turn = ([ax, ay]: LngLat, [bx, by]: LngLat, [cx, cy]: LngLat) =>
  (bx - ax) * (cy - ay) - (by - ay) * (cx - ax);

const cross = (from: LngLat, to: LngLat, [left, right]: [LngLat, LngLat]) =>
  turn(from, to, left) > 0 !== turn(from, to, right) > 0 &&
  turn(left, right, from) > 0 !== turn(left, right, to) > 0;

/** Metres under the lowest bridge on a line; nothing when it passes none. */
export const lowestBridge = (line: LngLat[]): number | undefined => {
  const passed = BRIDGES.filter(({ ends }) =>
    line.some((point, index) => index > 0 && cross(line[index - 1] ?? point, point, ends)),
  );
  return passed.length ? Math.min(...passed.map(({ clearance }) => clearance)) : undefined;
};
