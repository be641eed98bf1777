import { chance } from '../geometry/chance';
import { type Ring, roundCorners } from '../geometry/rings';
import { metresAcross, type WorldPoint } from '../geometry/world';

/** Metres between the corners of a coast that looks natural close by. */
const FINEST = 35;
/** How far a coast leaves the straight line between two corners, as a part of their distance. */
const ROUGHNESS = 0.32;
const UNITS = 2 ** 26;

/** Longer pieces are straight in truth, as the edges are along which the data was cut. */
const LONGEST_BEND = 2500;
/** Metres from a corner that are rounded off at most. */
const WIDEST_CORNER = 200;

/** The data's coast runs straight for hundreds of metres. This one has the bays and rocks of a real shore. */
export const naturalCoast = (ring: Ring): Ring => {
  const metre = 1 / metresAcross(ring[0]?.[1] ?? 0.5);
  const natural: Ring = [];

  const roughen = (from: WorldPoint, to: WorldPoint) => {
    const acrossX = to[0] - from[0];
    const acrossY = to[1] - from[1];
    const length = Math.hypot(acrossX, acrossY) / metre;
    if (length <= FINEST) {
      natural.push(from);
      return;
    }
    const x = (from[0] + to[0]) / 2;
    const y = (from[1] + to[1]) / 2;
    const bend = length > LONGEST_BEND ? 0 : ROUGHNESS;
    const aside = (chance(Math.round(x * UNITS), Math.round(y * UNITS)) - 0.5) * bend;
    const middle: WorldPoint = [x - aside * acrossY, y + aside * acrossX];
    roughen(from, middle);
    roughen(middle, to);
  };

  const corners = roundCorners(ring, WIDEST_CORNER * metre);
  corners.forEach((corner, index) => {
    roughen(corner, corners[(index + 1) % corners.length] ?? corner);
  });
  return natural;
};
