/*
 * Checks where the frame lies on each kind of screen, how it turns into bounds and back, and which
 * zooms are close enough. The surfaces are made up of plain numbers, so no map is needed.
 */
import { expect, it } from 'vitest';
import type { Bounds } from '@/chart/camera/viewport';
import {
  getBoundsFromArea,
  getDownloadAreaSize,
  getInitialBounds,
  getMarginLeft,
  getMarginTop,
  normalizeLongitude,
  validateArea,
} from './selectionFrame';

/**
 * The sheet covers nothing on an upright phone only, as in useCoveredWidth.
 */
const surface = (isTablet: boolean, width: number, height: number, sheet = 375) => ({
  isTablet,
  isLandscape: width > height,
  width,
  height,
  covered: width < height && !isTablet ? 0 : sheet,
});
const phone = surface(false, 390, 650);

// Size, left and top. For 844 by 390: the side is 390 - 32 = 358, and left is 375 + 16 + (844 -
// 375 - 358) / 2 = 446.5.
it.each([
  ['phone', phone, [358, 16, 146]],
  ['phone on its side', surface(false, 844, 390), [358, 446.5, 16]],
  ['phone on its side, beside a wider sheet', surface(false, 932, 430, 430 + 59), [398, 527.5, 16]],
  ['tablet', surface(true, 768, 1004), [736, 16, 16]],
  ['tablet on its side', surface(true, 1180, 820), [773, 391, 16]],
])('places the frame on a %s', (_name, on, placed) => {
  expect([getDownloadAreaSize(on), getMarginLeft(on), getMarginTop(on)]).toEqual(placed);
});

const close = (bounds: number[][]) => bounds.map((corner) => corner.map((value) => expect.closeTo(value, 5)));

it('chooses what lies under the frame', () => {
  const visible: Bounds = [
    [10, 58],
    [12, 61],
  ];
  // The west is 10 + 2 * 16 / 390 = 10.08205; latitudes are not linear, as they go through the
  // projection.
  const chosen = close([
    [10.08205, 58.69721],
    [11.91795, 60.34927],
  ]);
  expect(getBoundsFromArea(visible, phone)).toEqual(chosen);
  // Swapped corners have to give the same area.
  expect(getBoundsFromArea([visible[1], visible[0]], phone)).toEqual(chosen);
});

it('chooses over the date line, and shows the area in its place again', () => {
  const visible: Bounds = [
    [170, -5],
    [-170, 5],
  ];
  // The west of 170 is told as -190, so that it stays below the east.
  const [[west, south], [east, north]] = getBoundsFromArea(visible, phone);
  expect([west, east]).toEqual([expect.closeTo(-189.18, 2), expect.closeTo(-170.82, 2)]);
  const [[shownWest], [shownEast]] = getInitialBounds(
    [
      [west, south],
      [east, north],
    ],
    phone,
  );
  expect([shownWest, shownEast]).toEqual([expect.closeTo(-190), expect.closeTo(-170)]);
});

it.each([
  [-190, 170],
  [180, -180],
  [190.25, -169.75],
  [10, 10],
])('tells the meridian of %d from -180 to 180', (longitude, normal) => {
  expect(normalizeLongitude(longitude)).toBe(normal);
});

it.each([
  [5.99, false, true],
  [6, false, false],
  [6.5, true, true],
  [7, true, false],
  [undefined, false, true],
])('wants a closer look at zoom %s (tablet: %s): %s', (zoom, isTablet, isTooFar) => {
  expect(validateArea(zoom, isTablet)?.reason).toBe(isTooFar ? 'zoom_error' : undefined);
});
