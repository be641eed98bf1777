import type { UserSettings, WeatherPreferences } from '@/core/settings/userSettings';
import { type TextKey, t } from '@/i18n/texts';
import {
  getConvertedHeight,
  getConvertedSpeedFromKnots,
  getConvertedTemperatureInverse,
} from '@/measures/units';
import { WeatherPreferencesScreen as ids } from '../weatherTestIds';

export type WeatherField = keyof WeatherPreferences;
export type Range = WeatherPreferences[WeatherField];

/** Names what lies between two values, both included: a value on the border has the later name. */
type Band = readonly [name: TextKey, low: number, high: number];

/** In the units in which the ranges are stored: knots, metres, and millimetres an hour. */
export const RANGE_INFO = {
  WIND_SPEED: [
    ['calm', 0, 1],
    ['light_air', 1, 4],
    ['light_breeze', 4, 7],
    ['gentle_breeze', 7, 11],
    ['moderate_breeze', 11, 17],
    ['fresh_breeze', 17, 22],
    ['strong_breeze', 22, 28],
    ['near_gale', 28, 34],
    ['gale', 34, 41],
    ['strong_gale', 41, 48],
    ['storm', 48, 56],
    ['violent_storm', 56, 64],
    ['hurricane', 64, 64],
  ],
  WAVE_HEIGHT: [
    ['calm_sea', 0, 0.1],
    ['smooth', 0.1, 0.5],
    ['slight', 0.5, 1.25],
    ['moderate', 1.25, 2.5],
    ['rough', 2.5, 4],
    ['very_rough', 4, 6],
    ['high', 6, 9],
    ['very_high', 9, 14],
    ['phenomenal', 14, 14],
  ],
  RAIN: [
    ['slight_rain', 0, 0.5],
    ['moderate_rain', 0.5, 4],
    ['heavy_rain', 4, 8],
    ['very_heavy_rain', 8, 10],
    ['heavy_shower', 10, 50],
    ['violent_shower', 50, 50],
  ],
} as const satisfies Record<string, readonly Band[]>;

export interface WeatherRange {
  field: WeatherField;
  title: TextKey;
  min: number;
  max: number;
  step: number;
  /** How many decimals are stored. */
  toFixed: number;
  /** From the stored unit into the user's. */
  convert?: (value: number) => number;
  unit: string;
  bands?: readonly Band[];
  testID: string;
}

/** What the user may wish for, in the units of their settings. */
export const weatherRanges = ({ windUnit, verticalUnits, temperatureUnit }: UserSettings): WeatherRange[] => {
  const temperature = {
    convert: (value: number) => getConvertedTemperatureInverse(value, temperatureUnit),
    unit: t(temperatureUnit === 'C' ? 'temp_C' : 'temp_F'),
    step: 1,
    toFixed: 0,
  };
  return [
    {
      field: 'windSpeed',
      title: 'weather_windspeed_unit',
      min: 0,
      max: 64,
      step: 1,
      toFixed: 0,
      convert: (value) => getConvertedSpeedFromKnots(value, windUnit),
      unit: windUnit === 'm-s' ? t('m-s') : windUnit,
      bands: RANGE_INFO.WIND_SPEED,
      testID: ids.RANGE_SLIDER,
    },
    {
      field: 'waveHeight',
      title: 'wave_height',
      min: 0,
      max: 14,
      step: 0.05,
      toFixed: 2,
      convert: (value) => getConvertedHeight(value, verticalUnits),
      unit: verticalUnits,
      bands: RANGE_INFO.WAVE_HEIGHT,
      testID: ids.WAVE_SLIDER,
    },
    {
      field: 'rain',
      title: 'rain',
      min: 0,
      max: 50,
      step: 0.1,
      toFixed: 1,
      unit: 'mm/hr',
      bands: RANGE_INFO.RAIN,
      testID: ids.RAIN_SLIDER,
    },
    {
      field: 'waterTemperature',
      title: 'water_temperature',
      min: 32,
      max: 75,
      ...temperature,
      testID: ids.WATER_SLIDER,
    },
    {
      field: 'airTemperature',
      title: 'air_temperature',
      min: 0,
      max: 120,
      ...temperature,
      testID: ids.AIR_SLIDER,
    },
  ];
};

/** What is stored in the user's unit already is shown as it is, with its decimals. */
const shown = (text: string, convert = (value: number) => value) => {
  const value = Number(text);
  const converted = convert(value);
  return converted === value ? text : String(converted);
};

export const getInfo = ({ title, min, max, convert, unit }: WeatherRange, { start, end }: Range): string =>
  min === Number(start) && max === Number(end)
    ? `${t(title)} - ${t('any_weather')}`
    : `${t(title)} ${shown(start, convert)} - ${shown(end, convert)} ${unit}`;

const nameOf = (bands: readonly Band[], text: string) => {
  const value = Number(text);
  const [name] = bands.findLast(([, low, high]) => low <= value && value <= high) ?? [];
  return name ? t(name) : '';
};

export const getDescription = (bands: readonly Band[], { start, end }: Range): string =>
  `${nameOf(bands, start)} - ${nameOf(bands, end)}`;
