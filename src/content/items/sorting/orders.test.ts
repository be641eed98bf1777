import { beforeEach, expect, it } from 'vitest';
import { i18n, setLocale } from '@/i18n/texts';
import type { LineGeometry } from '@/measures/geodesy';
import { getGroupTitle, type SortedItem } from '@/measures/readable';
import { sortByLength } from './orders';

beforeEach(() => setLocale('en'));

it('names groups of long routes by whole nautical miles', () => {
  // To the east along the equator: a degree has sixty miles.
  const routes = [900, 60, 6].map((miles): SortedItem & { geometry: LineGeometry } => ({
    geometry: {
      coordinates: [
        [0, 0],
        [miles / 60, 0],
      ],
    },
  }));
  const sorting = { type: 'LENGTH', isReverse: false } as const;
  expect(sortByLength(routes, sorting).map((route) => getGroupTitle(route, sorting, i18n))).toEqual([
    'Up to 10 nm',
    'Up to 100 nm',
    'Up to 1000 nm',
  ]);
});
