import type { FeatureCollection, Polygon } from 'geojson';

/** Latitude beyond which there is no chart. */
const LAST_CHARTED = 80;

const cap = (from: number, to: number): Polygon => ({
  type: 'Polygon',
  coordinates: [
    [
      [-180, from],
      [180, from],
      [180, to],
      [-180, to],
      [-180, from],
    ],
  ],
});

export const northMask = cap(LAST_CHARTED, 90);
export const southMask = cap(-90, -LAST_CHARTED);

const areas: FeatureCollection<Polygon> = {
  type: 'FeatureCollection',
  features: [northMask, southMask].map((geometry) => ({ type: 'Feature', geometry, properties: {} })),
};

export const getUnavailablePoleAreasFeatureCollection = () => areas;
