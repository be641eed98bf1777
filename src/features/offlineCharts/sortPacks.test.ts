/*
 * Checks that numbered titles sort by number and others by text.
 */
import { expect, it } from 'vitest';
import { sortFunc } from './sortPacks';

// "Area 2,5" splits into "Area 2" and 5, so it follows "Area 3", whose text is just "Area".
it.each([
  [
    ['Area 10', 'Area 2', 'Area 1'],
    ['Area 1', 'Area 2', 'Area 10'],
  ],
  [
    ['Bay 3', 'Area 12'],
    ['Area 12', 'Bay 3'],
  ],
  [
    ['Harbour', 'Area 2'],
    ['Area 2', 'Harbour'],
  ],
  [
    ['North, 4', 'North 3'],
    ['North 3', 'North, 4'],
  ],
  [
    ['Area 3', 'Area 2,5', 'Area,'],
    ['Area,', 'Area 3', 'Area 2,5'],
  ],
])('lists %j as %j', (titles, listed) => {
  expect(
    titles
      .map((title) => ({ title }))
      .sort(sortFunc)
      .map(({ title }) => title),
  ).toEqual(listed);
});
