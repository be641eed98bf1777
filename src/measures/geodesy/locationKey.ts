import type { Coordinates } from './position';

const TENTHS_OF_A_DEGREE = 10;

/** The same text for all positions that are one when rounded. */
export const getCoordinateLocationKey = (
  [longitude = Number.NaN, latitude = Number.NaN]: Coordinates,
  accuracy = TENTHS_OF_A_DEGREE,
): string => {
  const rounded = Math.round(latitude * accuracy);
  // Of fixed length: otherwise digits of one number could be taken for the other's.
  const digits = String(Math.abs(rounded)).padStart(String(90 * accuracy).length, '0');
  return `${Math.round(longitude * accuracy)}${rounded < 0 ? '-' : ''}${digits}`;
};
