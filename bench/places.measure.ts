/*
 * Measures what one new place costs when 10,000 are there already: the change of the store, the
 * new collection of features and the comparison with the former one. It counts calls of functions,
 * not time.
 */
import { expect, it } from 'vitest';
import { createApplication } from '@/app/createApplication';
import { placeCollection } from '@/content/places/layers/placeFeatures';
import { postPlace } from '@/content/places/placeOperations';
import { getPlacesSuccess, getVisiblePlaces } from '@/content/places/placesState';
import { featureChanges } from '@/platform/mapRenderer/browser/featureChanges';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { place } from './fleet';
import { callsOf, tell } from './measuring';

const PLACES = Array.from({ length: 10_000 }, (_, index) => ({ ...place(index), flags: 1 }));

it('brings a new place among 10,000 to the chart without much ado', async () => {
  const { store, restored, kill } = createApplication(createTestPlatform().platform);
  await restored;
  store.dispatch(getPlacesSuccess(PLACES));
  const getVisible = getVisiblePlaces(false);
  const draw = () => placeCollection(getVisible(store.getState()), 'light');
  // Drawn before the count begins, as the picture to compare with.
  const shown = draw();
  const calls = await callsOf(() => {
    // Nothing is awaited before the second drawing, so the new place has to be in the state as
    // soon as this returns.
    store.dispatch(postPlace({ title: 'Cove', flags: 1, geometry: place(0).geometry }));
    const changes = featureChanges(shown, draw());
    // If no changes were found, both would be undefined and fail.
    expect([changes?.add?.length, changes?.remove?.length]).toEqual([1, 0]);
  });
  kill();
  tell('a new place on the chart, among 10,000: calls of functions, in thousands', calls.toFixed(0));
  expect(calls).toBeLessThan(265);
});
