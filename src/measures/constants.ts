/** Factors exactly as every other program of the fleet uses them: never recompute one from its definition. */
export const UNIT_CONVERSION = {
  METER_TO_FEET: 3.2808399,
  FEET_TO_METER: 0.304799999536704,
  FEET_TO_NAUTICAL_MILE: 6076,
  KM_TO_NAUTICAL_MILES: 0.539956803,
  METER_TO_NAUTICAL_MILES: 0.000539957,
  KM_TO_METER: 1000,
  METER_TO_KM: 0.001,
  KNOTS_TO_M_S: 0.514444,
  M_S_TO_KNOTS: 1.9438444924406,
  M_S_TO_MPH: 2.23693629,
  M_S_TO_KMH: 3.6,
  /** Miles per hour in one knot: divide by it. */
  MPH_TO_KNOTS: 1.151,
  /** Kilometres per hour in one knot: divide by it. */
  KMH_TO_KNOTS: 1.852,
} as const;

/** Seconds, except `MS`, the milliseconds in a second. A month has 30.43 days. */
export const TIME = { MS: 1000, MIN: 60, HOUR: 3600, DAY: 86400, MONTH: 2629152 } as const;
export const HOURS_IN_DAY = 24;
export const ONE_WEEK_IN_DAYS = 7;

/** How long the speed of the last position fix counts as current, in milliseconds. */
export const LOCATION_SPEED_VALIDITY_DURATION = TIME.MS * TIME.MIN;

export const KB = 1024;
export const MB = 1024 * 1024;

export const MINIMUM_NAME_LENGTH = 2;
export const MINIMUM_PASSWORD_LENGTH = 7;
