import { inUnit } from '@/core/settings/depthPresets';
import { getDepthShadingSetting, getUserSettings, getVerticalUnitsSetting } from '@/core/settings/selectors';
import type { VerticalUnit } from '@/core/settings/userSettings';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import type { AppThunk, RootState } from '@/core/store/types';
import { catchError, segmentTrack } from '@/core/telemetry/reports';
import { getMapStyleTypes } from '../camera/mapSelectors';
import { MapStyleType } from '../camera/mapState';
import { transformDepthShadingParamsToTelvarFormat } from '../depthShading/depthShading';
import { updateChartSettings } from '../engine/mapManager';
import { getTelvarChartSettings, updateTelvarChartSettings } from './chartSettingsState';
import type {
  ChartSettingsValues,
  ColoredBands,
  DepthAreaColoring,
  DepthRange,
  ProtectedArea,
} from './settingsRecord';
import { fillValuesInChartSettingsDTO } from './settingsRecord';

/**
 * The way of every change: it is kept, then sent to the engine, which says itself when the chart looks different.
 * What the engine didn't take it gets at its next start.
 */
export const updateTelvarChartConfiguration =
  (values: ChartSettingsValues): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      const { settings } = getTelvarChartSettings(getState());
      dispatch(updateTelvarChartSettings(fillValuesInChartSettingsDTO(values, settings)));
      await updateChartSettings(values);
    } catch (error) {
      dispatch(catchError(error));
    }
  };

export const safetyDepth = (metres: number): DepthAreaColoring => ({
  value: 'default',
  safety_depth: metres,
  depths: [],
  colors: [],
  interpolation: [],
});

/** The user's unit in the engine's words: "Meters" or "Feet". */
export const transformDepthUnitsToTelvarFormat = (unit: VerticalUnit) =>
  unit.charAt(0).toUpperCase() + unit.slice(1);
export const unitsOf = (unit: VerticalUnit): ChartSettingsValues => ({
  depth_units: transformDepthUnitsToTelvarFormat(unit),
  height_units: transformDepthUnitsToTelvarFormat(unit),
});

/** The depths of the user's own shading go over to the new unit, in one change with it. */
export const updateDepthUnitSettings =
  (unit: VerticalUnit): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (unit === getVerticalUnitsSetting(getState())) {
      // The depths would be converted a second time.
      return;
    }
    const options = getDepthShadingSetting(getState()).options.map((option) => inUnit(option, unit));
    dispatch(updateUserSettings({ verticalUnits: unit, depthShadingParams: { options } }));
    await dispatch(updateTelvarChartConfiguration(unitsOf(unit)));
  };

export const updateSafetyDepths = (metres: number) =>
  updateTelvarChartConfiguration({ depth_area_coloring: safetyDepth(metres) });

/** Warns of what is shallower; 0 warns of nothing. */
export const shallowAlert = (metres: number): DepthRange => ({
  min_value: 0,
  max_value: metres,
  enabled: metres > 0,
});
export const updateShallowArea = (metres: number) =>
  updateTelvarChartConfiguration({ shallow_depth_alert: shallowAlert(metres) });

const stateOf = (areas?: ProtectedArea[]) => {
  const zones = areas?.flatMap(({ value }) => value.map((zone) => zone.value.value));
  if (zones?.every(Boolean)) {
    return 'Globally enabled';
  }
  return zones && !zones.some(Boolean) ? 'Globally disabled' : 'Partially enabled';
};

/** Marine protected areas. */
export const updateMpaSettings =
  (values: Pick<ChartSettingsValues, 'enable_mpa'>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    segmentTrack('Map Setting', { type: 'MPA', state: stateOf(values.enable_mpa?.feature_list) });
    await dispatch(updateTelvarChartConfiguration(values));
  };

/** The user's own colors of the depths. They need high-resolution bathymetry, which each phone has on or off. */
export const shadingOf = (state: RootState): ColoredBands => {
  const shading = getDepthShadingSetting(state);
  const hasBathymetry = getMapStyleTypes(state).includes(MapStyleType.HRB);
  return transformDepthShadingParamsToTelvarFormat(getVerticalUnitsSetting(state), {
    ...shading,
    customDepthShadingEnabled: shading.customDepthShadingEnabled && hasBathymetry,
  });
};

/** Sends what the chart's depths look like by the user's settings. */
export const initChartSettingsUpdate = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const state = getState();
  await dispatch(
    updateTelvarChartConfiguration({
      ...unitsOf(getVerticalUnitsSetting(state)),
      colored_bands: shadingOf(state),
      depth_area_coloring: safetyDepth(getUserSettings(state).mapDepthLimit),
    }),
  );
};

/** Official charts alone. They have styles of their own, so the engine needs no word of it. */
export const enableEncOnly =
  (encOnly: boolean): AppThunk =>
  (dispatch) => {
    segmentTrack('Map Setting', { type: 'Cartography Type', state: encOnly ? 'ENC Only' : 'Tovric' });
    dispatch(updateUserSettings({ encOnly }));
  };
