import type { UserSettings } from '@/core/settings/userSettings';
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
/** What was measured at one moment, by the names of the fields. */
export type Measured = Record<string, unknown>;

/** The wind has a unit of its own. */
const speedUnitOf = (column: string, { speedUnit, windUnit }: Units) =>
  column.includes('Wind') ? windUnit : speedUnit;

const tripLabel = (column: string, unit: string, settings: Units) => {
  const { verticalUnits, temperatureUnit } = settings;
  const shown: Partial<Record<string, string>> = {
    knots: speedUnitOf(column, settings),
    feet: verticalUnits,
    metre: verticalUnits,
    celsius: temperatureUnit,
  };
  return TrackUnits[shown[unit] ?? unit] ?? '';
};

/** What stands behind the values of a trip, by the columns of its table. */
export const getLorvexUnitsScheme = (structure: TripStructure, settings: Units): Labels =>
  Object.fromEntries(
    Object.entries(structure).map(([field, unit]) => {
      const column = columnOf(field);
      return [column, tripLabel(column, String(unit), settings)];
    }),
  );

/** A row of a trip in the user's units. */
export const getLorvexDistributionWithSpecificSettings = <Row extends Measured>(
  row: Row,
  settings: Units,
  structure: TripStructure,
): Row => {
  const converted: Measured = { ...row };
  for (const [field, unit] of Object.entries(structure)) {
    const column = columnOf(field);
    const value = row[column];
    if (typeof value !== 'number') continue;
    if (unit === 'knots')
      converted[column] = getConvertedSpeedFromKnots(value, speedUnitOf(column, settings));
    if (unit === 'celsius' && settings.temperatureUnit !== 'C')
      converted[column] = celsiusToFahrenheit(value);
    if (unit === 'feet' && settings.verticalUnits !== 'feet') converted[column] = feetsToMeters(value);
    if (unit === 'metre' && settings.verticalUnits === 'feet') converted[column] = metersToFeets(value);
  }
  return { ...row, ...converted };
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
    speed: TrackUnits[speedUnit],
    waterTemp: TrackUnits[temperatureUnit],
    wind: TrackUnits[windUnit],
  };
};

/** A point of a phone's track in the user's units. */
export const getSpeedDistributionWithSpecificSettings = <Point extends object>(
  point: Point,
  { speedUnit, windUnit, verticalUnits, temperatureUnit }: Units,
): Point => {
  const conversions: Record<string, ((value: number) => number) | false> = {
    ...Object.fromEntries(VERTICAL.map((name) => [name, verticalUnits !== 'meters' && metersToFeets])),
    waterTemp: temperatureUnit !== 'C' && celsiusToFahrenheit,
    wind: windUnit !== 'm-s' && ((value) => getConvertedSpeed(value, windUnit)),
    speed: speedUnit !== 'm-s' && ((value) => getConvertedSpeed(value, speedUnit)),
  };
  const converted = Object.entries(point).map(([name, value]) => {
    const convert = conversions[name];
    return [name, convert && typeof value === 'number' ? convert(value) : value];
  });
  return { ...point, ...Object.fromEntries(converted) };
};
