/*
 * Holds, for each layer that can be switched, the piece of chart settings that turns it on or off,
 * so callers needn't know the setting's name or whether it takes a boolean or a word.
 */
import { MapStyleType, SatelliteCoverageOption } from '../model/mapState';
import type { ChartSettingsValues } from './settingsRecord';

/** Satellite imagery all over the chart, or on land alone. */
type Coverage = 'enabled' | 'land_only';

export const coverageOf = (option: SatelliteCoverageOption): Coverage =>
  option === SatelliteCoverageOption.Land ? 'land_only' : 'enabled';

interface LayerState {
  off: ChartSettingsValues;
  /**
   * Only satellite imagery makes use of the coverage; the other layers ignore it.
   */
  on(coverage?: Coverage): ChartSettingsValues;
}

/** The setting that switches each layer of the chart. */
export const layersStates = {
  [MapStyleType.HRB]: { off: { hrb: false }, on: () => ({ hrb: true }) },
  [MapStyleType.Palvane]: {
    off: { 'palvane-socialmap': false },
    on: () => ({ 'palvane-socialmap': true }),
  },
  [MapStyleType.Satellite]: {
    off: { satellite_imagery: 'disabled' },
    on: (coverage = 'enabled') => ({ satellite_imagery: coverage }),
  },
  [MapStyleType.ShadedRelief]: {
    off: { shaded_relief: 'disabled' },
    on: () => ({ shaded_relief: 'enabled' }),
  },
} satisfies Partial<Record<MapStyleType, LayerState>>;
/**
 * `satisfies` keeps the exact keys, so this covers just the layers listed above and not every
 * MapStyleType.
 */
export type ChartLayerType = keyof typeof layersStates;

/**
 * Merges the off pieces into one object, from `hrb: false` to `shaded_relief: 'disabled'`. A layer
 * added above is included by itself.
 */
export const ALL_LAYERS_OFF: ChartSettingsValues = Object.assign(
  {},
  ...Object.values(layersStates).map(({ off }) => off),
);
