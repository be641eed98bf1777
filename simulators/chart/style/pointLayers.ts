/*
 * Builds the symbol layers of the chart: depth figures, names and icons. The Look decides on
 * filters, units and visibility, the palette on colours. Whatever is switched off stays in the
 * list, with visibility 'none' or a filter that holds it back, so the set of layer ids is the same
 * for every Look. The order of the layers is also their rank when texts and icons compete for
 * room.
 */
import type { ExpressionSpecification, LayerSpecification } from '@maplibre/maplibre-gl-style-spec';
import { downTo, isShown, ofType } from './areaLayers';
import { lineGap } from './depthColours';
import type { Look } from './look';
import type { Palette } from './palettes';

/**
 * The same name that the glyph ranges are drawn under in buildGlyphs.mts; the renderer puts it
 * into {fontstack} of the glyph address.
 */
const FONT = ['NotoSansRegular'];
const FEET = 3.280_84;

/**
 * A feature carries the zoom from which it may be seen. The renderer evaluates zoom in a filter at
 * whole levels only, so a `from_zoom` of 10.5 takes effect at 11.
 */
const isNear: ExpressionSpecification = ['<=', ['get', 'from_zoom'], ['zoom']];

/** Dangers of the other types stay. */
const ofTypeDownTo = (type: string, deepest: number | undefined): ExpressionSpecification[] =>
  downTo(deepest, 'valsou').map((isShallow) => ['any', ['!', ofType(type)], isShallow]);

/** A depth line has the nearest figure; a sounding never promises more water than there is. */
type Whole = 'round' | 'floor';

/** Below 20 m the tenths stand small beside the metres; feet have none. */
const depthText = (field: string, isInFeet: boolean, whole: Whole): ExpressionSpecification => {
  const value: ExpressionSpecification = ['get', field];
  if (isInFeet) {
    return ['to-string', [whole, ['*', value, FEET]]];
  }
  // Rounding comes before the split into metres and tenths, so that a carry reaches the metres:
  // 4.96 becomes 50 tenths, which is 5 and no tenths. 4.3 becomes 43 tenths, a 4 with a small 3.
  const tenths: ExpressionSpecification = ['%', ['round', ['*', value, 10]], 10];
  // The empty options leave the metres at the layer's own text size, while the tenths shrink to
  // 0.72 of it. From 20 m on the second part is empty, so 20.4 reads 20.
  return [
    'format',
    ['to-string', ['floor', ['/', ['round', ['*', value, 10]], 10]]],
    {},
    ['case', ['all', ['<', value, 20], ['!=', tenths, 0]], ['to-string', tenths], ''],
    { 'font-scale': 0.72 },
  ];
};

/** A name's edge beside its dot, with the way from there in letters. */
const SIDES = { left: [0.7, 0], right: [-0.7, 0], bottom: [0, -0.5], top: [0, 0.5] };

/**
 * The renderer wants one flat list of anchors and offsets in turn and takes the first that fits.
 * The wanted side is put before all four, so it occurs twice; by the second time it has already
 * failed, which costs nothing. An anchor names the edge of the text that sits at the dot: 'left'
 * puts the name to the right of it.
 */
const beginningWith = (side: keyof typeof SIDES): ExpressionSpecification => [
  'literal',
  [side, SIDES[side], ...Object.entries(SIDES).flat()],
];

/** First where the name is clear of the shore, then wherever there is room. */
const besideDot: ExpressionSpecification = [
  'match',
  ['get', 'side'],
  'left',
  beginningWith('left'),
  'right',
  beginningWith('right'),
  'bottom',
  beginningWith('bottom'),
  beginningWith('top'),
];

/** Figures, symbols and names, from the least to the most important one. */
export const pointLayers = (source: string, look: Look, palette: Palette): LayerSpecification[] => {
  const landWords = {
    'text-color': palette.landText,
    'text-halo-color': palette.landHalo,
    'text-halo-width': 1.3,
  };
  const seaWords = { 'text-color': palette.seaText, 'text-halo-color': palette.halo, 'text-halo-width': 1.3 };
  // Layers spread these first and then replace single entries, such as the halo's width; spread
  // last, they would undo those changes.
  const figures = {
    'text-color': palette.depthText,
    'text-halo-color': palette.halo,
    'text-halo-width': 0.8,
  };
  // Used for visibility, by the kind's own name; the symbols further down take `isShown` as a
  // filter instead.
  const hides = (kind: string) => look.hiddenKinds.includes(kind);

  // Soundings with a low `from_zoom` are placed first, so figures seen from afar keep their room
  // when closer views add more. Their colour is the first case that holds: with an alert at 2 m
  // and a safety depth of 10 m, 1.5 gets the alert's colour, 6 the shallow one and 14 the usual
  // one.
  const depths: LayerSpecification[] = [
    {
      id: 'SOUNDG',
      type: 'symbol',
      source,
      'source-layer': 'SOUNDG',
      minzoom: 10.5,
      filter: ['all', isNear, ...downTo(look.deepest.soundings, 'valsou')],
      layout: {
        'symbol-sort-key': ['get', 'from_zoom'],
        'text-field': depthText('valsou', look.isInFeet, 'floor'),
        'text-font': FONT,
        'text-size': ['interpolate', ['linear'], ['zoom'], 11, 10, 15, 12],
        'text-padding': 8,
        visibility: hides('SOUNDG') ? 'none' : 'visible',
      },
      paint: {
        ...figures,
        'text-color': [
          'case',
          ['<', ['get', 'valsou'], look.alertDepth],
          palette.alertText,
          ['<', ['get', 'valsou'], look.safetyDepth],
          palette.shallowText,
          palette.depthText,
        ],
      },
    },
    {
      id: 'DEPCNT_TEXT',
      type: 'symbol',
      source,
      'source-layer': 'DEPCNT',
      minzoom: 11,
      filter: ['all', ...downTo(look.deepest.contours, 'valdco')],
      layout: {
        'symbol-placement': 'line',
        'symbol-spacing': 350,
        'text-field': depthText('valdco', look.isInFeet, 'round'),
        'text-font': FONT,
        'text-size': 9.5,
        'text-padding': 12,
        visibility: hides('DEPCNT') ? 'none' : 'visible',
      },
      paint: { ...figures, 'text-halo-color': lineGap(look, palette), 'text-halo-width': 1.5 },
    },
  ];

  // Rocks and wrecks share one source layer, so each depth limit has to let the other type pass: a
  // limit for rocks leaves the wrecks alone. Where `icon-allow-overlap` has a step, crowded icons
  // drop out below that zoom and are all drawn from it on. Sea marks stand with their foot on the
  // position, except for the symbol 'light', which is centred. Their light text starts at zoom
  // 12.5 and is optional, so a mark stays even if its text finds no room.
  const symbols: LayerSpecification[] = [
    {
      id: 'ACHARE',
      type: 'symbol',
      source,
      'source-layer': 'AREAS',
      minzoom: 12,
      filter: ['all', ofType('ACHARE'), isShown(look)],
      layout: { 'icon-image': 'anchorage', 'icon-size': 0.9 },
      paint: { 'icon-opacity': palette.symbolOpacity },
    },
    {
      id: 'UWTROC',
      type: 'symbol',
      source,
      'source-layer': 'UWTROC',
      filter: [
        'all',
        isNear,
        isShown(look),
        ...ofTypeDownTo('UWTROC', look.deepest.rocks),
        ...ofTypeDownTo('WRECKS', look.deepest.wrecks),
      ],
      layout: {
        'icon-image': ['get', 'symbol'],
        'icon-size': ['interpolate', ['linear'], ['zoom'], 12, 0.55, 15, 1],
        'icon-allow-overlap': ['step', ['zoom'], false, 13, true],
      },
      paint: { 'icon-opacity': palette.symbolOpacity },
    },
    {
      id: 'SHARED',
      type: 'symbol',
      source,
      'source-layer': 'SHARED',
      filter: ['all', isNear, isShown(look)],
      layout: {
        'icon-image': ['get', 'symbol'],
        'icon-size': ['interpolate', ['linear'], ['zoom'], 11, 0.7, 14, 1.1],
        visibility: look.hasSocialMap ? 'visible' : 'none',
      },
      paint: { 'icon-opacity': palette.symbolOpacity },
    },
    {
      id: 'HARBOURS',
      type: 'symbol',
      source,
      'source-layer': 'HARBOURS',
      filter: ['all', isNear, isShown(look)],
      layout: {
        'icon-image': ['get', 'symbol'],
        'icon-size': ['interpolate', ['linear'], ['zoom'], 8, 0.65, 13, 1],
        'icon-padding': 1,
      },
      paint: { 'icon-opacity': palette.symbolOpacity },
    },
    {
      id: 'NAVMAR',
      type: 'symbol',
      source,
      'source-layer': 'NAVMAR',
      filter: ['all', isNear, isShown(look)],
      layout: {
        'icon-image': ['get', 'symbol'],
        'icon-size': ['interpolate', ['linear'], ['zoom'], 8, 0.55, 11, 0.65, 14, 1],
        'icon-anchor': ['case', ['==', ['get', 'symbol'], 'light'], 'center', 'bottom'],
        'icon-allow-overlap': ['step', ['zoom'], false, 12, true],
        'icon-padding': 0,
        'text-field': ['step', ['zoom'], '', 12.5, ['coalesce', ['get', 'light'], '']],
        'text-font': FONT,
        'text-size': 10,
        'text-anchor': 'left',
        'text-offset': [1.2, 0.2],
        'text-optional': true,
      },
      paint: { ...figures, 'text-halo-width': 1.2, 'icon-opacity': palette.symbolOpacity },
    },
  ];

  // Islands share a layer with the names of waters but are land, so they take the land's colours
  // and smaller, tighter letters.
  const isIsland: ExpressionSpecification = ['==', ['get', 'kind'], 'island'];
  // Both layers read NAMES and divide it by `kind`: towns go to BUAARE, all else to SEAARE.
  // `until_zoom` is exclusive, so a name from 6 until 9 is gone at 9. Sort keys are placed in
  // rising order, hence the negated population: a town of 50,000 comes before one of 2,000. Text
  // size grows with it too; 15,500 people lie halfway between 1,000 and 30,000 and give size 12.
  const names: LayerSpecification[] = [
    {
      id: 'SEAARE',
      type: 'symbol',
      source,
      'source-layer': 'NAMES',
      filter: ['all', ['!=', ['get', 'kind'], 'town'], isNear, ['>', ['get', 'until_zoom'], ['zoom']]],
      layout: {
        'text-field': ['get', 'name'],
        'text-font': FONT,
        'text-size': ['case', isIsland, 11.5, 13.5],
        'text-letter-spacing': ['case', isIsland, 0.02, 0.12],
        'text-max-width': 7,
        visibility: hides('SEAARE') ? 'none' : 'visible',
      },
      paint: {
        ...seaWords,
        'text-color': ['case', isIsland, palette.landText, palette.seaText],
        'text-halo-color': ['case', isIsland, palette.landHalo, palette.halo],
      },
    },
    {
      id: 'BUAARE',
      type: 'symbol',
      source,
      'source-layer': 'NAMES',
      filter: ['all', ['==', ['get', 'kind'], 'town'], isNear],
      layout: {
        'text-field': ['get', 'name'],
        'text-font': FONT,
        'text-size': ['interpolate', ['linear'], ['get', 'population'], 1000, 11, 30_000, 13, 500_000, 15.5],
        'text-variable-anchor-offset': besideDot,
        // Closer views show the houses themselves.
        'icon-image': ['step', ['zoom'], 'town', 11, ''],
        // A harbour's symbol takes its place.
        'icon-optional': true,
        'text-padding': 4,
        'symbol-sort-key': ['-', 0, ['get', 'population']],
        visibility: hides('BUAARE') ? 'none' : 'visible',
      },
      paint: { ...landWords, 'icon-opacity': palette.symbolOpacity },
    },
  ];
  // The last one is placed first, and the others give way to it.
  return [...depths, ...names, ...symbols];
};
