import type { Feature, FeatureCollection, LineString, Point } from 'geojson';

type Properties = Record<string, unknown>;

// Positions are copied: the renderer may keep what it gets, and the store's records must never change.

export const pointFeature = (
  coordinates: readonly number[],
  properties: Properties,
  id?: string,
): Feature<Point> => ({
  type: 'Feature',
  ...(id && { id }),
  geometry: { type: 'Point', coordinates: [...coordinates] },
  properties,
});

export const lineFeature = (
  coordinates: readonly (readonly number[])[],
  properties: Properties = {},
  id?: string,
): Feature<LineString> => ({
  type: 'Feature',
  ...(id && { id }),
  geometry: { type: 'LineString', coordinates: coordinates.map((position) => [...position]) },
  properties,
});

export const collectionOf = (features: Feature[]): FeatureCollection => ({
  type: 'FeatureCollection',
  features,
});
