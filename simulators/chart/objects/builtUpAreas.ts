import { contours } from 'd3-contour';
import type { Depths } from '../depth/depths';
import { hills } from '../geometry/chance';
import { type Ring, smoothRing } from '../geometry/rings';
import { metresAcross } from '../geometry/world';
import type { Town } from './towns';

/** Metres from the middle of a town to its last houses. */
const radiusOf = ({ population }: Town) => 9 * Math.sqrt(Math.max(population, 900));

/** How much farther than that they sprawl at most. */
const SPRAWL = 1.35;

/** Water ends a town so surely that its edge stays ashore. */
const WATER = -5;

/** Where houses stand, in places of the depths' grid. */
export const builtUpAreas = ({ grid, metres }: Depths, towns: readonly Town[]): Ring[][] => {
  const { columns, rows, minX, minY, step } = grid;
  const density = new Array<number>(columns * rows).fill(-1);
  const metre = 1 / metresAcross(minY) / step;
  for (const town of towns) {
    const reach = radiusOf(town) * metre;
    const [middleColumn, middleRow] = [(town.x - minX) / step, (town.y - minY) / step];
    const farthest = SPRAWL * reach;
    const lastRow = Math.min(rows - 1, middleRow + farthest);
    const lastColumn = Math.min(columns - 1, middleColumn + farthest);
    for (let row = Math.max(0, Math.ceil(middleRow - farthest)); row <= lastRow; row++) {
      for (let column = Math.max(0, Math.ceil(middleColumn - farthest)); column <= lastColumn; column++) {
        const index = row * columns + column;
        const away = Math.hypot(column - middleColumn, row - middleRow) / reach;
        const [x, y] = [minX + column * step, minY + row * step];
        const sprawl = 0.35 * hills(x, y, 14, 95) + 0.25 * hills(x, y, 16, 96);
        density[index] = Math.max(density[index] ?? -1, 0.75 - away + sprawl);
      }
    }
  }
  const ashore = density.map((houses, index) => ((metres[index] ?? 0) > 0 ? WATER : houses));
  const [area] = contours().size([columns, rows]).thresholds([0])(ashore);
  return (area?.coordinates ?? []).map((rings) =>
    rings.map((ring) => smoothRing(ring.map(([x = 0, y = 0]): [number, number] => [x, y]))),
  );
};
