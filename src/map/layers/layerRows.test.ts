import { afterAll, beforeAll, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { type LayersState, layerContainerState } from './layerContainerState';
import { LAYER_ROWS } from './layerRows';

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

it.each<[when: string, state: Partial<LayersState>, shown: string, hidden: string]>([
  [
    'an own track is selected',
    { selectedItem: line('TRACK') },
    'trackPlaces trackPhotos routeEdges selection',
    'places',
  ],
  [
    'a track is selected that somebody has shared',
    { selectedItem: line('SHARED_TRACK') },
    'places trackPhotos',
    'trackPlaces routeEdges',
  ],
  [
    'the inspector shows a place',
    { overlayRootMode: ROOT_MODE.FULL_INSPECTOR, selectedItem: harbour },
    'miniInspector highlight',
    'selection',
  ],
  [
    'the inspector shows a route',
    { overlayRootMode: ROOT_MODE.FULL_INSPECTOR, selectedItem: line('ROUTE') },
    'miniInspector selection',
    '',
  ],
  [
    'the user points at a neighbour of the selected route',
    { selectedItem: line('ROUTE'), highlightedNearbyItem: harbour },
    'routeEdges',
    'selection',
  ],
  [
    'a place is edited',
    { overlayRootMode: ROOT_MODE.PLACES_EDIT, selectedItem: harbour },
    'editPlace',
    'places',
  ],
  [
    'a route is edited, which its editor draws',
    { overlayRootMode: ROOT_MODE.ROUTE_EDITOR, selectedItem: line('ROUTE') },
    'tracks',
    'routes selection routeEdges',
  ],
  [
    'the weather along a route is up',
    { overlayRootMode: ROOT_MODE.ROUTE_WEATHER },
    'routeWeather',
    'routes tracks',
  ],
  ['the wind along a route is up', { overlayRootMode: ROOT_MODE.ROUTE_WIND_OVERLAY }, 'tracks', 'routes'],
  [
    'a route is found automatically',
    { isAutoRouteEnabled: true, selectedItem: line('ROUTE') },
    'autoRoute places',
    'routes tracks liveRoute selection',
  ],
  ['nobody may know where the boat is', { locationPermissionStatus: 'denied' }, 'vessels', 'location'],
])('when %s', (_when, state, shown, hidden) => {
  const present = { ...layerContainerState(run.state), ...state };
  const drawn = LAYER_ROWS.filter(({ isDrawn }) => isDrawn(present)).map(({ key }) => key);
  expect(drawn).toEqual(expect.arrayContaining(shown.split(' ')));
  expect(drawn.filter((key) => hidden.split(' ').includes(key))).toEqual([]);
});
