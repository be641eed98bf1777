import { SERVICE_KEYS } from '@/core/config/buildSettings';
import { hours } from '@/measures/time';

/** Hours that a forecast entry spans. Those at one instant carry temperature and wind. */
export const WEATHER_HOUR_DELTA = 0;
/** Hours that the entries span whose precipitation is shown. */
export const WEATHER_PRECIPITATION_DELTA = 1;
/** Hours between two instants that make one interval of the forecast. */
export const WEATHER_TIME_INTERVAL = 4;
/** The same on later days, whose entries lie further apart: at least so many. */
export const WEATHER_TIME_INTERVAL_FUTURE_DAYS = 6;
export const WEATHER_FORECAST_DAYS = 5;
/** A younger forecast is shown again instead of fetched. */
export const WEATHER_CACHE_TTL = hours(2);
/** Hours between the entries of the short-term forecast. */
export const WEATHER_HOURS_INTERVAL = 3;
/** Entries of the short-term forecast, and days of the long-term one. */
export const WEATHER_FORECAST_ITEMS_NUMBER = 5;

export const WEATHER_WORLD_ONLINE_API_KEY = SERVICE_KEYS.marineForecast;
/** Goes with every request for the marine forecast. `tp` is the hours between its entries. */
export const WEATHER_WORLD_ONLINE_CONFIG = {
  format: 'json',
  includelocation: 'yes',
  tide: 'yes',
  tp: '6',
} as const;
