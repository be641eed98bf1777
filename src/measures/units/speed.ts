/*
 * Converts wind and vessel speeds between m/s, knots, mph, km/h and Beaufort, and writes them as
 * text. The small converters multiply or divide by a shared factor and round to two decimals; the
 * functions that take a unit choose among them. Speeds normally enter in m/s, and track entries
 * and display strings both go through the same m/s conversion, so they round alike.
 */
import type { TextLookup } from '@/i18n/texts';
import { UNIT_CONVERSION } from '../constants';
import { msToBeaufort } from './beaufort';
import { roundToHundredths, toFloat } from './rounding';
import { SPEED_UNITS, type SpeedUnit } from './unitValues';

const { KNOTS_TO_M_S, M_S_TO_KNOTS, M_S_TO_MPH, M_S_TO_KMH, MPH_TO_KNOTS, KMH_TO_KNOTS } = UNIT_CONVERSION;

/**
 * The default covers an omitted speed; NaN would pass through as NaN.
 */
export const msToKnots = (speed = 0): number => toFloat(speed * M_S_TO_KNOTS);
export const msToMPH = (speed: number): number => toFloat(speed * M_S_TO_MPH);
export const msToKMH = (speed: number): number => toFloat(speed * M_S_TO_KMH);
export const knotsToMS = (knots: number): number => toFloat(KNOTS_TO_M_S * knots);
export const mphToKnots = (mph: number): number => toFloat(mph / MPH_TO_KNOTS);
export const kmhToKnots = (kmh: number): number => toFloat(kmh / KMH_TO_KNOTS);
/**
 * Divides by the m/s to km/h factor: 10 km/h give 2.78.
 */
export const kmhToMps = (kmh: number): number => roundToHundredths(kmh / M_S_TO_KMH);

/** From m/s, in which speeds are received and stored. */
export const getConvertedSpeed = (speed: number, unit: SpeedUnit): number => {
  switch (unit) {
    case SPEED_UNITS.KNOTS:
      return msToKnots(speed);
    case SPEED_UNITS.MPH:
      return msToMPH(speed);
    case SPEED_UNITS.KMH:
      return msToKMH(speed);
    case SPEED_UNITS.BEAUFORT:
      return msToBeaufort(speed);
    // Speeds in m/s land here and lose their decimals: 2.5 becomes 3.
    default:
      return Math.round(speed);
  }
};

/** The derived units start from the rounded m/s value, so that they agree with a speed shown in m/s. */
export const getConvertedSpeedFromKnots = (knots: number, unit: SpeedUnit): number => {
  // With 10 knots the rounded step is 5.14 m/s, which gives 18.5 km/h; a direct conversion would
  // give 18.52.
  switch (unit) {
    case SPEED_UNITS.MS:
      return knotsToMS(knots);
    case SPEED_UNITS.MPH:
      return msToMPH(knotsToMS(knots));
    case SPEED_UNITS.KMH:
      return msToKMH(knotsToMS(knots));
    case SPEED_UNITS.BEAUFORT:
      return msToBeaufort(knotsToMS(knots));
    // Knots go back exactly as they came, without rounding.
    default:
      return knots;
  }
};

export const convertSpeedToKnots = (speed: number, unit: SpeedUnit): number => {
  switch (unit) {
    case SPEED_UNITS.MPH:
      return mphToKnots(speed);
    case SPEED_UNITS.KMH:
      return kmhToKnots(speed);
    default:
      return toFloat(speed);
  }
};

/** A recorded speed in m/s, alone or first in a list with what was recorded beside it. Some records hold texts. */
type Recorded = number | string | null;
type SpeedEntry = Recorded | readonly [speed: Recorded, ...rest: unknown[]];

/**
 * Of a list only the first member counts. Number() turns '12.5' into 12.5 and null into 0, so a
 * missing speed is drawn as standstill; a text that is no number would give NaN.
 */
export const getTrackSpeedData = (entries: readonly SpeedEntry[], unit: SpeedUnit): number[] =>
  entries.map((entry) => getConvertedSpeed(Number(Array.isArray(entry) ? entry[0] : entry), unit));

export const getComputedSpeedString = (
  speed: number,
  unit: SpeedUnit,
  texts: TextLookup,
  withUnit = true,
): string => {
  // String() adds no trailing zeros: 10 m/s in km/h reads 36, not 36.00.
  const value = String(getConvertedSpeed(speed, unit));
  return withUnit ? `${value} ${texts.t(unit)}` : value;
};

export const transformActiveSpeedUnit = (unit: SpeedUnit, texts: TextLookup): string =>
  texts.t(unit).toLowerCase();
