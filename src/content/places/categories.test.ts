import { expect, it } from 'vitest';
import { PLACE_CATEGORIES, placeCategoriesFor } from './categories';

it.each([
  ['the Brivel edition', true, 20, 32, 'Small_fish'],
  ['the others', false, 30, 42, 'Small_Fish'],
])('%s has its own categories', (_, isBrivel, deviceCount, count, smallFish) => {
  const { device, all } = placeCategoriesFor(isBrivel);
  expect(Object.values(device)).toHaveLength(deviceCount);
  expect(Object.values(all)).toHaveLength(count);
  expect(all.SMALL_FISH).toBe(smallFish);
});

it('keeps the order of the devices, then its own', () => {
  expect(PLACE_CATEGORIES.slice(0, 2)).toEqual(['Anchoring', 'Big_fish']);
  expect(PLACE_CATEGORIES.at(-1)).toBe('Yacht_club');
  expect(PLACE_CATEGORIES.filter((id) => id === 'Diving')).toHaveLength(2);
});
