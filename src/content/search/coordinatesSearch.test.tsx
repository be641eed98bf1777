import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { CoordinatesSearchTypeToggle } from '@/chart/coordinateSearch/CoordinatesSearchTypeToggle';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { CoordinatesSearchTopControls } from './CoordinatesSearchTopControls';
import { SearchCoordinatesForm } from './SearchCoordinatesForm';
import { setInitialCoordinatesSearchState } from './searchedCoordinates';
import { looksLikeCoordinates, readTypedPair } from './typedPair';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => {
  cleanup();
  run.end();
});

const settle = (milliseconds = 1) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const open = async (text: string) => {
  run.store.dispatch(setInitialCoordinatesSearchState(...readTypedPair(text)));
  await settle(1000);
  render(
    <Provider store={run.store}>
      <CoordinatesSearchTopControls />
      <CoordinatesSearchTypeToggle />
      <SearchCoordinatesForm />
    </Provider>,
  );
};
const element = (id: string) => screen.getByTestId(`SearchByCoordinates/${id}`);
const boxes = (format: string) =>
  ['LATITUDE', 'LONGITUDE'].map((coordinate) => [
    element(`${format}_${coordinate}_DIRECTION_BUTTON`).textContent,
    ...['DEGREE', 'MINUTE'].map(
      (box) => (element(`${format}_${coordinate}_${box}_INPUT`) as HTMLInputElement).value,
    ),
  ]);
const type = async (id: string, value: string) => {
  fireEvent.change(element(id), { target: { value } });
  await settle();
};
const press = async (target: HTMLElement) => {
  fireEvent.click(target);
  await settle(1000);
};
const confirm = () => screen.getByTestId('CoordinatesSearchTopControls/OK_BUTTON');

it('shows what was typed into the search as a position that there can be', async () => {
  await open('95,-200');
  expect(boxes('DECIMAL')).toEqual([
    ['N', '89', '999999'],
    ['W', '179', '999999'],
  ]);
});

it('goes to what is typed, in whichever format', async () => {
  await open('');
  expect(confirm().getAttribute('aria-disabled')).toBe('true');
  await type('DECIMAL_LATITUDE_DEGREE_INPUT', '59');
  expect(document.activeElement).toBe(element('DECIMAL_LATITUDE_MINUTE_INPUT'));
  await type('DECIMAL_LATITUDE_MINUTE_INPUT', '5');
  await type('DECIMAL_LONGITUDE_DEGREE_INPUT', '10');
  await type('DECIMAL_LONGITUDE_MINUTE_INPUT', '25');
  await press(screen.getByTestId('CoordinatesSearchTypeToggle/COORDINATE_SWITCHER_ddm'));
  expect(boxes('DDM')).toEqual([
    ['N', '59', '30'],
    ['E', '10', '15'],
  ]);
  await press(confirm());
  expect(run.state.selection.coordinates).toEqual([10.25, 59.5]);
  expect(run.state.selection.isLongPressSelection).toBe(true);
  expect(run.state.searchByCoordinates).toEqual({
    isSearchActive: false,
    isLatitudeValid: true,
    isLongitudeValid: true,
  });
  expect(run.state.mapOverlay.rootMode).not.toBe(ROOT_MODE.COORDINATES_SEARCH);
});

it('replaces the old decimals of a position that is corrected, after a point that was typed too', async () => {
  await open('59.644577, 10.5');
  await type('DECIMAL_LATITUDE_DEGREE_INPUT', '60');
  const decimals = element('DECIMAL_LATITUDE_MINUTE_INPUT') as HTMLInputElement;
  await type('DECIMAL_LATITUDE_MINUTE_INPUT', '.');
  expect([decimals.value, decimals.selectionStart, decimals.selectionEnd]).toEqual(['644577', 0, 6]);
});

it.each(['59 54.5, 10 45.2', '59 54,5, 10 45,2', '59 54.5 10 45.2', '59-54.5, 10-45.2'])(
  'offers no position for "%s", whose minutes it would misread',
  (text) => expect(looksLikeCoordinates(text)).toBe(false),
);

it('finds what lies on the equator', async () => {
  await open('0, 10.5');
  await press(confirm());
  expect(run.state.selection.coordinates).toEqual([10.5, 0]);
});

it.each([
  ['59.5, 10.25', true, [59.5, 10.25]],
  ['59.5,10.25', true, [59.5, 10.25]],
  ['59.5 10.25', true, [59.5, 10.25]],
  [' 59,5  -10,25 ', true, [59.5, -10.25]],
  ['59,5, 10,25', true, [59.5, 10.25]],
  ['59, 10', true, [59, 10]],
  ['59 , 10', true, [59, 10]],
  ['-59.5', true, [-59.5, Number.NaN]],
  ['12 Harbour Street', false, [12, Number.NaN]],
  [' ', false, [Number.NaN, Number.NaN]],
])('"%s" may be a position in degrees: %s', (text, isPosition, pair) => {
  expect([looksLikeCoordinates(text), readTypedPair(text)]).toEqual([isPosition, pair]);
});
