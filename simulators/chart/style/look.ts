/*
 * Turns the stored chart settings into a Look, the plain values that the layers are then built
 * from. Settings come in as loose records, so each one is checked for the shape it needs, and
 * anything else falls back to a default or to nothing. `lookOf` does the whole translation;
 * `officialLook` takes a finished Look and switches off what official charts don't have.
 */
import { isRecord, type JsonRecord } from '../../http/record';
import type { ChartSetting, ChartSettings } from '../settings/chartSettings';

interface Band {
  from: number;
  to: number;
  colour: string;
}

/** What the stored settings mean for the picture. */
export interface Look {
  isDetailed: boolean;
  safetyDepth: number;
  /** Water that is less deep is painted as a warning; 0 for none. */
  alertDepth: number;
  /** The user's own colours, the last one on top; none for the usual ones. */
  bands: Band[];
  isInFeet: boolean;
  satellite: 'everywhere' | 'land' | 'none';
  satelliteOpacity: number;
  /** 0 for none. */
  reliefOpacity: number;
  hasSocialMap: boolean;
  /** Depths down to which objects of a kind are drawn. */
  deepest: { soundings?: number; contours?: number; rocks?: number; wrecks?: number };
  hiddenKinds: readonly string[];
  hiddenZones: readonly string[];
}

/**
 * NaN and the infinities are numbers by type but can't be written as JSON, so they give way to the
 * default too.
 */
const numberOf = (value: unknown, otherwise: number) =>
  typeof value === 'number' && Number.isFinite(value) ? value : otherwise;

const list = (value: unknown): JsonRecord[] => (Array.isArray(value) ? value.filter(isRecord) : []);

/**
 * Stored bands count only while the setting's value is 'custom'. A range of [4.5, 1.5] becomes 1.5
 * to 4.5. A band without a colour or with fewer than two edges is dropped, and one without
 * `enabled` counts as switched on.
 */
const bandsOf = (setting: ChartSetting | undefined): Band[] =>
  setting?.value !== 'custom'
    ? []
    : list(setting.bands).flatMap(({ enabled, range, color }) => {
        const [one, other] = Array.isArray(range) ? range.map(Number) : [];
        return enabled === false || one === undefined || other === undefined || typeof color !== 'string'
          ? []
          : { from: Math.min(one, other), to: Math.max(one, other), colour: color };
      });

/**
 * Only the lower end of the filter, `max_value`, is read. A filter that is off gives undefined and
 * not 0, as 0 would be a limit.
 */
const deepestOf = (filter: ChartSetting | undefined): number | undefined =>
  filter?.enabled === true && typeof filter.max_value === 'number' ? filter.max_value : undefined;

/**
 * A zone is hidden only by an explicit false, so one without a value stays visible.
 */
const hiddenZones = (setting: ChartSetting | undefined): string[] =>
  list(setting?.feature_list).flatMap(({ feature, value }) =>
    list(value)
      .filter((zone) => isRecord(zone.value) && zone.value.value === false)
      .map((zone) => `${feature}/${zone.attr_value}`),
  );

export const lookOf = (settings: ChartSettings, hiddenKinds: readonly string[]): Look => {
  const value = (key: string) => settings[key]?.value;
  const alert = settings.shallow_depth_alert;
  // Needed twice: the user's own colours are dropped unless the chart is detailed.
  const isDetailed = value('hrb') === true;
  return {
    isDetailed,
    safetyDepth: Math.max(0, numberOf(settings.depth_area_coloring?.safety_depth, 10)),
    alertDepth: alert?.enabled === true ? numberOf(alert.max_value, 0) : 0,
    bands: isDetailed ? bandsOf(settings.colored_bands) : [],
    isInFeet: value('depth_units') === 'Feet',
    satellite:
      value('satellite_imagery') === 'enabled'
        ? 'everywhere'
        : value('satellite_imagery') === 'land_only'
          ? 'land'
          : 'none',
    satelliteOpacity: numberOf(value('satellite_opacity'), 1),
    reliefOpacity: value('shaded_relief') === 'enabled' ? numberOf(value('shaded_relief_opacity'), 0.5) : 0,
    hasSocialMap: value('palvane-socialmap') === true,
    deepest: {
      soundings: deepestOf(settings.soundg_filter),
      contours: deepestOf(settings.depcnt_filter),
      rocks: deepestOf(settings.rock_filter),
      wrecks: deepestOf(settings.wreck_filter),
    },
    hiddenKinds,
    hiddenZones: hiddenZones(settings.enable_mpa),
  };
};

/** Official charts know nothing of what the chart's maker adds. */
export const officialLook = (look: Look): Look => ({
  ...look,
  isDetailed: false,
  bands: [],
  satellite: 'none',
  reliefOpacity: 0,
  hasSocialMap: false,
});
