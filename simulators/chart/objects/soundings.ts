import { type Depths, depthAt } from '../depth/depths';
import { chance } from '../geometry/chance';
import { tileBox } from '../geometry/world';

export interface Sounding {
  x: number;
  y: number;
  metres: number;
}

/** As many stand side by side in a tile. */
const SIDE = 9;

/** Depths in figures, strewn so that they don't look like a grid. */
export const soundingsIn = (depths: Depths, z: number, x: number, y: number): Sounding[] => {
  const { minX, minY, maxX } = tileBox(z, x, y);
  const step = (maxX - minX) / SIDE;
  const soundings: Sounding[] = [];
  for (let row = 0; row < SIDE; row++) {
    for (let column = 0; column < SIDE; column++) {
      const [across, down] = [x * SIDE + column, y * SIDE + row];
      const place = {
        x: minX + (column + 0.15 + 0.7 * chance(across, down, 40 + z)) * step,
        y: minY + (row + 0.15 + 0.7 * chance(across, down, 60 + z)) * step,
      };
      const metres = depthAt(depths, place.x, place.y);
      if (metres > 0.3) {
        soundings.push({ ...place, metres: metres < 21 ? Math.round(metres * 10) / 10 : Math.round(metres) });
      }
    }
  }
  return soundings;
};
