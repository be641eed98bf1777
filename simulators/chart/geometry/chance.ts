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

const ease = (part: number) => part * part * (3 - 2 * part);

/** Smooth hills and valleys between -1 and 1; `zoom` makes them as wide as a tile of that zoom. */
export const hills = (x: number, y: number, zoom: number, purpose = 0): number => {
  const scale = 2 ** zoom;
  const left = Math.floor(x * scale);
  const top = Math.floor(y * scale);
  const right = ease(x * scale - left);
  const down = ease(y * scale - top);
  const upper = chance(left, top, purpose) * (1 - right) + chance(left + 1, top, purpose) * right;
  const lower = chance(left, top + 1, purpose) * (1 - right) + chance(left + 1, top + 1, purpose) * right;
  return 2 * (upper * (1 - down) + lower * down) - 1;
};
