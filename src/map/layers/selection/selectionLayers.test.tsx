/*
 * Runs the selection layers against a real store and reads back what reached the phone's map. Each
 * test dispatches actions and compares the coordinates in the named sources, so it covers both the
 * conditions for drawing and the shapes.
 */
import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { selectItemSuccess, selectItemToHighlight } from '@/chart/selection/selectionActions';
import { onLocation } from '@/core/location/locationState';
import { LayersContainer } from '../LayersContainer';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  render(
    <Provider store={run.store}>
      <LayersContainer mapColor="light" />
    </Provider>,
  );
});
afterEach(() => run.end());

const point = (longitude: number) => ({
  type: 'Point' as const,
  coordinates: [longitude, 59] as [number, number],
});
/**
 * Undefined means that the map has no such source, which is how the tests tell that a layer isn't
 * drawn.
 */
const shapes = (source: string) =>
  run.phone.map.shapes
    .get(source)
    ?.features.map(({ geometry }) => ('coordinates' in geometry ? geometry.coordinates : []));
/**
 * Without act, the layers might not have rendered again by the time the shapes are read.
 */
const dispatch = (action: Parameters<typeof run.store.dispatch>[0]) =>
  act(() => void run.store.dispatch(action));

it('points at what is inspected, and shows the short way there from the boat', () => {
  dispatch(selectItemSuccess({ title: 'Cove', item_type: 'PLACE', geometry: point(179.9) }));
  expect(shapes('MINI_INSPECTOR_SOURCE')).toEqual([[179.9, 59]]);
  dispatch(onLocation({ longitude: -179.9, latitude: 59, altitude: 0, heading: 0, speed: 0, time: 1 }));
  // The boat's longitude of -179.9 is written as 180.1, a full turn further. The line so spans 0.2
  // degrees over the date line and not 359.8 round the globe.
  expect(shapes('MINI_INSPECTOR_SOURCE')).toEqual([
    [
      [179.9, 59],
      [180.1, 59],
    ],
    [179.9, 59],
  ]);
  // An inspected point has its reticle, so the selection layer leaves its pin out.
  expect(shapes('SELECTION_SOURCE')).toBeUndefined();
});

it('draws a broad line along a route, until the user points at a neighbour', () => {
  const coordinates: [number, number][] = [
    [10, 59],
    [11, 59],
  ];
  dispatch(
    selectItemSuccess({ name: 'Home', item_type: 'ROUTE', geometry: { type: 'LineString', coordinates } }),
  );
  expect([shapes('SELECTION_SOURCE'), shapes('MINI_INSPECTOR_SOURCE')]).toEqual([[coordinates], undefined]);
  // A highlighted neighbour takes the mark off the route, though the route stays selected.
  dispatch(selectItemToHighlight({ geometry: point(10) }));
  expect([shapes('SELECTION_SOURCE'), shapes('SELECTION_HIGHLIGHT_SOURCE')]).toEqual([undefined, [[10, 59]]]);
});
