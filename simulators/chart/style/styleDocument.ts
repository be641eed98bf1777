import type { LayerSpecification, StyleSpecification } from 'maplibre-gl';
import type { Palette } from './palettes';

const FONT = ['NotoSansRegular'];

export interface StyleOrder {
  palette: Palette;
  isOfficial: boolean;
  /** Where tiles, glyphs and sprite are. */
  files: string;
}

/** Metres at which the colour of the water changes when nobody has set anything. */
const DEPTHS = [0, 2, 5, 10, 20, 50, 100, 200, 500, 1000, 2000, 4000];

export const styleDocument = ({ palette, isOfficial, files }: StyleOrder): StyleSpecification => {
  const source = isOfficial ? 'tovric-enconly' : 'tovric-standard';
  const [shallowest, shallow, deep, deepest] = palette.depths;
  const layers: LayerSpecification[] = [
    { id: 'background', type: 'background', paint: { 'background-color': deep } },
    {
      id: 'DEPCOL',
      type: 'fill',
      source,
      'source-layer': 'BASE_AREAS',
      filter: ['==', ['get', 'obj_type'], 'DEPARE'],
      paint: { 'fill-color': ['step', ['get', 'drval1'], shallowest, 5, shallow, 10, deep, 20, deepest] },
    },
    {
      id: 'DEPCNT',
      type: 'line',
      source,
      'source-layer': 'DEPCNT',
      minzoom: 8,
      paint: { 'line-color': palette.depthLine, 'line-width': 0.7 },
    },
    {
      id: 'LNDARE',
      type: 'fill',
      source,
      'source-layer': 'BASE_AREAS',
      filter: ['==', ['get', 'obj_type'], 'LNDARE'],
      paint: { 'fill-color': palette.land },
    },
    {
      id: 'COALNE',
      type: 'line',
      source,
      'source-layer': 'BASE_AREAS',
      filter: ['==', ['get', 'obj_type'], 'LNDARE'],
      minzoom: 5,
      paint: { 'line-color': palette.shore, 'line-width': 1 },
    },
    {
      id: 'DEPCNT_TEXT',
      type: 'symbol',
      source,
      'source-layer': 'DEPCNT',
      minzoom: 11,
      layout: {
        'symbol-placement': 'line',
        'text-field': ['to-string', ['get', 'valdco']],
        'text-font': FONT,
        'text-size': 10,
      },
      paint: { 'text-color': palette.depthText, 'text-halo-color': palette.halo, 'text-halo-width': 1 },
    },
  ];
  return {
    version: 8,
    name: 'Chart',
    sprite: `${files}/sprite`,
    glyphs: `${files}/glyphs/{fontstack}/{range}.pbf`,
    sources: {
      [source]: {
        type: 'vector',
        tiles: [`${files}/tiles/{z}/{x}/{y}.pbf?depths=${DEPTHS}`],
        maxzoom: 13,
        attribution: 'Coastlines © OpenStreetMap contributors. Not for navigation.',
      },
    },
    layers,
  };
};
