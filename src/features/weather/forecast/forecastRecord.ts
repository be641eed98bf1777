import {
  getCoordinateLocationKey,
  getDistanceToCoordinates,
  getPositionOfKey,
  type Position,
} from '@/measures/geodesy';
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

/** Kilometres around its place in which a forecast serves a boat that sails, and the middle of the chart. */
export const FORECAST_REACH = 20;

/** The forecast of a point, or else the nearest one that serves there. A point that somebody has chosen has its own. */
export const findForecast = <Stored extends ForecastRecord>(
  records: readonly Stored[] = [],
  point: Position,
  isChosen: boolean,
): Stored | null => {
  const key = getCoordinateLocationKey(point);
  const own = records.find((record) => record.key === key);
  if (own || isChosen) {
    return own ?? null;
  }
  let reach = FORECAST_REACH;
  let nearest: Stored | null = null;
  for (const record of records) {
    const place = getPositionOfKey(record.key);
    const distance = place ? getDistanceToCoordinates(place, point) : Number.POSITIVE_INFINITY;
    if (distance <= reach) {
      reach = distance;
      nearest = record;
    }
  }
  return nearest;
};
