import { expect, it } from 'vitest';
import { createApplication } from '@/app/createApplication';
import { placeCollection } from '@/content/places/layers/placeFeatures';
import { postPlace } from '@/content/places/placeOperations';
import { getPlacesSuccess, getVisiblePlaces } from '@/content/places/placesState';
import { featureChanges } from '@/platform/mapRenderer/browser/featureChanges';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { place } from './fleet';
import { costOf, median, tell } from './measuring';

const ROUNDS = 15;

/** Milliseconds of the processor from saving a place until the map knows what to draw anew. */
const costOfAdding = async (count: number) => {
  const { store, restored, kill } = createApplication(createTestPlatform().platform);
  await restored;
  const places = Array.from({ length: count }, (_, index) => ({ ...place(index), flags: 1 }));
  store.dispatch(getPlacesSuccess(places));
  const getVisible = getVisiblePlaces(false);
  const draw = () => placeCollection(getVisible(store.getState()), 'light');
  let shown = draw();
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const cost = await costOf(() => {
      store.dispatch(postPlace({ title: `Cove ${round}`, flags: 1, geometry: place(round).geometry }));
      const next = draw();
      const changes = featureChanges(shown, next);
      expect([changes?.add?.length, changes?.remove?.length]).toEqual([1, 0]);
      shown = next;
    });
    times.push(cost);
  }
  kill();
  return median(times);
};

it('brings a new place among 10,000 to the chart within a frame', async () => {
  await costOfAdding(100);
  const few = await costOfAdding(100);
  const many = await costOfAdding(9_900);
  tell('a new place on the chart: among 10,000 / among 100', (many / few).toFixed(1));
  tell('a new place on the chart: among 10,000, in milliseconds', many.toFixed(2));
  expect(many).toBeLessThan(1000 / 60);
});
