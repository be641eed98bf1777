import { type Depths, depthAt, hasRoom, writtenDepth } from '../depth/depths';
import { shoalsIn } from '../depth/shoals';
import { chance } from '../geometry/chance';
import { type Box, tileBox } from '../geometry/world';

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

/** From this view on a shoal is wide enough for a figure. */
const SHOALS_FROM = 12;

/** What a boat has to know of a shoal is how little water is over it. */
const overShoals = (depths: Depths, box: Box, fromZoom: number): Sounding[] =>
  shoalsIn(box)
    .filter(({ x, y }) => x >= box.minX && x < box.maxX && y >= box.minY && y < box.maxY)
    .filter((shoal) => hasRoom(shoal, depthAt(depths, shoal.x, shoal.y, 'bed')))
    .map(({ x, y }) => ({ x, y, metres: writtenDepth(depthAt(depths, x, y)), fromZoom }))
    .filter(({ metres }) => metres >= SHALLOWEST);

/** Depths in figures, strewn so that they don't look like a grid, with room for more of them the closer one looks. */
export const soundingsIn = (
  depths: Depths,
  lines: readonly number[],
  { z, x, y }: { z: number; x: number; y: number },
  closestView: number,
): Sounding[] => {
  const box = tileBox(z, x, y);
  const { minX, minY } = box;
  // Where figures are in each other's way, the first one stays.
  const soundings = z < SHOALS_FROM ? [] : overShoals(depths, box, z);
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
          best = { ...place, metres: writtenDepth(found.metres), fromZoom };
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
