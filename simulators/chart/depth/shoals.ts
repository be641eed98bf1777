import { chance } from '../geometry/chance';
import type { Box } from '../geometry/world';

/** A hill under water that stands out of the sea bed around it. */
export interface Shoal {
  x: number;
  y: number;
  /** From its top to where it ends, in parts of the world. */
  radius: number;
  /** Metres of water over its top, below zero when it dries. */
  top: number;
  /** Always the same for the same shoal. */
  id: number;
}

/** One square of this zoom in four has a shoal: at 60° north they are 600 m wide. */
const SHOAL_ZOOM = 15;
const SHARE = 0.26;
export const LARGEST_SHOAL = 0.45 * 2 ** -SHOAL_ZOOM;

const shoalOf = (column: number, row: number): Shoal | undefined => {
  if (chance(column, row, 10) > SHARE) {
    return undefined;
  }
  const size = chance(column, row, 11);
  return {
    x: (column + 0.2 + 0.6 * chance(column, row, 12)) * 2 ** -SHOAL_ZOOM,
    y: (row + 0.2 + 0.6 * chance(column, row, 13)) * 2 ** -SHOAL_ZOOM,
    radius: (0.27 + 0.73 * size) * LARGEST_SHOAL,
    top: 16 * chance(column, row, 14) ** 1.6 - 0.4,
    id: (column % 2 ** 15) * 2 ** 15 + row,
  };
};

export const shoalsIn = ({ minX, minY, maxX, maxY }: Box): Shoal[] => {
  const scale = 2 ** SHOAL_ZOOM;
  const shoals: Shoal[] = [];
  for (let row = Math.floor(minY * scale) - 1; row <= maxY * scale + 1; row++) {
    for (let column = Math.floor(minX * scale) - 1; column <= maxX * scale + 1; column++) {
      const shoal = shoalOf(column, row);
      if (shoal) {
        shoals.push(shoal);
      }
    }
  }
  return shoals;
};
