import { ageOf } from '@/measures/time';
import { WEATHER_CACHE_TTL } from './forecastHours';

/** A forecast as it is kept. Places nearby share it. */
export interface ForecastRecord {
  /** Of its place, see `getCoordinateLocationKey`. */
  key: string;
  /** When it was asked for, ISO 8601. */
  timestamp: string;
  /** A sample for trying things out. */
  isMock?: boolean;
}

export const isWeatherRecent = ({ timestamp }: ForecastRecord, now: string) =>
  ageOf(timestamp, now) < WEATHER_CACHE_TTL;

export const filterWeather = <Stored extends ForecastRecord>(records: readonly Stored[], now: string) =>
  records.filter((record) => isWeatherRecent(record, now));
