/*
 * Measures how far each point of a grid is from a shore given as loose pieces, four numbers each.
 * Points around each piece are measured directly, and sweeps then hand the nearest piece on from
 * point to point. Separately, the places where pieces cross each row are collected, and counting
 * them from the west tells land from sea. Both results meet at the end, where distances become
 * metres and get their sign.
 */
import { metresAcross } from '../geometry/world';
import type { Grid } from './grid';

/** Square of the distance from a point to the piece of shore that begins at `at`. */
const squareTo = (shores: Float64Array, at: number, x: number, y: number): number => {
  const fromX = shores[at] ?? 0;
  const fromY = shores[at + 1] ?? 0;
  const alongX = (shores[at + 2] ?? 0) - fromX;
  const alongY = (shores[at + 3] ?? 0) - fromY;
  const length = alongX * alongX + alongY * alongY;
  // A piece of no length would divide zero by zero, so its start stands for all of it.
  const part = length ? ((x - fromX) * alongX + (y - fromY) * alongY) / length : 0;
  const near = Math.min(1, Math.max(0, part));
  const awayX = fromX + near * alongX - x;
  const awayY = fromY + near * alongY - y;
  return awayX * awayX + awayY * awayY;
};

/** Each point learns of the nearest shore from its neighbours, in four sweeps over the grid. */
const NEIGHBOURS = [
  [-1, 0],
  [0, -1],
  [-1, -1],
  [1, -1],
] as const;

/**
 * Metres from each point of a grid to the nearest shore, up to `farthest`; on land they count below zero.
 * The grid has to reach that far beyond the part that matters.
 */
export const shoreDistance = (shores: Float64Array, grid: Grid, farthest: number): Float32Array => {
  const { columns, rows, minX, minY, step } = grid;
  const nearest = new Int32Array(columns * rows).fill(-1);
  const squares = new Float64Array(columns * rows).fill(Infinity);
  const crossings: number[][] = Array.from({ length: rows }, () => []);

  // Measures to the piece itself instead of adding up steps, so no error grows as a piece is
  // handed on.
  const offer = (column: number, row: number, shore: number) => {
    const index = row * columns + column;
    const square = squareTo(shores, shore, minX + column * step, minY + row * step);
    if (square < (squares[index] ?? 0)) {
      squares[index] = square;
      nearest[index] = shore;
    }
  };

  for (let at = 0; at < shores.length; at += 4) {
    const fromX = ((shores[at] ?? 0) - minX) / step;
    const fromY = ((shores[at + 1] ?? 0) - minY) / step;
    const toX = ((shores[at + 2] ?? 0) - minX) / step;
    const toY = ((shores[at + 3] ?? 0) - minY) / step;
    const top = Math.min(fromY, toY);
    const bottom = Math.max(fromY, toY);
    // The upper end counts and the lower one doesn't, so a corner where the coast runs on
    // downwards is counted once: pieces from row 2 to 5 and from 5 to 7 cross row 5 only in the
    // second. A level piece crosses nothing, which also avoids dividing by zero.
    for (let row = Math.max(0, Math.ceil(top)); row < bottom && row < rows; row++) {
      crossings[row]?.push(fromX + ((row - fromY) / (toY - fromY)) * (toX - fromX));
    }
    // Pieces wholly outside the grid reach no point here, though their crossings above still count
    // for the sign.
    const left = Math.max(0, Math.floor(Math.min(fromX, toX)));
    const right = Math.min(columns - 1, Math.ceil(Math.max(fromX, toX)));
    const last = Math.min(rows - 1, Math.ceil(bottom));
    for (let row = Math.max(0, Math.floor(top)); row <= last; row++) {
      for (let column = left; column <= right; column++) {
        offer(column, row, at);
      }
    }
  }

  // The neighbours are mirrored along with the direction, so those looked at have already had
  // their turn in this sweep.
  const sweep = (rightwards: 1 | -1, downwards: 1 | -1) => {
    for (let line = 0; line < rows; line++) {
      const row = downwards === 1 ? line : rows - 1 - line;
      for (let place = 0; place < columns; place++) {
        const column = rightwards === 1 ? place : columns - 1 - place;
        for (const [right, down] of NEIGHBOURS) {
          const otherColumn = column + right * rightwards;
          const otherRow = row + down * downwards;
          if (otherColumn >= 0 && otherColumn < columns && otherRow >= 0 && otherRow < rows) {
            const shore = nearest[otherRow * columns + otherColumn] ?? -1;
            if (shore >= 0 && shore !== nearest[row * columns + column]) {
              offer(column, row, shore);
            }
          }
        }
      }
    }
  };
  sweep(1, 1);
  sweep(-1, -1);
  sweep(-1, 1);
  sweep(1, -1);

  const metres = new Float32Array(columns * rows);
  for (let row = 0; row < rows; row++) {
    const scale = metresAcross(minY + row * step);
    // Without the comparison, numbers would be sorted as text.
    const banks = (crossings[row] ?? []).sort((one, other) => one - other);
    let crossed = 0;
    for (let column = 0; column < columns; column++) {
      // With banks at 3.2 and 7.5, columns 4 to 7 have crossed one and are land; from column 8 on
      // it is sea again.
      while (crossed < banks.length && (banks[crossed] ?? 0) <= column) {
        crossed++;
      }
      // A point that no piece has reached is still at infinity and gets `farthest`.
      const distance = Math.min(farthest, Math.sqrt(squares[row * columns + column] ?? 0) * scale);
      metres[row * columns + column] = crossed % 2 ? -distance : distance;
    }
  }
  return metres;
};
