import type { UserSettings } from '@/core/settings/userSettings';
import { t } from '@/i18n/texts';
import {
  celsiusToFahrenheit,
  feetsToMeters,
  getConvertedSpeed,
  getConvertedSpeedFromKnots,
  metersToFeets,
} from '@/measures/units';
import { columnOf, type TripStructure } from '../trip/tripDatabase';

/** Units as trips name them, and as the user's settings do, with what stands for them in a graph. */
export const TrackUnits: Partial<Record<string, string>> = {
  none: 'none',
  knots: 'kts',
  nauticalMile: 'NM',
  feet: 'ft',
  metre: 'm',
  angleRadian: 'rad',
  celsius: '°C',
  gallon: 'gal',
  inchHg: 'inchHg',
  volt: 'V',
  gallonPerHour: 'gal/h',
  amp: 'amp',
  nauticalMilePerGallon: 'NM/gal',
  radianPerSecond: 'rad/s',
  positionDegree: '°',
  second: 's',
  percent: '%',
  celsiusPerMinute: '°C/min',
  revolutionPerMinute: 'rpm',
  powerWatt: 'W',
  metrePerSecondSquared: 'm/s²',
  inchPerRevolution: '"/r',
  hertz: 'Hz',
  ampHour: 'Ah',
  angleDegree: '°',
  meters: 'm',
  ms: 'ms',
  C: '°C',
  F: '°F',
  sec: 's',
  kmh: 'km/h',
  mph: 'mph',
  'm-s': 'm/s',
  beaufort: 'bft',
};

type Units = Pick<UserSettings, 'speedUnit' | 'windUnit' | 'verticalUnits' | 'temperatureUnit'>;
export type Labels = Partial<Record<string, string>>;

/** The wind has a unit of its own. */
const speedUnitOf = (column: string, { speedUnit, windUnit }: Units) =>
  column.includes('Wind') ? windUnit : speedUnit;

/** Knots have another sign in each language. */
const signOf = (unit: string) => (unit === 'knots' ? t('knots') : TrackUnits[unit]);

const tripLabel = (column: string, unit: string, settings: Units) => {
  const { verticalUnits, temperatureUnit } = settings;
  const shown: Partial<Record<string, string>> = {
    knots: speedUnitOf(column, settings),
    feet: verticalUnits,
    metre: verticalUnits,
    celsius: temperatureUnit,
  };
  return signOf(shown[unit] ?? unit) ?? '';
};

/** What stands behind the values of a trip, by the columns of its table. */
export const getLorvexUnitsScheme = (structure: TripStructure, settings: Units): Labels =>
  Object.fromEntries(
    Object.entries(structure).map(([field, unit]) => {
      const column = columnOf(field);
      return [column, tripLabel(column, String(unit), settings)];
    }),
  );

type Conversion = (value: number) => number;
const asItIs: Conversion = (value) => value;

/** Brings what a trip measured into the user's unit. */
export const tripConversion = (column: string, unit: unknown, settings: Units): Conversion => {
  const { verticalUnits, temperatureUnit } = settings;
  if (unit === 'knots') {
    const wanted = speedUnitOf(column, settings);
    return (value) => getConvertedSpeedFromKnots(value, wanted);
  }
  if (unit === 'celsius' && temperatureUnit !== 'C') return celsiusToFahrenheit;
  if (unit === 'feet' && verticalUnits !== 'feet') return feetsToMeters;
  if (unit === 'metre' && verticalUnits === 'feet') return metersToFeets;
  return asItIs;
};

/** What a phone's track may hold beside times and positions: heights and depths in metres … */
const VERTICAL = [
  'accuracy',
  'altitude',
  'altitude_accuracy',
  'depth',
  'floor',
  'heading_accuracy',
  'speed_accuracy',
  'tide',
  'waves',
];

/** What stands behind the values of a phone's track. */
export const getNonLorvexUnitsScheme = (settings: Units): Labels => {
  const { speedUnit, windUnit, verticalUnits, temperatureUnit } = settings;
  const vertical = VERTICAL.filter((name) => !['floor', 'heading_accuracy'].includes(name));
  return {
    ...Object.fromEntries(vertical.map((name) => [name, TrackUnits[verticalUnits]])),
    heading_accuracy: 'm',
    heading: '°',
    wavesDirection: '°',
    windDirection: '°',
    wavesPeriod: 'sec',
    speed: signOf(speedUnit),
    waterTemp: TrackUnits[temperatureUnit],
    wind: signOf(windUnit),
  };
};

/** Brings what a phone recorded into the user's unit. */
export const phoneConversion = (field: string, settings: Units): Conversion => {
  const { speedUnit, windUnit, verticalUnits, temperatureUnit } = settings;
  if (VERTICAL.includes(field) && verticalUnits !== 'meters') return metersToFeets;
  if (field === 'waterTemp' && temperatureUnit !== 'C') return celsiusToFahrenheit;
  if (field === 'wind' && windUnit !== 'm-s') return (value) => getConvertedSpeed(value, windUnit);
  if (field === 'speed' && speedUnit !== 'm-s') return (value) => getConvertedSpeed(value, speedUnit);
  return asItIs;
};
