/*
 * Draws a town as a white dot with a dark rim.
 */
import { type Drawing, disc, INK } from './shapes';

export const TOWNS: Record<string, Drawing> = {
  town: {
    width: 8,
    height: 8,
    shapes: [{ outline: disc(4, 4, 2.6), fill: '#ffffff', stroke: INK, width: 1.3 }],
  },
};
