import { hills } from '../geometry/chance';
import { type Box, metresAcross } from '../geometry/world';
import { type Grid, gridOver } from './grid';
import type { OpenSea } from './openSea';
import { LARGEST_SHOAL, type Shoal, shoalsIn } from './shoals';
import { shoreDistance } from './shoreDistance';

/** Metres from the shore at which the open sea alone decides how deep it is. */
export const NEAR_SHORE = 3000;

const rising = (from: number, to: number, value: number): number => {
  const part = Math.min(1, Math.max(0, (value - from) / (to - from)));
  return part * part * (3 - 2 * part);
};

/** Hills of several sizes, each by the zoom that makes it and its weight. */
type Roughness = readonly (readonly [zoom: number, weight: number])[];

const STEEPNESS: Roughness = [
  [8, 0.8],
  [10, 0.5],
  [12, 0.55],
  [14, 0.45],
  [16, 0.25],
];
const UNEVENNESS: Roughness = [
  [7, 0.3],
  [9, 0.18],
  [11, 0.1],
];

/** A grid would see hills as single points when they are hardly wider than its steps. */
const rough = (x: number, y: number, sizes: Roughness, step: number): number =>
  sizes.reduce(
    (sum, [zoom, weight]) => (2 ** -zoom < 10 * step ? sum : sum + weight * hills(x, y, zoom, zoom)),
    0,
  );

/** The sea bed without its shoals: it falls away from the shore, here steeply and there hardly at all. */
const seaBed = (x: number, y: number, shore: number, openSea: OpenSea, step: number): number => {
  if (shore <= 0) {
    return shore / 25;
  }
  const fjord = 30 * (shore / 1000) ** 0.85 * Math.exp(rough(x, y, STEEPNESS, step));
  const kilometres = openSea.at(x, y);
  const unevenness = 1 + rough(x, y, UNEVENNESS, step);
  const open = (0.9 * kilometres + 3800 * rising(160, 480, kilometres)) * unevenness;
  return fjord + rising(0, NEAR_SHORE, shore) * open;
};

/** Where there is room for a shoal: in water that is neither a beach nor deep. */
export const hasRoom = (shoal: Shoal, bed: number) => bed > Math.max(4, shoal.top + 3) && bed < 55;

const raise = (depths: Float32Array, grid: Grid, shoal: Shoal) => {
  const { columns, rows, minX, minY, step } = grid;
  const middleColumn = (shoal.x - minX) / step;
  const middleRow = (shoal.y - minY) / step;
  const reach = shoal.radius / step;
  for (let row = Math.max(0, Math.ceil(middleRow - reach)); row < Math.min(rows, middleRow + reach); row++) {
    const first = Math.max(0, Math.ceil(middleColumn - reach));
    for (let column = first; column < Math.min(columns, middleColumn + reach); column++) {
      const index = row * columns + column;
      const bed = depths[index] ?? 0;
      const angle = Math.atan2(row - middleRow, column - middleColumn);
      const shape = 0.78 + 0.14 * Math.sin(2 * angle + shoal.id) + 0.08 * Math.sin(3 * angle - shoal.id);
      const away = Math.hypot(column - middleColumn, row - middleRow) / (reach * shape);
      if (away < 1 && hasRoom(shoal, bed)) {
        depths[index] = shoal.top + (bed - shoal.top) * rising(0, 1, away);
      }
    }
  }
};

/** Metres around a point over which its distance to the shore is evened out. */
const EVENED = 110;

/**
 * Halfway between two shores the distance has an edge like a roof's, which would bend depth lines sharply.
 * Close to the shore it stays exact.
 */
const withoutEdges = (distances: Float32Array, { columns, rows, step, minY }: Grid): Float32Array => {
  const reach = Math.round(EVENED / metresAcross(minY) / step);
  if (reach === 0) {
    return distances;
  }
  const evened = (values: Float32Array, along: number, lines: number, from: number, length: number) => {
    const result = new Float32Array(values.length);
    for (let line = 0; line < lines; line++) {
      const at = (place: number) =>
        values[line * from + Math.min(length - 1, Math.max(0, place)) * along] ?? 0;
      let sum = 0;
      for (let place = -reach; place <= reach; place++) sum += at(place);
      for (let place = 0; place < length; place++) {
        result[line * from + place * along] = sum / (2 * reach + 1);
        sum += at(place + reach + 1) - at(place - reach);
      }
    }
    return result;
  };
  const even = evened(evened(distances, 1, rows, columns, columns), columns, columns, 1, rows);
  return distances.map((distance, index) => {
    const share = rising(0.3 * EVENED, 2 * EVENED, distance);
    return distance + share * ((even[index] ?? 0) - distance);
  });
};

export interface Depths {
  grid: Grid;
  /** Metres of water at each point of the grid, below zero on land. */
  metres: Float32Array;
  /** The same before the shoals rose from it. */
  bed: Float32Array;
}

/** Between the points of the grid. What lies beyond it is as deep as its edge. */
export const depthAt = (depths: Depths, x: number, y: number, of: 'metres' | 'bed' = 'metres'): number => {
  const { columns, rows, minX, minY, step } = depths.grid;
  const column = Math.min(columns - 1.001, Math.max(0, (x - minX) / step));
  const row = Math.min(rows - 1.001, Math.max(0, (y - minY) / step));
  const at = Math.floor(row) * columns + Math.floor(column);
  const [right, down] = [column % 1, row % 1];
  const values = depths[of];
  const upper = (values[at] ?? 0) * (1 - right) + (values[at + 1] ?? 0) * right;
  const lower = (values[at + columns] ?? 0) * (1 - right) + (values[at + columns + 1] ?? 0) * right;
  return upper * (1 - down) + lower * down;
};

/** As a chart writes it: rounded down, for it must never promise water that isn't there. */
export const writtenDepth = (metres: number) => Math.floor(metres * 10) / 10;

/** Depths over a square, with `beyond` more points on each side. */
export const measureDepths = (
  box: Box,
  shores: Float64Array,
  openSea: OpenSea,
  parts: number,
  beyond: number,
): Depths => {
  const grid = gridOver(box, parts, beyond);
  const reach = Math.ceil(NEAR_SHORE / metresAcross((box.minY + box.maxY) / 2) / grid.step);
  const wide = gridOver(box, parts, beyond + reach);
  const distances = withoutEdges(shoreDistance(shores, wide, NEAR_SHORE), wide);
  const metres = new Float32Array(grid.columns * grid.rows);
  for (let row = 0; row < grid.rows; row++) {
    for (let column = 0; column < grid.columns; column++) {
      const shore = distances[(row + reach) * wide.columns + column + reach] ?? 0;
      metres[row * grid.columns + column] = seaBed(
        grid.minX + column * grid.step,
        grid.minY + row * grid.step,
        shore,
        openSea,
        grid.step,
      );
    }
  }
  const bed = metres.slice();
  const covered = {
    minX: grid.minX,
    minY: grid.minY,
    maxX: grid.minX + grid.columns * grid.step,
    maxY: grid.minY + grid.rows * grid.step,
  };
  // A wider view would step over them.
  const shoals = 3 * grid.step < LARGEST_SHOAL ? shoalsIn(covered) : [];
  for (const shoal of shoals) {
    raise(metres, grid, shoal);
  }
  return { grid, metres, bed };
};
