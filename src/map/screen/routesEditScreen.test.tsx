import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { settle, showScreen } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { setGeojson } from '@/content/routes/lineEditor/editRouteState';
import RoutesSaveScreen from '@/content/routes/lineEditor/save/RoutesSaveScreen';
import type { Route } from '@/content/routes/route';
import { getRoutesSuccess } from '@/content/routes/routesState';
import { setLocale } from '@/i18n/texts';
import RoutesEditScreen from './RoutesEditScreen';

const route = (name: string, ...longitudes: number[]): Route => ({
  _id: name,
  name,
  item_type: 'ROUTE',
  geometry: { type: 'LineString', coordinates: longitudes.map((longitude) => [longitude, 59]) },
});
const Screens = () => (
  <>
    <RoutesEditScreen />
    <RoutesSaveScreen />
  </>
);

it('replaces the route that was opened, though another one was selected meanwhile', async () => {
  const run = await Run.start();
  const [opened, other] = [route('Out', 10, 11), route('Home', 20, 21)];
  run.store.dispatch(getRoutesSuccess([opened, other]));
  run.store.dispatch(selectItemSuccess(toSelectedItem(opened)));
  await showScreen(run, Screens);
  act(() => {
    run.store.dispatch(selectItemSuccess(toSelectedItem(other)));
    run.store.dispatch(
      setGeojson({
        type: 'Feature',
        geometry: { type: 'LineString', coordinates: [10, 12].map((longitude) => [longitude, 59]) },
        properties: {},
      }),
    );
  });
  fireEvent.click(screen.getByTestId('RoutesSaveScreen/SAVE_BOTTOM_BUTTON'));
  await settle();
  const lines = run.state.routes.routes.map(({ name, geometry }) => [
    name,
    ...(geometry?.coordinates ?? []).map(([longitude]) => longitude),
  ]);
  expect(lines).toEqual([
    ['Out', 10, 12],
    ['Home', 20, 21],
  ]);
  run.end();
});

it('leaves the name and the visibility that another device has changed meanwhile', async () => {
  const run = await Run.start();
  run.store.dispatch(getRoutesSuccess([route('Out', 10, 11)]));
  run.store.dispatch(selectItemSuccess(toSelectedItem(route('Out', 10, 11))));
  await showScreen(run, Screens);
  act(() => void run.store.dispatch(getRoutesSuccess([{ ...route('Out', 10, 11), name: 'Home', flags: 0 }])));
  fireEvent.click(screen.getByTestId('RoutesSaveScreen/SAVE_BOTTOM_BUTTON'));
  await settle();
  expect(run.state.routes.routes).toMatchObject([{ _id: 'Out', name: 'Home', flags: 0 }]);
  run.end();
});

it.each([
  ['6.5', 'en'],
  ['6,5', 'en'],
  ['6,5', 'fr'],
])('saves a speed of %s knots as it was typed, key by key, in the language %s', async (speed, language) => {
  const run = await Run.start();
  await setLocale(language);
  run.store.dispatch(getRoutesSuccess([route('Out', 10, 11)]));
  run.store.dispatch(selectItemSuccess(toSelectedItem(route('Out', 10, 11))));
  await showScreen(run, Screens);
  const field = screen.getByTestId<HTMLInputElement>('OrvaneRoutesSaveRoute/SPEED_INPUT');
  fireEvent.change(field, { target: { value: '' } });
  for (const key of speed) {
    fireEvent.change(field, { target: { value: field.value + key } });
  }
  expect(field.value).toBe(speed);
  fireEvent.blur(field);
  expect(field.value).toBe('6.5');
  fireEvent.click(screen.getByTestId('RoutesSaveScreen/SAVE_BOTTOM_BUTTON'));
  await settle();
  expect(run.state.routes.routes[0]?.point_names?.avgSpeed).toBeCloseTo(6.5, 1);
  run.end();
});
