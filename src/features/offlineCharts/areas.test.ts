import { describe, expect, it } from 'vitest';
import type { Bounds } from '@/chart/camera/viewport';
import { getDownloadedArea, isLineInside, mergeAndCountTiles, overlaps, tilesOf, wktToBounds } from './areas';

const box = (west: number, south: number, east: number, north: number): Bounds => [
  [west, south],
  [east, north],
];

describe('the tiles of an area', () => {
  const fjord = box(10.2, 59, 11, 60);
  it.each([
    ['one area', [fjord], 18],
    ['told from any corner', [box(11, 60, 10.2, 59)], 18],
    ['twice the same', [fjord, fjord], 18],
    ['two that share a column', [fjord, box(11, 59, 11.7, 60)], 30],
    ['within one tile', [box(10.6, 59.6, 10.61, 59.61)], 1],
    ['from column 9 to 10', [box(-176.5, 59.6, -176.4, 59.61)], 2],
    ['over the date line', [box(-180.2, 0.1, -179.8, 0.2), box(179.8, 0.1, 179.9, 0.2)], 2],
  ])('%s', (_name, areas, count) => expect(mergeAndCountTiles(areas)).toBe(count));

  it('are reported column by column', () => {
    expect(tilesOf(fjord, 9)).toHaveLength(8);
    expect(tilesOf(box(-180.1, 0.1, -179.9, 0.8), 9)).toEqual([
      [511, 254],
      [511, 255],
      [0, 254],
      [0, 255],
    ]);
  });

  it('reach beyond what was asked for', () => {
    const [[west, south], [east, north]] = getDownloadedArea(box(10.6, 59.6, 10.61, 59.61));
    expect([west, east]).toEqual([expect.closeTo(10.546875), expect.closeTo(10.8984375)]);
    expect(south).toBeLessThan(59.6);
    expect(north).toBeGreaterThan(59.61);
    expect(north - south).toBeCloseTo(0.178, 2);
  });
});

it('reads what the engine says of a region', () => {
  expect(wktToBounds('POLYGON((10.5 -59.7, 10.5 59.9, 10.8 59.9, 10.8 -59.7, 10.5 -59.7))')).toEqual(
    box(10.5, -59.7, 10.8, 59.9),
  );
  expect(wktToBounds('10.5,59.7,10.8,59.9')).toBeUndefined();
});

const west = box(10, 59, 11, 60);
const east = box(11, 59, 12, 60);

it.each([
  ['the same again', [west], west, true],
  ['across the edge of two neighbours', [west, east], box(10.5, 59.2, 11.5, 59.8), true],
  ['a little beyond them', [west, east], box(10.5, 59.2, 11.5, 60.001), false],
  ['over the gap between two', [west, box(11.1, 59, 12, 60)], box(10.5, 59.2, 11.5, 59.8), false],
  ['nothing yet', [], west, false],
  ['told on the other side of the date line', [box(-185, 0, -175, 5)], box(176, 1, 179, 2), true],
])('tells whether an area is on board: %s', (_name, areas, bounds, isOnBoard) => {
  expect(overlaps(areas, bounds)).toBe(isOnBoard);
});

it.each([
  [
    'well inside',
    [
      [10.1, 59.1],
      [10.9, 59.9],
    ],
    true,
  ],
  [
    'over the edge of two neighbours',
    [
      [10.1, 59.1],
      [11.9, 59.9],
    ],
    true,
  ],
  [
    '400 m from the edge',
    [
      [10.5, 59.0036],
      [10.9, 59.5],
    ],
    false,
  ],
  [
    'out and back between two points',
    [
      [10.5, 59.5],
      [10.5, 60.5],
      [10.5, 59.6],
    ],
    false,
  ],
  ['nowhere', [], false],
])('tells whether a line can be sailed with what is on board: %s', (_name, line, isInside) => {
  expect(isLineInside(line, [west, east])).toBe(isInside);
});
