import { lazy } from 'react';
import { MapImages, MapLayer, RasterSource, ShapeSource, StyleSource } from './browser/parts';
import { setSettings } from './browser/settings';
import type { MapRenderer, StartMapRenderer } from './mapRenderer';

/** The renderer is large; a page that shows no map does without it. */
const load = () => import('./browser/BrowserMapView');

export const startMapRenderer: StartMapRenderer = setSettings;

export const mapRenderer: MapRenderer = {
  MapView: lazy(load),
  ShapeSource,
  StyleSource,
  RasterSource,
  MapLayer,
  MapImages,
  drawSnapshot: async (request) => (await load()).drawSnapshot(request),
  sharesThread: true,
  // A page reaches its own machine whether there is a network or not.
  assumeConnected: () => {},
};
