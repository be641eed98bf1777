/*
 * Converts lengths between metres, kilometres, feet and nautical miles and rounds them for
 * display. The plain converters apply a shared factor and round their own result, so feeding one
 * into another rounds twice. The functions that take a unit pick a converter or hand metres back
 * unrounded, and the last one also chooses the larger or smaller unit by distance.
 */
import type { TextLookup } from '@/i18n/texts';
import { UNIT_CONVERSION } from '../constants';
import { dynamicRoundValue, roundToHundredths, toFloat } from './rounding';
import { DISTANCE_UNITS, type DistanceUnit } from './unitValues';

const {
  METER_TO_FEET,
  FEET_TO_METER,
  FEET_TO_NAUTICAL_MILE,
  KM_TO_NAUTICAL_MILES,
  METER_TO_NAUTICAL_MILES,
  KM_TO_METER,
} = UNIT_CONVERSION;

/**
 * Below 100 ft one decimal stays, from 100 on none: 30 m give 98.4, 100 m give 328.
 */
export const metersToFeets = (metres: number): number => dynamicRoundValue(metres * METER_TO_FEET);
export const feetsToMeters = (feet: number): number => dynamicRoundValue(feet * FEET_TO_METER);
export const kmToMeters = (kilometres: number): number => Math.round(kilometres * KM_TO_METER);
export const metersToKm = (metres: number): number => toFloat(metres / KM_TO_METER);
/**
 * Divides because the factor counts feet per mile: 10,000 ft give 1.65.
 */
export const feetsToNauticalMiles = (feet: number): number => toFloat(feet / FEET_TO_NAUTICAL_MILE);
export const metersToNauticalMiles = (metres: number): number =>
  dynamicRoundValue(metres * METER_TO_NAUTICAL_MILES);
export const kmToNauticalMiles = (kilometres: number): number =>
  roundToHundredths(KM_TO_NAUTICAL_MILES * kilometres);

/** From metres, in which depths and heights are stored. */
export const getConvertedHeight = (metres: number, unit: DistanceUnit): number =>
  unit === DISTANCE_UNITS.FEET ? metersToFeets(metres) : metres;

/** As `getConvertedHeight`, but in whole feet. */
export const getActiveVerticalValue = (unit: DistanceUnit, metres: number): number =>
  unit === DISTANCE_UNITS.METERS ? metres : Math.round(metres * METER_TO_FEET);

/**
 * The unit's own value serves as the text key.
 */
export const transformActiveVerticalUnit = (unit: DistanceUnit, texts: TextLookup): string =>
  texts.t(unit).toLowerCase();

/**
 * A missing unit counts as metres and so gives 'metric'.
 */
export const getScaleUnitSystem = (unit: DistanceUnit = DISTANCE_UNITS.METERS): 'imperial' | 'metric' =>
  unit === DISTANCE_UNITS.FEET ? 'imperial' : 'metric';

interface RoundedDistance {
  value: number;
  /** The same in every language. */
  unit: 'ft' | 'nm' | 'm' | 'km';
}

/** Takes feet when the unit is feet, else metres. Far distances go over to the larger unit. */
export const getDynamicRoundedDistance = (distance: number, unit: DistanceUnit): RoundedDistance => {
  // The limit is compared with the unrounded distance: 6075.999 ft is still shown as 6076 ft,
  // while 6076 ft becomes 1 nm.
  if (unit === DISTANCE_UNITS.FEET) {
    return distance < FEET_TO_NAUTICAL_MILE
      ? { value: toFloat(distance), unit: 'ft' }
      : { value: feetsToNauticalMiles(distance), unit: 'nm' };
  }
  return distance < KM_TO_METER
    ? { value: toFloat(distance), unit: 'm' }
    : { value: metersToKm(distance), unit: 'km' };
};
