/*
 * Checks which layers are drawn for a given state of the store, as the selection, the root mode,
 * auto routing and the location permission vary. Each case lists, as keys parted by spaces, layers
 * that must be there and layers that must not; those it doesn't list go unchecked. The states are
 * copies spread over that of a single Run, which serves all the cases.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import type { RootState } from '@/core/store/types';
import { getDrawnLayers } from './LayersContainer';

let run: Run;
beforeAll(async () => {
  run = await Run.start();
});
afterAll(() => run.end());

const line = (item_type: string): SelectedItem => ({
  item_type,
  geometry: {
    type: 'LineString',
    coordinates: [
      [10, 59],
      [11, 59],
    ],
  },
});
const harbour: SelectedItem = { item_type: 'PLACE', geometry: { type: 'Point', coordinates: [10, 59] } };

interface Present {
  mode?: RootMode;
  item?: SelectedItem;
  neighbour?: SelectedItem;
  isAutoRoute?: boolean;
  isBoatHidden?: boolean;
}

/**
 * Copies the branches it changes, so run.state stays as it was for the next case. What a case
 * leaves out falls back to ACTIVITY, no selection, no neighbour, auto routing off and a granted
 * location.
 */
const stateWhen = ({ mode = ROOT_MODE.ACTIVITY, item, neighbour, ...present }: Present): RootState => ({
  ...run.state,
  mapOverlay: { ...run.state.mapOverlay, rootMode: mode },
  selection: { ...run.state.selection, item: item ?? null, highlightedNearbyItem: neighbour ?? null },
  autoRoute: { ...run.state.autoRoute, autoRouteMode: present.isAutoRoute ?? false },
  location: {
    ...run.state.location,
    locationPermissionStatus: present.isBoatHidden ? 'denied' : 'granted',
  },
});

// The table holds descriptions instead of finished states because it is read while tests are
// collected, before beforeAll has assigned run. stateWhen may therefore be called only inside the
// test.
it.each<[when: string, present: Present, shown: string, hidden: string]>([
  [
    'an own track is selected',
    { item: line('TRACK') },
    'trackPlaces trackPhotos routeEdges selection',
    'places',
  ],
  [
    'a track is selected that somebody has shared',
    { item: line('SHARED_TRACK') },
    'places trackPhotos',
    'trackPlaces routeEdges',
  ],
  [
    'the inspector shows a place',
    { mode: ROOT_MODE.FULL_INSPECTOR, item: harbour },
    'miniInspector highlight',
    'selection',
  ],
  [
    'the inspector shows a route',
    { mode: ROOT_MODE.FULL_INSPECTOR, item: line('ROUTE') },
    'miniInspector selection',
    '',
  ],
  [
    'the user points at a neighbour of the selected route',
    { item: line('ROUTE'), neighbour: harbour },
    'routeEdges',
    'selection',
  ],
  ['a place is edited', { mode: ROOT_MODE.PLACES_EDIT, item: harbour }, 'editPlace', 'places'],
  [
    'a route is edited, which its editor draws',
    { mode: ROOT_MODE.ROUTE_EDITOR, item: line('ROUTE') },
    'tracks',
    'routes selection routeEdges',
  ],
  ['the weather along a route is up', { mode: ROOT_MODE.ROUTE_WEATHER }, 'routeWeather', 'routes tracks'],
  ['the wind along a route is up', { mode: ROOT_MODE.ROUTE_WIND_OVERLAY }, 'tracks', 'routes'],
  [
    'a route is found automatically',
    { isAutoRoute: true, item: line('ROUTE') },
    'autoRoute places',
    'routes tracks liveRoute selection',
  ],
  ['nobody may know where the boat is', { isBoatHidden: true }, 'vessels', 'location'],
])('when %s', (_when, present, shown, hidden) => {
  const drawn = getDrawnLayers(stateWhen(present)).map(({ key }) => key);
  // Order is ignored here, and further layers are allowed. The filter below compares with an empty
  // list, so a failure prints the very keys that should have been hidden.
  expect(drawn).toEqual(expect.arrayContaining(shown.split(' ')));
  expect(drawn.filter((key) => hidden.split(' ').includes(key))).toEqual([]);
});
