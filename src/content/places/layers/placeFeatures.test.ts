import { afterEach, beforeEach, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { clearSelection, selectItemSuccess } from '@/chart/selection/selectionActions';
import type { Place } from '../place';
import { postPlace } from '../placeOperations';
import { getPlacesSuccess, getVisiblePlaces } from '../placesState';
import { placeCollection } from './placeFeatures';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const geometry = { type: 'Point' as const, coordinates: [10, 59] };

it('makes one new feature for one new place among thousands', () => {
  const many = Array.from({ length: 10_000 }, (_, index): Place => ({ _id: `${index}`, flags: 1, geometry }));
  run.store.dispatch(getPlacesSuccess(many));
  const getVisible = getVisiblePlaces(false);
  const earlier = new Set(placeCollection(getVisible(run.state), 'light').features);
  run.store.dispatch(postPlace({ title: 'Cove', flags: 1, geometry }));
  const fresh = placeCollection(getVisible(run.state), 'light').features.filter(
    (feature) => !earlier.has(feature),
  );
  expect(fresh.map(({ properties }) => properties?.title)).toEqual(['Cove']);
});

it('shows a hidden place while it is selected, and leaves the list alone otherwise', () => {
  const [shown, hidden] = [
    { _id: 'shown', flags: 1, geometry },
    { _id: 'hidden', flags: 0, geometry },
  ];
  run.store.dispatch(getPlacesSuccess([shown, hidden]));
  const getVisible = getVisiblePlaces(false);
  const atFirst = getVisible(run.state);
  expect(atFirst).toEqual([shown]);
  run.store.dispatch(selectItemSuccess({ _id: 'shown' }));
  expect(getVisible(run.state)).toBe(atFirst);
  run.store.dispatch(selectItemSuccess({ _id: 'hidden' }));
  expect(getVisible(run.state)).toEqual([shown, hidden]);
  run.store.dispatch(clearSelection());
  expect(getVisible(run.state)).toBe(atFirst);
});

it.each([
  ['Marina', { telvar_public_place_category_id: 'Yacht_club', type: 'public_place', navily_id: 7 }],
  ['Fuel', { type: 'FEATURE/PLACE', isZorvikPlaceCategory: true, backdropColor: '#580800' }],
])('draws a bookmarked %s as the chart does', (category_id, properties) => {
  const bookmark = {
    _id: 'b',
    item_type: 'PUBLIC_BOOKMARK',
    category_id,
    color_id: 0,
    navily_id: 7,
    geometry,
  };
  expect(placeCollection([bookmark], 'dark').features[0]?.properties).toMatchObject(properties);
});
