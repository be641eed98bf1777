import type { ExpressionSpecification, LayerSpecification } from '@maplibre/maplibre-gl-style-spec';
import { depthSteps, waterColour } from './depthColours';
import type { Look } from './look';
import type { Palette } from './palettes';

export const ofType = (type: string): ExpressionSpecification => ['==', ['get', 'obj_type'], type];

export const isShown = ({ hiddenKinds }: Look): ExpressionSpecification => [
  '!',
  ['in', ['get', 'obj_type'], ['literal', [...hiddenKinds]]],
];

/** Nothing to filter when the user hasn't said how deep is deep enough. */
export const downTo = (deepest: number | undefined, field: string): ExpressionSpecification[] =>
  deepest === undefined ? [] : [['<=', ['get', field], deepest]];

const raster = (id: string, opacity: number, glare: number): LayerSpecification => ({
  id,
  type: 'raster',
  source: id,
  paint: { 'raster-opacity': opacity, 'raster-brightness-max': glare, 'raster-fade-duration': 0 },
});

/** Water, land and what is laid over them, from below. */
export const areaLayers = (source: string, look: Look, palette: Palette): LayerSpecification[] => {
  const filled = (id: string, type: string, colour: string): LayerSpecification => ({
    id,
    type: 'fill',
    source,
    'source-layer': 'BASE_AREAS',
    filter: ofType(type),
    paint: { 'fill-color': colour },
  });
  const land = [filled('LNDARE', 'LNDARE', palette.land), filled('BUAARE_AREA', 'BUAARE', palette.town)];
  const areas: ExpressionSpecification = [
    'all',
    isShown(look),
    ['!', ['in', ['coalesce', ['get', 'zone'], ''], ['literal', [...look.hiddenZones]]]],
  ];
  const isArea = { source, 'source-layer': 'AREAS', filter: areas, minzoom: 11 } as const;
  // From afar, the many lines of a detailed chart would hide the colour of a steep shoal.
  const usualSteps = depthSteps({ ...look, isDetailed: false, bands: [] });
  const isUsual: ExpressionSpecification = ['in', ['get', 'valdco'], ['literal', usualSteps]];
  const isAt = (depth: number): ExpressionSpecification => ['==', ['get', 'valdco'], depth];
  const isSafety = isAt(look.safetyDepth);
  // A picture hides the colour of the water, which warns otherwise.
  const isAlert = isAt(look.satellite === 'everywhere' ? look.alertDepth : 0);
  const lines: LayerSpecification[] = look.hiddenKinds.includes('DEPCNT')
    ? []
    : [
        {
          id: 'DEPCNT',
          type: 'line',
          source,
          'source-layer': 'DEPCNT',
          minzoom: 7,
          filter: ['all', ...downTo(look.deepest.contours, 'valdco')],
          paint: {
            'line-color': ['case', isAlert, palette.alert, isSafety, palette.safetyLine, palette.depthLine],
            'line-width': [
              'interpolate',
              ['linear'],
              ['zoom'],
              7,
              0.6,
              10,
              ['case', ['any', isAlert, isSafety], 1.6, 0.6],
            ],
            'line-opacity': ['interpolate', ['linear'], ['zoom'], 12, ['case', isUsual, 1, 0.3], 14, 1],
          },
        },
      ];
  return [
    // Where no tile has come, nobody knows whether there is land: it may not look like open sea.
    { id: 'background', type: 'background', paint: { 'background-color': palette.unknown } },
    filled('SEAARE_AREA', 'SEAARE', palette.depths[2]),
    {
      id: 'ATTRIBUTION_OVERLAY',
      type: 'fill',
      source,
      'source-layer': 'ATTRIBUTION',
      paint: { 'fill-opacity': 0 },
    },
    {
      id: 'DEPCOL',
      type: 'fill',
      source,
      'source-layer': 'BASE_AREAS',
      filter: ofType('DEPARE'),
      paint: { 'fill-color': waterColour(look, palette), 'fill-antialias': false },
    },
    // A picture of the land has to lie on top of it; otherwise the land tidies up where lines run ashore.
    ...(look.satellite === 'none'
      ? []
      : [...land, raster('satellite', look.satelliteOpacity, palette.glare)]),
    ...lines,
    {
      id: 'DSHARE_AREA',
      type: 'fill',
      ...isArea,
      paint: { 'fill-color': palette.area, 'fill-opacity': 0.06 },
    },
    {
      id: 'DSHARE_AREA_LIMIT',
      type: 'line',
      ...isArea,
      paint: { 'line-color': palette.area, 'line-width': 1.2, 'line-dasharray': [4, 3], 'line-opacity': 0.8 },
    },
    ...(look.satellite === 'none' ? land : []),
    ...(look.reliefOpacity > 0 ? [raster('relief', look.reliefOpacity, palette.glare)] : []),
    {
      id: 'LIGHTS_SECTORS',
      type: 'line',
      source,
      'source-layer': 'SECTORS',
      filter: ['<=', ['get', 'from_zoom'], ['zoom']],
      layout: { visibility: look.hiddenKinds.includes('LIGHTS') ? 'none' : 'visible' },
      paint: {
        'line-color': ['match', ['get', 'colour'], 'R', '#e0403a', 'G', '#2aa85c', '#f0b400'],
        'line-width': ['interpolate', ['linear'], ['zoom'], 10, 1.2, 14, 2.4],
        'line-opacity': 0.75 * palette.symbolOpacity,
      },
    },
    {
      id: 'COALNE',
      type: 'line',
      source,
      'source-layer': 'BASE_AREAS',
      filter: ofType('LNDARE'),
      minzoom: 4,
      paint: {
        // From afar a narrow fjord is nothing but its two shores.
        'line-color': ['interpolate', ['linear'], ['zoom'], 6, palette.depthLine, 8, palette.shore],
        'line-width': ['interpolate', ['linear'], ['zoom'], 4, 0.4, 10, 0.9, 15, 1.6],
      },
    },
  ];
};
