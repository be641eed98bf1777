/*
 * Checks with plain numbers where panels and menus open, mostly near the edges of a window.
 */
import { expect, test } from 'vitest';
import { menuTop, panelLeft, panelSide } from './panelPlace';

// At 560 there are 800 - 560 - 48 = 192 below, over the least height of 180, so the side stays. At
// 700 only 52 are left and the panel changes sides.
test.each([
  ['bottom', 100, 'bottom'],
  ['bottom', 560, 'bottom'],
  ['bottom', 700, 'top'],
  ['top', 700, 'top'],
  ['top', 100, 'bottom'],
] as const)('a panel asked for at the %s of an anchor at %i opens at the %s', (asked, y, side) => {
  expect(panelSide(asked, { x: 0, y, width: 300, height: 48 }, 286, 800)).toBe(side);
});

// The last left edge with room is 390 - 8 - 235 = 147.
test.each([
  ['at the left', 20, 48, 20],
  ['at the right', 334, 48, 147],
  ['at the right edge, without a width', 390, 0, 147],
  ['wider than the panel', 20, 350, 20],
])('beside an anchor %s, a panel stays in the window', (_name, x, width, left) => {
  expect(panelLeft({ x, y: 0, width, height: 48 }, 235, 390)).toBe(left);
});

// At 380 a menu of 384 fits neither below nor above, so it starts at 792 - 384 = 408.
test.each([
  ['below an anchor', 100, 384, 148],
  ['above an anchor', 700, 384, 316],
  ['over an anchor in the middle', 380, 384, 408],
  ['from the top of a window that is too low', 380, 900, 8],
])('a menu opens %s', (_where, y, wanted, top) => {
  expect(menuTop({ x: 0, y, width: 48, height: 48 }, wanted, 8, 792)).toBe(top);
});
