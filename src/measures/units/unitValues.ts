/** The texts are stored in the user's settings and are the keys of the units' names. */
export const DISTANCE_UNITS = { FEET: 'feet', METERS: 'meters' } as const;
export const SPEED_UNITS = {
  KNOTS: 'knots',
  MPH: 'mph',
  KMH: 'kmh',
  BEAUFORT: 'beaufort',
  MS: 'm-s',
} as const;
export const TEMPERATURE_UNITS = { C: 'C', F: 'F' } as const;
/** Unit of precipitation rates. */
export const MM_HR = 'mm/hr';

export const DistanceUnit = DISTANCE_UNITS;
export const SpeedUnit = SPEED_UNITS;
export const TemperatureUnit = TEMPERATURE_UNITS;

type ValueOf<Values> = Values[keyof Values];
export type DistanceUnit = ValueOf<typeof DISTANCE_UNITS>;
export type SpeedUnit = ValueOf<typeof SPEED_UNITS>;
export type TemperatureUnit = ValueOf<typeof TEMPERATURE_UNITS>;
