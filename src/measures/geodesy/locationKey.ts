import type { Coordinates, Position } from './position';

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

/** What all positions with one key share, and itself such a position. */
export const getRoundedCoordinates = ([longitude, latitude]: Position): Position => [
  Math.round(longitude * TENTHS_OF_A_DEGREE) / TENTHS_OF_A_DEGREE,
  Math.round(latitude * TENTHS_OF_A_DEGREE) / TENTHS_OF_A_DEGREE,
];

/** The same read from a key; nothing for any other text. */
export const getPositionOfKey = (key: string): Position | undefined => {
  const [, longitude, latitude] = /^(-?\d+)(-?\d{3})$/.exec(key) ?? [];
  return latitude === undefined
    ? undefined
    : [Number(longitude) / TENTHS_OF_A_DEGREE, Number(latitude) / TENTHS_OF_A_DEGREE];
};
