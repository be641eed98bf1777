/*
 * Fills the land row by row with the even-odd rule: it collects where the outlines cross the
 * middle of a row of pixels, sorts the crossings and fills between each pair.
 */
import { EXTENT } from '../tiles/tileGeometry';

/** Which pixels of a tile are land, from the outlines of the land in it. */
export const landMask = (outlines: [number, number][][], size: number): Uint8Array => {
  const mask = new Uint8Array(size * size);
  for (let row = 0; row < size; row++) {
    const y = ((row + 0.5) * EXTENT) / size;
    const shores: number[] = [];
    for (const ring of outlines) {
      let [fromX, fromY] = ring.at(-1) ?? [0, 0];
      for (const [toX, toY] of ring) {
        // Half-open, so a corner exactly on y counts once and a level edge not at all, which also
        // keeps the division below from dividing by zero.
        if (fromY <= y !== toY <= y) {
          shores.push(((fromX + ((y - fromY) / (toY - fromY)) * (toX - fromX)) * size) / EXTENT - 0.5);
        }
        [fromX, fromY] = [toX, toY];
      }
    }
    shores.sort((one, other) => one - other);
    for (let index = 0; index + 1 < shores.length; index += 2) {
      const from = Math.max(0, Math.ceil(shores[index] ?? 0));
      const to = Math.min(size, Math.ceil(shores[index + 1] ?? 0));
      if (to > from) {
        mask.fill(1, row * size + from, row * size + to);
      }
    }
  }
  return mask;
};
