import { lateComponent } from '../lateComponent';
import { loadAtLast } from '../loadAtLast';
import { MapImages, MapLayer, RasterSource, ShapeSource, StyleSource } from './browser/parts';
import { setSettings } from './browser/settings';
import type { MapRenderer, StartMapRenderer } from './mapRenderer';

/** The renderer is large; a page that shows no map does without it. */
const load = () => import('./browser/BrowserMapView');
const view = lateComponent(load);

export const startMapRenderer: StartMapRenderer = setSettings;

export const mapRenderer: MapRenderer = {
  MapView: view.Component,
  ShapeSource,
  StyleSource,
  RasterSource,
  MapLayer,
  MapImages,
  drawSnapshot: async (request) => (await loadAtLast(load)).drawSnapshot(request),
  prepare: () => view.bring(),
  sharesThread: true,
  // A page reaches its own machine whether there is a network or not.
  assumeConnected: () => {},
};
