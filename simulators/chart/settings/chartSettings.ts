import { isRecord, type JsonRecord } from '../../http/record';
import { protectedAreas } from './protectedAreas';

/** The kind of a setting, and fields that depend on it. */
export type ChartSetting = { type: string } & JsonRecord;
/** How the engine draws its chart, in the form in which it is stored and exchanged. */
export type ChartSettings = Record<string, ChartSetting>;

const plain = (type: 'boolean' | 'number' | 'enum', value: unknown): ChartSetting => ({ type, value });
const filter = (): ChartSetting => ({ type: 'range', enabled: false, min_value: -999_999, max_value: 5 });

export const initialSettings = (): ChartSettings => ({
  colored_bands: { type: 'colored_bands_range', value: 'default', bands: [] },
  critical_clearance: plain('number', 0),
  depcnt_filter: filter(),
  depcnt_label: plain('boolean', true),
  depth_area_coloring: {
    type: 'depth_colored_range',
    value: 'default',
    safety_depth: 10,
    depths: [],
    colors: [],
    interpolation: [],
  },
  depth_units: plain('enum', 'Meters'),
  enable_mpa: { type: 'enable_features_by_attribute', feature_list: protectedAreas() },
  'palvane-socialmap': plain('boolean', false),
  height_units: plain('enum', 'Meters'),
  hrb: plain('boolean', false),
  national_text: plain('boolean', false),
  obstrn_filter: filter(),
  raster_charts: plain('boolean', false),
  rock_filter: filter(),
  satellite_imagery: plain('enum', 'disabled'),
  satellite_opacity: plain('number', 1),
  shaded_relief: plain('enum', 'disabled'),
  shaded_relief_opacity: plain('number', 0.5),
  shallow_depth_alert: { type: 'range', enabled: false, min_value: 0, max_value: 0 },
  soundg_filter: filter(),
  wreck_filter: filter(),
});

const PLAIN = ['boolean', 'number', 'enum'];

/** A plain setting comes as its value, any other as a record of what changes. Unknown keys change nothing. */
const changed = (setting: ChartSetting, change: unknown): ChartSetting => {
  if (change === undefined || change === null) {
    return setting;
  }
  if (PLAIN.includes(setting.type)) {
    return { ...setting, value: change };
  }
  return isRecord(change) ? { ...setting, ...change, type: setting.type } : setting;
};

export const changeSettings = (settings: ChartSettings, changes: JsonRecord): ChartSettings =>
  Object.fromEntries(Object.entries(settings).map(([key, setting]) => [key, changed(setting, changes[key])]));
