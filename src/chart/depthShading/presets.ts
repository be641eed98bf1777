import type { DepthShadingOption, DepthShadingParams, VerticalUnit } from '@/core/settings/userSettings';
import { t } from '@/i18n/texts';
import { DISTANCE_UNITS, feetsToMeters, metersToFeets } from '@/measures/units';
import type { ColoredBands } from '../chartSettings/settingsRecord';

/** Over from the other unit. Depths of bands are whole numbers. */
export const inUnit = (preset: DepthShadingOption, unit: VerticalUnit): DepthShadingOption => {
  const convert = unit === DISTANCE_UNITS.FEET ? metersToFeets : feetsToMeters;
  return {
    ...preset,
    depthColorsData: preset.depthColorsData.map(({ color, range: [from, to] }) => ({
      color,
      range: [Math.round(convert(from)), Math.round(convert(to))],
    })),
  };
};

export const getDefaultPaletteName = (position: number) => t('map_shading_preset', { index: position + 1 });

/** The preset in use; nothing while custom shading is off. */
export const getOptionInUse = ({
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
