import { lazy } from 'react';
import { MapImages, MapLayer, RasterSource, ShapeSource, StyleSource } from './browser/parts';
import type { MapRenderer, MapRendererSettings, StartMapRenderer } from './mapRenderer';

let settings: MapRendererSettings | undefined;

/** The browser's renderer is loaded with the first map, which takes its settings from here. */
export const mapRendererSettings = () => settings;

export const startMapRenderer: StartMapRenderer = (given) => {
  settings = given;
};

export const mapRenderer: MapRenderer = {
  MapView: lazy(() => import('./browser/BrowserMapView')),
  ShapeSource,
  StyleSource,
  RasterSource,
  MapLayer,
  MapImages,
  // A page reaches its own machine whether there is a network or not.
  assumeConnected: () => {},
};
