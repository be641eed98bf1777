import type { Polygon } from '../geometry/rings';
import { metresAcross } from '../geometry/world';

/** Across the world; each square is some 40 km wide at the equator. */
const SQUARES = 1024;

/** Where a parallel meets the shores, from west to east: land lies between the first two, and so on. */
const crossings = (land: Polygon[], y: number): number[] => {
  const found: number[] = [];
  for (const ring of land.flat()) {
    let [fromX, fromY] = ring.at(-1) ?? [0, 0];
    for (const [toX, toY] of ring) {
      if (fromY <= y !== toY <= y) {
        found.push(fromX + ((y - fromY) / (toY - fromY)) * (toX - fromX));
      }
      [fromX, fromY] = [toX, toY];
    }
  }
  return found.sort((one, other) => one - other);
};

/**
 * How far the open sea reaches: kilometres to the nearest land, smooth enough to draw depth lines of it.
 * It knows nothing smaller than a large island.
 */
export class OpenSea {
  private readonly kilometres = new Float32Array(SQUARES * SQUARES).fill(Infinity);

  constructor(land: Polygon[]) {
    for (let row = 0; row < SQUARES; row++) {
      const shores = crossings(land, (row + 0.5) / SQUARES);
      for (let index = 0; index + 1 < shores.length; index += 2) {
        const from = Math.max(0, Math.ceil((shores[index] ?? 0) * SQUARES - 0.5));
        const to = Math.ceil((shores[index + 1] ?? 0) * SQUARES - 0.5);
        this.kilometres.fill(0, row * SQUARES + from, row * SQUARES + Math.min(SQUARES, to));
      }
    }
    for (let round = 0; round < 2; round++) {
      this.sweep(1);
      this.sweep(-1);
    }
  }

  private sweep(direction: 1 | -1) {
    const { kilometres } = this;
    for (let line = 0; line < SQUARES; line++) {
      const row = direction === 1 ? line : SQUARES - 1 - line;
      const across = metresAcross((row + 0.5) / SQUARES) / SQUARES / 1000;
      const before = row - direction;
      // Twice around the world, so that the sea goes on across the date line.
      for (let place = 0; place < 2 * SQUARES; place++) {
        const column = (direction * place) & (SQUARES - 1);
        const behind = (column - direction) & (SQUARES - 1);
        const ahead = (column + direction) & (SQUARES - 1);
        const index = row * SQUARES + column;
        let least = Math.min(kilometres[index] ?? 0, (kilometres[row * SQUARES + behind] ?? 0) + across);
        if (before >= 0 && before < SQUARES) {
          const near = before * SQUARES;
          const straight = (kilometres[near + column] ?? 0) + across;
          const aslant = Math.min(kilometres[near + behind] ?? 0, kilometres[near + ahead] ?? 0);
          least = Math.min(least, straight, aslant + across * Math.SQRT2);
        }
        kilometres[index] = least;
      }
    }
  }

  at(x: number, y: number): number {
    const column = x * SQUARES - 0.5;
    const row = y * SQUARES - 0.5;
    const left = Math.floor(column);
    const top = Math.floor(row);
    const across = weights(column - left);
    const down = weights(row - top);
    let sum = 0;
    for (let j = 0; j < 4; j++) {
      const line = Math.min(SQUARES - 1, Math.max(0, top + j - 1)) * SQUARES;
      for (let i = 0; i < 4; i++) {
        const value = this.kilometres[line + ((left + i - 1) & (SQUARES - 1))] ?? 0;
        sum += value * (across[i] ?? 0) * (down[j] ?? 0);
      }
    }
    return sum;
  }
}

/** Of a cubic B-spline: no kink betrays the squares. */
const weights = (part: number): [number, number, number, number] => {
  const rest = 1 - part;
  return [
    rest ** 3 / 6,
    (3 * part ** 3 - 6 * part ** 2 + 4) / 6,
    (3 * rest ** 3 - 6 * rest ** 2 + 4) / 6,
    part ** 3 / 6,
  ];
};
