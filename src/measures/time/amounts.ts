/*
 * Gives spans of time in milliseconds; TIME counts its units in seconds, and TIME.MS turns those
 * into milliseconds.
 */
import { TIME } from '../constants';

export { DistanceUnit, SpeedUnit, TemperatureUnit } from '../units/unitValues';

// All in milliseconds.
export const seconds = (count: number): number => count * TIME.MS;
export const minutes = (count: number): number => seconds(count * TIME.MIN);
export const hours = (count: number): number => seconds(count * TIME.HOUR);

/**
 * 5 minutes are 300 seconds, so 300,000.
 */
export const fiveMinutes = minutes(5);
export const ONE_MINUTE_IN_MILLISECONDS = minutes(1);
export const ONE_HOUR_IN_MILLISECONDS = hours(1);
export const ONE_DAY_IN_MILLISECONDS = TIME.DAY * TIME.MS;
