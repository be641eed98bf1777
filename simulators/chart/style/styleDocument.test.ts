/*
 * Checks the way from stored settings to the finished style document, without rendering a map.
 * `draw` applies changes to the initial settings, makes a Look of them and builds the document,
 * which the tests then compare as a whole or search as JSON text. Tests that run over the keys of
 * STYLES take in a new style without being changed.
 */
import { latest, validateStyleMin } from '@maplibre/maplibre-gl-style-spec';
import { describe, expect, it } from 'vitest';
import { changeSettings, initialSettings } from '../settings/chartSettings';
import { lookOf } from './look';
import { STYLES } from './palettes';
import { styleDocument } from './styleDocument';

/**
 * Without arguments this is the baseline: initial settings, nothing hidden, the default style.
 */
const draw = (changes = {}, hidden: string[] = [], id = 'default') => {
  const style = STYLES[id];
  if (!style) throw new Error(`There is no style ${id}`);
  return styleDocument(style, lookOf(changeSettings(initialSettings(), changes), hidden), 'http://files');
};

/**
 * The edges are the wrong way round on purpose, and lie between whole metres so that they can be
 * told from the usual steps.
 */
const CUSTOM = {
  hrb: true,
  colored_bands: { value: 'custom', bands: [{ enabled: true, range: [4.5, 1.5], color: '#ff0000' }] },
};

describe('the style document', () => {
  it.each(Object.keys(STYLES))(
    'of %s is one that the map renderer takes, with the layers that are asked about',
    (id) => {
      // Together with the empty changes this covers the document with the fewest sources and the
      // one with pictures, relief and own colours.
      const everything = {
        ...CUSTOM,
        satellite_imagery: 'enabled',
        shaded_relief: 'enabled',
        depth_units: 'Feet',
      };
      for (const changes of [{}, everything]) {
        const style = draw(changes, ['RESARE'], id);
        expect(validateStyleMin(style, latest)).toEqual([]);
        const layers = style.layers.map((layer) => layer.id);
        expect(layers).toEqual(
          expect.arrayContaining(['ATTRIBUTION_OVERLAY', 'DEPCOL', 'DSHARE_AREA', 'UWTROC', 'NAVMAR']),
        );
      }
    },
  );

  // A setting that is read but no longer reaches a source or layer makes its row fail.
  it.each([
    ['high resolution', { hrb: true }],
    ['satellite pictures', { satellite_imagery: 'enabled' }],
    ['satellite pictures of the land', { satellite_imagery: 'land_only' }],
    ['what boaters share', { 'palvane-socialmap': true }],
    ['shaded relief', { shaded_relief: 'enabled' }],
    ['feet', { depth_units: 'Feet' }],
    ['safety depth', { depth_area_coloring: { value: 'default', safety_depth: 3 } }],
    ['shallow areas', { shallow_depth_alert: { min_value: 0, max_value: 2, enabled: true } }],
    ['own colours', CUSTOM],
    ['filtered soundings', { soundg_filter: { enabled: true, min_value: -999_999, max_value: 5 } }],
    ['filtered contours', { depcnt_filter: { enabled: true, min_value: -999_999, max_value: 5 } }],
    ['filtered rocks', { rock_filter: { enabled: true, min_value: -999_999, max_value: 1 } }],
    ['filtered wrecks', { wreck_filter: { enabled: true, min_value: -999_999, max_value: 5 } }],
  ])('changes with %s', (_, changes) => {
    expect(draw(changes)).not.toEqual(draw());
  });

  it('has a step at the exact edges of own colours, whichever way round they were typed', () => {
    // The vector source has to stay the first one in the document for this to find it.
    const [source] = Object.values(draw(CUSTOM).sources);
    expect(source).toMatchObject({ tiles: [expect.stringMatching(/depths=0,1,1\.5,2,3,4,4\.5,5,/)] });
    expect(JSON.stringify(draw(CUSTOM).layers)).toContain('1.5,"#ff0000"');
    // Own colours need the detailed chart, so the same bands leave no trace without `hrb`.
    expect(JSON.stringify(draw({ ...CUSTOM, hrb: false }).layers)).not.toContain('#ff0000');
  });

  it.each(Object.keys(STYLES))(
    'of %s has the strongest blue in the shallowest water, in every view',
    (id) => {
      const layers = JSON.stringify(draw({}, [], id).layers.find((layer) => layer.id === 'DEPCOL'));
      // What stands before the first "step" belongs to no view and is cut off.
      const views = layers.split('"step"').slice(1);
      expect(views).toHaveLength(2);
      for (const view of views) {
        // Strength is blue minus red: #7fbfe3 gives 227 - 127 = 100, #f4fafd only 253 - 244 = 9.
        const blues = Array.from(view.matchAll(/#(..)(..)(..)/g), ([, red = '', , blue = '']) => {
          const [strength, other] = [blue, red].map((part) => Number.parseInt(part, 16));
          return (strength ?? 0) - (other ?? 0);
        });
        // Equal neighbours pass; a deeper step with a stronger blue fails.
        expect(blues).toEqual([...blues].sort((one, other) => other - one));
        expect(blues[0]).toBeGreaterThan(2 * (blues.at(-1) ?? 0));
      }
    },
  );

  it.each(Object.keys(STYLES))('of %s paints as water only what a tile has told', (id) => {
    const { layers } = draw({}, [], id);
    const [background] = layers;
    const colour = background?.type === 'background' && background.paint?.['background-color'];
    expect(colour).toMatch(/^#/);
    // If a later layer used the background's colour, places without a tile would look just like
    // charted ones.
    expect(JSON.stringify(layers.slice(1))).not.toContain(colour);
  });

  it('leaves official charts as they are', () => {
    const changes = { ...CUSTOM, satellite_imagery: 'enabled', shaded_relief: 'enabled' };
    expect(draw(changes, [], 'enc')).toEqual(draw({}, [], 'enc'));
    expect(Object.keys(draw({}, [], 'enc').sources)).toEqual(['tovric-enconly']);
  });
});
