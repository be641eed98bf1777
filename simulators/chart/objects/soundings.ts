import { type Depths, depthAt } from '../depth/depths';
import { chance } from '../geometry/chance';
import { tileBox } from '../geometry/world';

export interface Sounding {
  x: number;
  y: number;
  metres: number;
  /** The widest view that has room for it. */
  fromZoom: number;
}

/** As many stand side by side in a tile. */
const SIDE = 9;
/** Half the room that a figure takes up, as parts of a tile. */
const WIDTH = 0.02;
const HEIGHT = 0.014;
/** With less water than that a figure would touch the shore, or a rock too small for the depths' grid. */
const SHALLOWEST = 0.4;
/** Places to try for each of them. */
const TRIES = 4;

/** Nothing on land; otherwise how deep it is, and whether a depth line would run through the figure. */
const look = (depths: Depths, lines: readonly number[], x: number, y: number, size: number) => {
  const metres = depthAt(depths, x, y);
  const around = [-1, 1].flatMap((right) =>
    [-1, 0, 1].map((down) => depthAt(depths, x + right * WIDTH * size, y + down * HEIGHT * size)),
  );
  const [least, most] = [Math.min(metres, ...around), Math.max(metres, ...around)];
  return least < SHALLOWEST
    ? undefined
    : { metres, isClear: !lines.some((line) => line > least && line <= most) };
};

/** Depths in figures, strewn so that they don't look like a grid, with room for more of them the closer one looks. */
export const soundingsIn = (
  depths: Depths,
  lines: readonly number[],
  { z, x, y }: { z: number; x: number; y: number },
  closestView: number,
): Sounding[] => {
  const { minX, minY } = tileBox(z, x, y);
  const soundings: Sounding[] = [];
  for (let fromZoom = z; fromZoom <= closestView; fromZoom++) {
    const side = SIDE * 2 ** (fromZoom - z);
    const size = 2 ** -fromZoom;
    for (let index = 0; index < side * side; index++) {
      const column = index % side;
      const row = Math.floor(index / side);
      let best: Sounding | undefined;
      for (let attempt = 0; attempt < TRIES; attempt++) {
        const purpose = 40 + 30 * attempt + fromZoom;
        const [across, down] = [x * side + column, y * side + row];
        const place = {
          x: minX + ((column + 0.15 + 0.7 * chance(across, down, purpose)) / SIDE) * size,
          y: minY + ((row + 0.15 + 0.7 * chance(down, across, purpose)) / SIDE) * size,
        };
        const found = look(depths, lines, place.x, place.y, size);
        if (found && (found.isClear || !best)) {
          const metres = found.metres < 21 ? Math.round(found.metres * 10) / 10 : Math.round(found.metres);
          best = { ...place, metres, fromZoom };
        }
        if (found?.isClear) break;
      }
      if (best) {
        soundings.push(best);
      }
    }
  }
  return soundings;
};
