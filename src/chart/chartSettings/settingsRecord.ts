import { isRecord } from '@/platform/isRecord';

/** Kinds of settings, in the engine's words. */
export const ChartSettingsTypes = {
  boolean: 'boolean',
  numeric: 'number',
  enumerated: 'enum',
  range: 'range',
  coloredBandsRange: 'colored_bands_range',
  depthColoredRange: 'depth_colored_range',
  enableFeaturesByAttribute: 'enable_features_by_attribute',
} as const;

/** The engine's names of its settings. Some are only passed on. */
export const ChartSettingsKeys = {
  colored_bands: 'colored_bands',
  critical_clearance: 'critical_clearance',
  depcnt_filter: 'depcnt_filter',
  depcnt_label: 'depcnt_label',
  depth_area_coloring: 'depth_area_coloring',
  depth_units: 'depth_units',
  enable_mpa: 'enable_mpa',
  palvaneSocialmap: 'palvane-socialmap',
  height_units: 'height_units',
  hrb: 'hrb',
  national_text: 'national_text',
  obstrn_filter: 'obstrn_filter',
  raster_charts: 'raster_charts',
  rock_filter: 'rock_filter',
  satellite_imagery: 'satellite_imagery',
  satellite_opacity: 'satellite_opacity',
  shaded_relief: 'shaded_relief',
  shaded_relief_opacity: 'shaded_relief_opacity',
  soundg_filter: 'soundg_filter',
  wreck_filter: 'wreck_filter',
} as const;

/** Metres. */
export interface DepthRange {
  enabled: boolean;
  min_value: number;
  max_value: number;
  /** Of depth contours alone. */
  highlight?: unknown;
}

/** Marine protected areas of one kind, with their zones. */
export interface ProtectedArea {
  feature: string;
  name: string;
  value: { attr_value: string | number; name: string; value: { value: boolean } }[];
}

/** Depths in one colour. */
interface DepthBand {
  name: string;
  enabled: boolean;
  /** Metres. */
  range: [from: number, to: number];
  color: string;
}

export interface ColoredBands {
  value: 'default' | 'custom';
  bands: DepthBand[];
}

export interface DepthAreaColoring {
  value: string;
  /** Metres. */
  safety_depth?: number;
  depths: never[];
  colors: never[];
  interpolation: never[];
}

/** Values of settings by their keys, as they are sent to the engine. */
export interface ChartSettingsValues {
  hrb?: boolean;
  'palvane-socialmap'?: boolean;
  satellite_imagery?: 'enabled' | 'land_only' | 'disabled';
  /** 0 to 1. */
  satellite_opacity?: number;
  shaded_relief?: 'enabled' | 'disabled';
  depth_units?: string;
  height_units?: string;
  colored_bands?: ColoredBands;
  depth_area_coloring?: DepthAreaColoring;
  enable_mpa?: { feature_list: ProtectedArea[] };
  shallow_depth_alert?: DepthRange;
  [key: string]: unknown;
}

/** One setting as the engine tells it. Fields that we don't know stay in it. */
export interface ChartSetting {
  type: string;
  value?: unknown;
  [field: string]: unknown;
}
export type ChartSettingsDTO = Record<string, ChartSetting>;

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
