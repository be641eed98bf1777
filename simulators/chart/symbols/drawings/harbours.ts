/*
 * Drawings of harbours, marinas, anchorages, reserves and moorings, keyed by symbol name. The
 * first two are white figures on a blue board, the others have outlines of their own.
 */
import { type Drawing, disc, MAGENTA, type Shape } from './shapes';

const BLUE = '#1c5f9c';
/**
 * Made for the board of 22 by 22; the anchorage has its own path for a box of 20.
 */
const ANCHOR = 'M11 9.2v9.4m-5.2 -4.2a5.3 5.3 0 0 0 10.4 0M8.4 11h5.2';

/**
 * The shape is spread last, so its own values win: the marina's sails keep a width of 0.4, while
 * the harbour's anchor takes 1.6.
 */
const board = (fill: string, ...shapes: Shape[]): Drawing => ({
  width: 22,
  height: 22,
  shapes: [
    { outline: disc(11, 11, 9.8), fill, stroke: '#ffffff', width: 1.4 },
    ...shapes.map((shape) => ({ stroke: '#ffffff', width: 1.6, ...shape })),
  ],
});

export const HARBOURS: Record<string, Drawing> = {
  harbour: board(BLUE, { outline: disc(11, 6.8, 1.6) }, { outline: ANCHOR }),
  marina: board(
    BLUE,
    { outline: 'M11.6 4.6v9.2h5c-0.6 -4 -2.4 -7 -5 -9.2z', fill: '#ffffff', width: 0.4 },
    { outline: 'M9.8 7v6.8h-4c0.4 -2.8 1.8 -5 4 -6.8z', fill: '#ffffff', width: 0.4 },
    { outline: 'M5.4 15.6h11.2l-1.6 2h-8z', fill: '#ffffff', width: 0.4 },
  ),
  anchorage: {
    width: 20,
    height: 20,
    shapes: [
      { outline: disc(10, 4, 1.8), stroke: MAGENTA, width: 1.6 },
      { outline: 'M10 6v11m-6 -5a6.2 6.2 0 0 0 12 0M7 8.4h6', stroke: MAGENTA, width: 1.6 },
    ],
  },
  reserve: {
    width: 20,
    height: 20,
    shapes: [
      { outline: disc(10, 10, 8.6), fill: '#ffffff', stroke: MAGENTA, width: 1.6 },
      {
        outline: 'M5.4 14.6c0 -6 3.4 -9 9.4 -9.2c0 6 -3.4 9.4 -9.4 9.2zM5.4 14.6l5.4 -5.2',
        stroke: MAGENTA,
        width: 1.5,
      },
    ],
  },
  mooring: {
    width: 16,
    height: 16,
    shapes: [
      { outline: disc(8, 9, 4.6), fill: '#ffffff', stroke: BLUE, width: 1.6 },
      { outline: disc(8, 2.8, 1.6), stroke: BLUE, width: 1.2 },
    ],
  },
};
