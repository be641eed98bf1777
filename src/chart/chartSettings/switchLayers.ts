/*
 * Each switch here is made twice: first in the map state of the store, then in the engine's
 * configuration through updateTelvarChartConfiguration. layersStates holds the engine's half, the
 * values that turn a layer on or off, and the thunks look a layer up there. Turning on also sends
 * what the store remembers, such as the satellite coverage. Turning off may stop at a question
 * before either side has changed.
 */
import { getDepthShadingSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import type { AppThunk, RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { isNumeric } from '@/measures/validators';
import { question } from '@/ui/dialogs/question';
import { getSatelliteCoverageOption } from '../camera/mapSelectors';
import {
  addMapStyleTypeOption,
  changeSatelliteCoverageOption,
  changeSatelliteTransparency,
  MapStyleType,
  removeMapStyleTypeOption,
  SatelliteCoverageOption,
} from '../camera/mapState';
import {
  getDepthShadingOption,
  getIsDepthShadingColorsAvailable,
  getSelectedDepthShadingPalette,
  switchDepthShadingUsage,
} from '../depthShading/depthShading';
import { updateTelvarChartConfiguration } from './changeChartSettings';
import type { ChartSettingsValues } from './settingsRecord';

type Coverage = 'enabled' | 'land_only';
/**
 * Land gives land_only and whatever else the option holds counts as full coverage, so 'disabled'
 * can't come from here.
 */
const coverageOf = (option: SatelliteCoverageOption): Coverage =>
  option === SatelliteCoverageOption.Land ? 'land_only' : 'enabled';

interface LayerStates {
  off: ChartSettingsValues;
  on: (coverage?: Coverage) => ChartSettingsValues;
}

/** The setting that switches each layer of the chart, as it is then. */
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
} satisfies Partial<Record<MapStyleType, LayerStates>>;
export type ChartLayer = keyof typeof layersStates;

/** A preset may be in use before its layer is on: the user has chosen it on another phone. */
const shadingFor = (layer: ChartLayer, state: RootState): ChartSettingsValues => {
  // Other layers, and HRB without a chosen palette, give an empty object, which adds no key when
  // it is spread into the values.
  const preset = layer === MapStyleType.HRB ? getSelectedDepthShadingPalette(state) : undefined;
  return preset ? { colored_bands: getDepthShadingOption(getVerticalUnitsSetting(state), preset) } : {};
};

export const activateMapLayer =
  (layer: ChartLayer): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch(addMapStyleTypeOption(layer));
    const state = getState();
    const coverage = coverageOf(getSatelliteCoverageOption(state));
    // One call carries both, so HRB with a palette sends hrb: true together with colored_bands.
    // The coverage is handed to whichever layer it is, but only Satellite reads it.
    const values = { ...layersStates[layer].on(coverage), ...shadingFor(layer, state) };
    await dispatch(updateTelvarChartConfiguration(values));
  };

/** Fails when the user wants to keep the shading. */
export const disableDepthShadingWithPrompt = (): AppThunk<Promise<void>> => async (dispatch) => {
  if (!(await question(t('custom_shading'), t('custom_shading_will_be_disabled'), t('ok_continue')))) {
    // A rejection and not a false result, so a caller that awaits this can't go on by oversight;
    // disableMapLayer catches it.
    throw new Error('The user keeps the shading');
  }
  dispatch(switchDepthShadingUsage(false));
};

/** Custom shading is drawn on high-resolution bathymetry and goes with it, if the user agrees. */
export const disableMapLayer =
  (layer: ChartLayer): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    const { customDepthShadingEnabled, selectedOptionIndex } = getDepthShadingSetting(state);
    // The switch alone isn't enough: an option must be picked too. Index 0 is a number, and a test
    // for truth would miss it.
    const isShaded = customDepthShadingEnabled && isNumeric(selectedOptionIndex);
    if (layer === MapStyleType.HRB && isShaded && getIsDepthShadingColorsAvailable(state)) {
      try {
        await dispatch(disableDepthShadingWithPrompt());
      } catch {
        // Leaves before the two steps below, so the layer stays on in the store and in the engine.
        return;
      }
    }
    dispatch(removeMapStyleTypeOption(layer));
    await dispatch(updateTelvarChartConfiguration(layersStates[layer].off));
  };

/** From 0 to 1, as the opacity is, which the engine wants. */
export const getConvertedSatelliteTransparencyValue = (transparency: number) => 1 - transparency;

export const updateSatelliteTransparency =
  (transparency: number): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(changeSatelliteTransparency(transparency));
    // The store keeps the transparency and the engine gets its complement: 0.25 is stored, 0.75 is
    // sent.
    const satellite_opacity = getConvertedSatelliteTransparencyValue(transparency);
    await dispatch(updateTelvarChartConfiguration({ satellite_opacity }));
  };

export const updateSatelliteLayerStatus =
  (option: SatelliteCoverageOption): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(changeSatelliteCoverageOption(option));
    await dispatch(updateTelvarChartConfiguration({ satellite_imagery: coverageOf(option) }));
  };
