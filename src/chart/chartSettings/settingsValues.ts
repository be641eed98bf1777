import { isRecord } from '@/platform/isRecord';
import {
  type ChartSetting,
  type ChartSettingsDTO,
  ChartSettingsKeys,
  ChartSettingsTypes,
  type ChartSettingsValues,
} from './settingsRecord';

/** The fields of a setting that hold what the user can change; nothing for a kind that we don't know. */
const changeable = (key: string, type: string, given: Record<string, unknown>) => {
  switch (type) {
    case ChartSettingsTypes.range:
      return {
        enabled: given.enabled,
        max_value: given.max_value,
        min_value: given.min_value,
        highlight: key === ChartSettingsKeys.depcnt_filter ? given.highlight : undefined,
      };
    case ChartSettingsTypes.coloredBandsRange:
      return { value: given.value, bands: given.bands };
    case ChartSettingsTypes.depthColoredRange:
      return {
        value: given.value ?? 'default',
        safety_depth: given.value === 'default' ? given.safety_depth : undefined,
        depths: [],
        colors: [],
        interpolation: [],
      };
    case ChartSettingsTypes.enableFeaturesByAttribute:
      return { feature_list: given.feature_list };
    default:
      return undefined;
  }
};

const PLAIN: string[] = [
  ChartSettingsTypes.boolean,
  ChartSettingsTypes.numeric,
  ChartSettingsTypes.enumerated,
];

/** The stored settings as they are after a change. Those that the engine never told of stay unknown. */
export const fillValuesInChartSettingsDTO = (
  values: ChartSettingsValues,
  stored: ChartSettingsDTO | null,
): ChartSettingsDTO => {
  const changed: ChartSettingsDTO = {};
  for (const [key, setting] of Object.entries(stored ?? {})) {
    const value = values[key];
    if (!setting || value === undefined || value === null) {
      continue;
    }
    const fields = PLAIN.includes(setting.type)
      ? { value }
      : isRecord(value) && changeable(key, setting.type, value);
    if (fields) {
      changed[key] = { ...setting, ...fields };
    }
  }
  return changed;
};

const plainValue = (key: string, setting: ChartSetting) =>
  PLAIN.includes(setting.type) ? setting.value : changeable(key, setting.type, setting);

/** The converse: what the engine gets to have the stored settings again. */
export const extractValuesFromChartSettingsDTO = (stored: ChartSettingsDTO): ChartSettingsValues =>
  Object.fromEntries(
    Object.entries(stored).flatMap(([key, setting]) => {
      const value = setting && plainValue(key, setting);
      return value === undefined ? [] : [[key, value]];
    }),
  );
