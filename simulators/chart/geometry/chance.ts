/**
 * Chance that always falls the same way: from whole numbers to a number from 0 up to 1. Everything on the
 * chart that no data tells is decided by it, so that a chart drawn again is the same chart.
 */
export const chance = (x: number, y: number, purpose = 0): number => {
  let mixed = Math.imul(x, 0x27d4eb2d) ^ Math.imul(y, 0x165667b1) ^ Math.imul(purpose + 1, 0x9e3779b1);
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0x85ebca6b);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 0xc2b2ae35);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
};

/** Between the squares in which `x` and `y` count and the triangles that hills stand on. */
const SKEW = (Math.sqrt(3) - 1) / 2;
const UNSKEW = (3 - Math.sqrt(3)) / 6;

const DIRECTIONS = 16;
const SLOPES_RIGHT = Float64Array.from({ length: DIRECTIONS }, (_, part) => Math.cos((part * Math.PI) / 8));
const SLOPES_DOWN = Float64Array.from({ length: DIRECTIONS }, (_, part) => Math.sin((part * Math.PI) / 8));

/** What the slope at one corner of a triangle adds at a distance from it. */
const slopeAt = (column: number, row: number, purpose: number, right: number, down: number): number => {
  const nearness = 0.5 - right * right - down * down;
  if (nearness <= 0) {
    return 0;
  }
  const direction = (chance(column, row, purpose) * DIRECTIONS) | 0;
  const slope = (SLOPES_RIGHT[direction] ?? 0) * right + (SLOPES_DOWN[direction] ?? 0) * down;
  return nearness * nearness * nearness * nearness * slope;
};

/** Brings the sum of three slopes to between -1 and 1. */
const HEIGHT = 99;
/** Of a hill, as a part of the tile that it takes up with the valley beside it. */
const WIDTH = 0.7;

/**
 * Smooth hills and valleys between -1 and 1; `zoom` makes them as wide as a tile of that zoom. They stand on triangles,
 * as those on squares would draw square depth lines.
 */
export const hills = (x: number, y: number, zoom: number, purpose = 0): number => {
  const scale = WIDTH * 2 ** zoom;
  const skew = (x + y) * scale * SKEW;
  const column = Math.floor(x * scale + skew);
  const row = Math.floor(y * scale + skew);
  const unskew = (column + row) * UNSKEW;
  const right = x * scale - column + unskew;
  const down = y * scale - row + unskew;
  const stepRight = right > down ? 1 : 0;
  const stepDown = 1 - stepRight;
  return (
    HEIGHT *
    (slopeAt(column, row, purpose, right, down) +
      slopeAt(
        column + stepRight,
        row + stepDown,
        purpose,
        right - stepRight + UNSKEW,
        down - stepDown + UNSKEW,
      ) +
      slopeAt(column + 1, row + 1, purpose, right - 1 + 2 * UNSKEW, down - 1 + 2 * UNSKEW))
  );
};
