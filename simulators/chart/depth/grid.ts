import type { Box } from '../geometry/world';

/** Evenly spaced points over a part of the world, row by row from its north-western corner. */
export interface Grid {
  columns: number;
  rows: number;
  minX: number;
  minY: number;
  /** From one point to the next. */
  step: number;
}

/** Covers a square with `parts` steps, and goes on for `beyond` steps on each side. */
export const gridOver = ({ minX, minY, maxX }: Box, parts: number, beyond: number): Grid => {
  const step = (maxX - minX) / parts;
  return {
    columns: parts + 1 + 2 * beyond,
    rows: parts + 1 + 2 * beyond,
    minX: minX - beyond * step,
    minY: minY - beyond * step,
    step,
  };
};

/**
 * From the places that contour lines have, where the first point of a grid lies at 0.5, to the units of the tile
 * that the grid covers but for `beyond` points on each side.
 */
export const gridToTile = (grid: Grid, beyond: number, extent: number) => {
  const unit = extent / (grid.columns - 1 - 2 * beyond);
  const place = (value: number) => Math.round((value - 0.5 - beyond) * unit);
  return ([column, row]: readonly [number, number]): [number, number] => [place(column), place(row)];
};
