import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { setCamera } from '@/chart/camera/mapState';
import { getMapOverlayParams, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { resolveMapIsReady } from '@/chart/view/mapIsReady';
import { onLocation } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getPlacesSuccess } from '../places/placesState';
import { processReverseGeocodeResults } from '../publicPlaces/publicPlaceFeature';
import { getRoutesSuccess } from '../routes/routesState';
import { PlaceCard } from './cards/PlaceCard';
import { CategorySearchControlTop, CategorySearchHeaderContainer } from './category/CategorySearchControls';
import { requestCategorySearchResults } from './category/categorySearch';
import { getCategorySearch } from './category/categorySearchState';
import RoutePlacesSearchScreen from './RoutePlacesSearchScreen';
import SearchWeatherScreen from './SearchWeatherScreen';
import { addItemToHistory } from './searchFlows';

// Searches whose result isn't shown on the chart, and what a public place looks like in a list.

let run: Run;
beforeEach(async () => {
  run = await Run.start({ answer: () => [200, { features: [] }] });
});
afterEach(() => {
  cleanup();
  run.end();
});

const Stack = createNativeStackNavigator();
const open = async (component: ComponentType, params?: object) => {
  drawOnPhone(
    run,
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Search" component={component} initialParams={params} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await act(() => vi.advanceTimersByTimeAsync(150));
};
const type = async (value: string) => {
  fireEvent.change(screen.getByRole('textbox'), { target: { value } });
  await act(() => vi.advanceTimersByTimeAsync(1));
};
const cove = (title: string, coordinates: [number, number]) => ({
  _id: 'p',
  title,
  item_type: 'PLACE',
  flags: 1,
  geometry: { type: 'Point' as const, coordinates },
});
const picked = (itemType: string, id: string, name: string) => ({
  geometry: { type: 'Point' as const, coordinates: [1, 1] as [number, number] },
  properties: { itemType, id, name },
});

it('offers the newest picks for a point of a route, as they are now', async () => {
  run.store.dispatch(getPlacesSuccess([cove('New name', [10, 59])]));
  const history = [
    picked('PLACE', 'old', 'Fourth'),
    picked('PLACE', 'p', 'Old name'),
    picked('ROUTE', 'r', 'Way'),
  ];
  for (const item of [...history, picked('PLACE', 'gone', 'Deleted')]) {
    run.store.dispatch(addItemToHistory(item));
  }
  run.store.dispatch(
    onLocation({ longitude: 10, latitude: 59.1, altitude: 0, heading: 0, speed: 0, time: 1 }),
  );
  run.store.dispatch(
    setMapOverlayRootMode(ROOT_MODE.ROUTE_CHOOSE_SELECTION, { routePointVariant: 'destination' }),
  );
  await open(RoutePlacesSearchScreen, { routePointId: 'point' });
  expect(['Way', 'Old name', 'Fourth'].map((name) => screen.queryByText(name))).toEqual([null, null, null]);
  screen.getByText('Deleted');
  screen.getByText(/^6\s+nm$/);

  fireEvent.click(screen.getByText('New name'));
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect(getMapOverlayParams(run.state)).toEqual({
    routePointVariant: 'destination',
    routePointId: 'point',
    routePointName: 'New name',
    coordinates: [10, 59],
  });
});

it('shows the weather of a place, and knows no routes', async () => {
  run.store.dispatch(getPlacesSuccess([cove('Cove', [10, 59])]));
  run.store.dispatch(getRoutesSuccess([{ _id: 'r', name: 'To the cove', item_type: 'ROUTE' }]));
  await open(SearchWeatherScreen);
  expect(screen.queryByText('Marinas')).toBeNull();
  await type('cove');
  expect(screen.queryByText('To the cove')).toBeNull();
  fireEvent.click(screen.getByText('Cove'));
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect(run.state.weather.searchLocation).toEqual([10, 59]);
});

it('leads from what was found to another search by one button, which lies in no other', () => {
  const navigate = vi.spyOn(navigationUtils, 'navigate').mockReturnValue();
  drawOnPhone(run, <CategorySearchHeaderContainer />);
  const button = screen.getByRole('button');
  expect(button.parentElement?.closest('[role=button], button')).toBeNull();
  fireEvent.click(button);
  fireEvent.click(screen.getByTestId('OrvaneSearch/SEARCH_INPUT'));
  expect(navigate.mock.calls).toEqual([['SearchMainScreen'], ['SearchMainScreen']]);
  navigate.mockRestore();
});

it('offers to search elsewhere once the user has moved the chart there', async () => {
  const moveTo = (latitude: number, userInitiated: boolean) =>
    act(() => void run.store.dispatch(setCamera({ center: [10, latitude], zoom: 10, userInitiated })));
  const isOffered = () => screen.queryByText('Search this area') !== null;
  moveTo(59, false);
  drawOnPhone(run, <CategorySearchControlTop />);
  await act(() => run.store.dispatch(requestCategorySearchResults()));
  moveTo(59.06, true);
  expect(isOffered()).toBe(false);
  moveTo(59.07, false);
  expect(isOffered()).toBe(false);
  moveTo(59.07, true);
  fireEvent.click(screen.getByText('Search this area'));
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect([isOffered(), getCategorySearch(run.state).searchCoordinates]).toEqual([false, [10, 59.07]]);
});

it('draws the chart around a place once for all its cards, and anew in another style', async () => {
  const { drawSnapshot } = run.phone.map;
  resolveMapIsReady();
  const places = [[10, 59], [10, 59], undefined].flatMap((coordinates, index) =>
    processReverseGeocodeResults([
      {
        _id: `port${index}`,
        name: 'Port',
        published: true,
        geometry: coordinates && { type: 'Point', coordinates },
      },
    ]),
  );
  const show = async (styleURL: string) => {
    drawOnPhone(
      run,
      places.map((each) => <PlaceCard key={each.properties.id} place={each} styleURL={styleURL} />),
    );
    await act(() => vi.advanceTimersByTimeAsync(1000));
    cleanup();
  };
  await show('day');
  await show('day');
  expect(drawSnapshot).toHaveBeenCalledOnce();
  await show('night');
  expect(drawSnapshot).toHaveBeenCalledTimes(2);
});
