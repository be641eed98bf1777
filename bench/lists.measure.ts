/*
 * Measures two heavy jobs on long lists. The first sends 10,000 places through the application's
 * store on a test platform and counts function calls for each step. The second compares the
 * longest uninterrupted piece of a GPX export with the cost of the whole.
 */
import { expect, it } from 'vitest';
import { createApplication } from '@/app/createApplication';
import { manageItems } from '@/content/items/dataManagement/manageItems';
import { generateGpx } from '@/content/items/exchange/gpx';
import { getPlacesSuccess } from '@/content/places/placesState';
import type { AppStore } from '@/core/store/types';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { place } from './fleet';
import { callsOf, costOf, longestPieceOf, tell } from './measuring';

const PLACES = Array.from({ length: 10_000 }, (_, index) => place(index));

type Step = [name: string, limit: number, act: (store: AppStore) => unknown];
/**
 * The order matters: each step starts from the state that the one before has left in the same
 * store.
 */
const STEPS: Step[] = [
  ['10,000 places to the bin', 1750, ({ dispatch }) => dispatch(manageItems('Delete', PLACES))],
  [
    '… and back, before the cloud has answered',
    1750,
    ({ dispatch }) => dispatch(manageItems('RestoreDeleted', PLACES)),
  ],
  [
    '… then its list, in which another device has renamed them all',
    6000,
    ({ dispatch }) => dispatch(getPlacesSuccess(PLACES.map((item) => ({ ...item, title: 'Cove' })))),
  ],
];

it('deletes 10,000 places and restores them', async () => {
  const { store, restored, kill } = createApplication(createTestPlatform().platform);
  await restored;
  store.dispatch(getPlacesSuccess(PLACES));
  for (const [name, limit, act] of STEPS) {
    const calls = await callsOf(() => act(store));
    tell(`${name}: calls of functions, in thousands`, calls.toFixed(0));
    // A soft expectation lets the later steps run and tell their numbers even if this one is over
    // its limit.
    expect.soft(calls).toBeLessThan(limit);
  }
  // However cheap the steps were, no place may end up marked as deleted.
  expect(store.getState().places.places.filter(({ deleted }) => deleted)).toEqual([]);
  kill();
});

it('writes 1,000 tracks into a file in small pieces', async () => {
  const coordinates = Array.from({ length: 300 }, (_, index) => [10 + index / 1000, 59]);
  const tracks = Array.from({ length: 1000 }, (_, index) => ({ ...place(index), geometry: { coordinates } }));
  const write = () => generateGpx([], [], tracks);
  // The file is written twice, once for each measure. Writing that never gave timers a turn would
  // be a single piece, a share of about 1.
  const share = (await longestPieceOf(write)) / (await costOf(write));
  tell('1,000 tracks into a file: longest piece / all of it', share.toFixed(2));
  expect(share).toBeLessThan(0.5);
});
