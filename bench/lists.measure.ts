import { expect, it } from 'vitest';
import { createApplication } from '@/app/createApplication';
import { manageItems } from '@/content/items/dataManagement/manageItems';
import { generateGpx } from '@/content/items/exchange/gpx';
import { getPlacesSuccess } from '@/content/places/placesState';
import type { AppStore } from '@/core/store/types';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { place } from './fleet';
import { costOf, longestPieceOf, median, tell } from './measuring';

const ROUNDS = 5;
const PLACES = Array.from({ length: 10_000 }, (_, index) => place(index));

type Step = [name: string, limit: number, act: (store: AppStore) => unknown];
const STEPS: Step[] = [
  ['10,000 places to the bin', 600, ({ dispatch }) => dispatch(manageItems('Delete', PLACES))],
  [
    '… and back, before the cloud has answered',
    600,
    ({ dispatch }) => dispatch(manageItems('RestoreDeleted', PLACES)),
  ],
  [
    '… then its list, in which another device has renamed them all',
    1200,
    ({ dispatch }) => dispatch(getPlacesSuccess(PLACES.map((item) => ({ ...item, title: 'Cove' })))),
  ],
];

it('deletes 10,000 places and restores them', async () => {
  const costs = STEPS.map((): number[] => []);
  for (let round = 0; round < ROUNDS; round += 1) {
    const { store, restored, kill } = createApplication(createTestPlatform().platform);
    await restored;
    store.dispatch(getPlacesSuccess(PLACES));
    for (const [index, [, , act]] of STEPS.entries()) {
      costs[index]?.push(await costOf(() => act(store)));
    }
    expect(store.getState().places.places.filter(({ deleted }) => deleted)).toEqual([]);
    kill();
  }
  for (const [index, [name, limit]] of STEPS.entries()) {
    const cost = median(costs[index] ?? []);
    tell(`${name}, in milliseconds`, cost.toFixed(0));
    expect(cost).toBeLessThan(limit);
  }
});

it('writes 1,000 tracks into a file', async () => {
  const coordinates = Array.from({ length: 300 }, (_, index) => [10 + index / 1000, 59]);
  const tracks = Array.from({ length: 1000 }, (_, index) => ({ ...place(index), geometry: { coordinates } }));
  const longest = await longestPieceOf(() => generateGpx([], [], tracks));
  tell('1,000 tracks into a file: longest piece, in milliseconds', longest.toFixed(0));
  expect(longest).toBeLessThan(300);
});
