import { fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { passTime } from '@/design/testing/fingers';
import { getPlacesSuccess } from '../../places/placesState';
import DataManagementFilter from '../filtering/DataManagementFilter';
import { applyPrimaryFilter } from '../filtering/filteringState';
import DataManagementSortBy from '../sorting/DataManagementSortBy';
import { DataManagementHeaderRight } from './DataManagementHeader';

let run: Run;
const goBack = vi.spyOn(navigationUtils, 'goBack').mockImplementation(() => {});
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.PLACES_DATA_MANAGEMENT));
  goBack.mockClear();
});
afterEach(() => run.end());

const radio = (name: string) => screen.getByRole('radio', { name });
const isOn = (name: string) => radio(name).getAttribute('aria-checked') === 'true';
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const filters = () => run.state.filtering.places.filters.map(({ option }) => option);

it('filters the list by what was chosen, once that is saved', () => {
  const { unmount } = drawOnPhone(run, <DataManagementFilter />);
  expect([isOn('Anytime'), isOn('Within 1 nm')]).toEqual([true, false]);
  for (const name of ['Today', 'Within 1 nm', 'Within 10 nm', 'This week']) {
    fireEvent.click(radio(name));
  }
  const rock = screen.getByRole('checkbox', { name: 'Rock' });
  fireEvent.click(rock);
  fireEvent.click(screen.getByRole('checkbox', { name: 'Wreck' }));
  fireEvent.click(rock);
  expect([isOn('This week'), isOn('Today'), isOn('Within 10 nm'), filters()]).toEqual([
    true,
    false,
    true,
    [],
  ]);
  press('Save');
  expect(filters()).toEqual(['this_week', 'less_10_nm', 'Wreck']);
  expect([run.state.filtering.places.isEnabled, goBack.mock.calls.length]).toEqual([true, 1]);
  unmount();

  drawOnPhone(run, <DataManagementFilter />);
  expect(isOn('Within 10 nm')).toBe(true);
  const [anyDistance] = screen.getAllByRole('radio', { name: 'All' });
  fireEvent.click(anyDistance ?? rock);
  press('Cancel');
  expect(filters()).toEqual(['this_week', 'less_10_nm', 'Wreck']);
});

it('sorts the list by what was chosen, and forgets a choice that was given up', () => {
  const { unmount } = drawOnPhone(run, <DataManagementSortBy />);
  expect(screen.getAllByRole('radio').map((button) => button.getAttribute('aria-label'))).toEqual([
    'Name',
    'Distance',
    'Category',
    'Date created',
    'Area',
  ]);
  fireEvent.click(radio('Category'));
  press('Cancel');
  unmount();
  expect([run.state.sorting.places.type, run.state.sorting.selected]).toEqual(['DISTANCE', null]);

  drawOnPhone(run, <DataManagementSortBy />);
  fireEvent.click(radio('Area'));
  press('Sort');
  expect(run.state.sorting.places).toEqual({ type: 'GAZETTEER', isReverse: false });
});

const place = (id: string, more: object = {}) => ({
  _id: id,
  title: id,
  flags: 2,
  item_type: 'PLACE',
  ...more,
});
const binned = place('b', { deleted: true });

it.each([
  ['nothing', [], 'PLACE', undefined],
  ['only a bin', [binned], 'PLACE', 'My bin'],
  ['places', [place('a')], 'PLACE', 'Share, Sort by, Filters, Export as GPX, Delete, Hide in map'],
  [
    'places and a bin',
    [place('a'), binned],
    'PLACE',
    'Share, Sort by, Filters, Export as GPX, Delete, My bin, Hide in map',
  ],
])('offers what can be done with %s', async (_what, places, tab, offered) => {
  run.store.dispatch(getPlacesSuccess(places));
  run.store.dispatch(applyPrimaryFilter(tab, 'places'));
  drawOnPhone(run, <DataManagementHeaderRight />);
  const more = screen.queryByRole('button', { name: 'More' });
  if (more) {
    fireEvent.click(more);
    // The menu finds its place first.
    await passTime(20);
  }
  const entries = screen
    .queryAllByRole('button')
    .map(({ textContent }) => textContent)
    .filter((text) => text && /^[A-Z][A-Za-z ]+$/.test(text));
  expect(entries.join(', ') || undefined).toBe(offered);
});
