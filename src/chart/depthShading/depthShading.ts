import { createAction, createSelector } from '@reduxjs/toolkit';
import { DEPTH_SHADING_COLORS, ENABLED } from '@/core/remoteFlags/flags';
import { getRemoteScreenConfig } from '@/core/remoteFlags/remoteFlags';
import { getDepthShadingSetting } from '@/core/settings/selectors';
import type { DepthShadingOption, DepthShadingParams, VerticalUnit } from '@/core/settings/userSettings';
import type { RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { DISTANCE_UNITS, feetsToMeters } from '@/measures/units';
import type { ColoredBands } from '../chartSettings/settingsRecord';

/** Offered for the depths of custom shading, in this order. Odd spellings are part of the names. */
export const PaletteColors = {
  ExtraDarkBlue: '#000066',
  MediumDarkBlue: '#000099',
  DarkBlue: '#0000CC',
  Blue: '#0000FF',
  LightBlue: '#0099FF',
  ExtraLightBlue: '#00CCFF',
  White: '#FFFFFF',
  Yellow: '#E1E218',
  Gold: '#FDD305',
  Orange: '#F4761F',
  Red: '#F11924',
  Purple: '#ED0090',
  DarkPurple: '#762B90',
  ExtraDartPurple: '#2D3192',
  Green: '#04A468',
} as const;

/** The chart's own shading, from the shallows to the deep. */
export const DefaultPaletteColors = {
  Blue: '#7ED4E7',
  LightBlue: '#C5EBF4',
  ExtraLightBlue: '#F4FBFD',
} as const;

export const getDefaultPaletteName = (position: number) => t('map_shading_preset', { index: position + 1 });

/** The preset in use; nothing while custom shading is off. */
const getOptionInUse = ({
  customDepthShadingEnabled,
  selectedOptionIndex,
  options,
}: DepthShadingParams): DepthShadingOption | undefined =>
  customDepthShadingEnabled && selectedOptionIndex !== undefined ? options[selectedOptionIndex] : undefined;

/** The engine's setting for a preset, or for the colours that the chart has by itself. */
export const getDepthShadingOption = (unit: VerticalUnit, preset?: DepthShadingOption): ColoredBands => {
  const toMeters = (depth: number) => (unit === DISTANCE_UNITS.FEET ? feetsToMeters(depth) : depth);
  return preset
    ? {
        value: 'custom',
        bands: preset.depthColorsData.map(({ color, range: [from, to] }) => ({
          name: `${preset.name}-${color}`,
          enabled: true,
          range: [toMeters(from), toMeters(to)],
          color,
        })),
      }
    : { value: 'default', bands: [] };
};

export const transformDepthShadingParamsToTelvarFormat = (unit: VerticalUnit, params: DepthShadingParams) =>
  getDepthShadingOption(unit, getOptionInUse(params));

/** The saved preset is in use from then on, if custom shading is on. */
export const withSaved = (
  params: DepthShadingParams,
  option: DepthShadingOption,
  index: number,
): DepthShadingParams => ({
  ...params,
  selectedOptionIndex: index,
  options:
    index in params.options
      ? params.options.map((known, position) => (position === index ? option : known))
      : [...params.options, option],
});

/** The preset in use stays in use; without it custom shading ends. */
export const withoutOption = (params: DepthShadingParams, index: number): DepthShadingParams => {
  const options = params.options.filter((_, position) => position !== index);
  const { selectedOptionIndex } = params;
  if (selectedOptionIndex === index) {
    return { options, customDepthShadingEnabled: false, selectedOptionIndex: undefined };
  }
  const moves = selectedOptionIndex !== undefined && selectedOptionIndex > index;
  return { ...params, options, selectedOptionIndex: moves ? selectedOptionIndex - 1 : selectedOptionIndex };
};

export const getSelectedDepthShadingPalette = createSelector(getDepthShadingSetting, getOptionInUse);

export const getIsDepthShadingColorsAvailable = (state: RootState) =>
  getRemoteScreenConfig(state)[DEPTH_SHADING_COLORS] === ENABLED;

export const types = {
  OPEN_SETTINGS: 'DEPTH_SHADING/OPEN_SETTINGS',
  SWITCH_DEPTH_SHADING_USAGE: 'DEPTH_SHADING/SWITCH_USAGE',
  CHANGE_DEPTH_SHADING_OPTION: 'DEPTH_SHADING/CHANGE_OPTION',
  SAVE_DEPTH_SHADING_OPTION: 'DEPTH_SHADING/SAVE_OPTION',
  DELETE_DEPTH_SHADING_OPTION: 'DEPTH_SHADING/DELETE_OPTION',
  MODIFY_PRESET: 'DEPTH_SHADING/MODIFY_PRESET',
} as const;

export const openDepthShadingSettings = createAction(types.OPEN_SETTINGS);
export const switchDepthShadingUsage = createAction(
  types.SWITCH_DEPTH_SHADING_USAGE,
  (isEnabled: boolean) => ({ payload: { isEnabled } }),
);
export const changeDepthShadingOption = createAction(
  types.CHANGE_DEPTH_SHADING_OPTION,
  (optionIndex: number) => ({ payload: { optionIndex } }),
);
/** An index past the end adds a preset. */
export const saveDepthShadingParams = createAction(
  types.SAVE_DEPTH_SHADING_OPTION,
  (depthShadingOption: DepthShadingOption, modifiedOptionIndex: number) => ({
    payload: { depthShadingOption, modifiedOptionIndex },
  }),
);
export const deleteDepthShadingOption = createAction(
  types.DELETE_DEPTH_SHADING_OPTION,
  (selectedOptionIndex: number) => ({ payload: { selectedOptionIndex } }),
);
/** Opens the editor for a preset, or with their number for a new one. */
export const modifyPreset = createAction(types.MODIFY_PRESET, (selectedOptionIndex: number) => ({
  payload: { selectedOptionIndex },
}));
