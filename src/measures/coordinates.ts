import type { TextLookup } from '@/i18n/texts';
import { type Coordinates, longitudeNear } from './geodesy';

/** The ways to write a position. The texts are stored in the user's settings and are the keys of their names. */
export const COORDINATES_MODE = { DECIMAL: 'decimals', DMS: 'dms', DDM: 'ddm' } as const;
export type CoordinatesMode = (typeof COORDINATES_MODE)[keyof typeof COORDINATES_MODE];
/** In the order in which they are offered. */
export const RAW_COORDINATES_UNITS = [
  COORDINATES_MODE.DECIMAL,
  COORDINATES_MODE.DMS,
  COORDINATES_MODE.DDM,
] as const;

export const COORDINATES_VARIANT = { LATITUDE: 'latitude', LONGITUDE: 'longitude' } as const;
export type CoordinatesVariant = (typeof COORDINATES_VARIANT)[keyof typeof COORDINATES_VARIANT];

/** The keys of the hemispheres' letters. */
export const DIRECTIONS = {
  NORTH: 'latitude_north',
  SOUTH: 'latitude_south',
  EAST: 'longitude_east',
  WEST: 'longitude_west',
} as const;
export type Direction = (typeof DIRECTIONS)[keyof typeof DIRECTIONS];

/** Decimals of decimal degrees: a tenth of a metre on the ground. */
export const DECIMAL_FIXED_POINT = 6;
export const roundDegrees = (degrees: number) => Number(degrees.toFixed(DECIMAL_FIXED_POINT));
/** As many as the typed decimals of seconds need to come back as they were. */
const JOINED_FIXED_POINT = 8;
/** Decimals of the minutes of DDM and of the seconds of DMS, where they are typed. */
export const DECIMAL_MINUTES_FIXED_POINT = 4;
/** Decimals of the seconds of DMS where they are read: a third of a metre, as with the minutes of DDM. */
const READABLE_SECONDS_FIXED_POINT = 2;

/** Cuts the magnitude into whole degrees and smaller parts. Rounding comes first, so no part ever reaches 60. */
const cut = (value: number, partsPerDegree: number, decimals: number) => {
  const scale = 10 ** decimals;
  const total = Math.round(Math.abs(value) * partsPerDegree * scale);
  return {
    degrees: Math.floor(total / (partsPerDegree * scale)),
    parts: (total % (partsPerDegree * scale)) / scale,
  };
};

export const splitIntoMinutes = (value: number, decimals = DECIMAL_MINUTES_FIXED_POINT) => {
  const { degrees, parts } = cut(value, 60, decimals);
  return { degrees, minutes: parts };
};

export const splitIntoSeconds = (value: number, decimals = DECIMAL_MINUTES_FIXED_POINT) => {
  const { degrees, parts } = cut(value, 3600, decimals);
  const minutes = Math.floor(parts / 60);
  return { degrees, minutes, seconds: Number((parts - minutes * 60).toFixed(decimals)) };
};

/** "59° 52.5926": the magnitude alone, in pieces that the entry fields can take apart. */
export const getDDM = (value: number): string => {
  const { degrees, minutes } = splitIntoMinutes(value);
  return `${degrees}° ${minutes}`;
};

/** "59° 52' 35.5548" */
export const getDMS = (value: number): string => {
  const { degrees, minutes, seconds } = splitIntoSeconds(value);
  return `${degrees}° ${minutes}' ${seconds}`;
};

/** "-" for south and west. */
export type DirectionSign = '-' | '';

/** An empty piece counts as 0, and 0 has no sign. */
const joinDegrees = (sign: DirectionSign, ...pieces: string[]): number => {
  const magnitude = pieces.reduce((sum, piece, index) => sum + Number(piece) / 60 ** index, 0);
  const rounded = Number(magnitude.toFixed(JOINED_FIXED_POINT));
  return sign === '-' ? 0 - rounded : rounded;
};

export const ddmToDecimal = (degrees: string, minutes: string, sign: DirectionSign): number =>
  joinDegrees(sign, degrees, minutes);

export const dmsToDecimal = (
  degrees: string,
  minutes: string,
  seconds: string,
  sign: DirectionSign,
): number => joinDegrees(sign, degrees, minutes, seconds);

const pad = (value: number, integerDigits: number, decimals: number) =>
  value.toFixed(decimals).padStart(integerDigits + (decimals > 0 ? decimals + 1 : 0), '0');

const readableMagnitude = (value: number, format: CoordinatesMode, degreeDigits: number): string => {
  if (format === COORDINATES_MODE.DMS) {
    const { degrees, minutes, seconds } = splitIntoSeconds(value, READABLE_SECONDS_FIXED_POINT);
    return `${pad(degrees, degreeDigits, 0)}°${pad(minutes, 2, 0)}'${pad(seconds, 2, READABLE_SECONDS_FIXED_POINT)}"`;
  }
  const { degrees, minutes } = splitIntoMinutes(value);
  return `${pad(degrees, degreeDigits, 0)}°${pad(minutes, 2, DECIMAL_MINUTES_FIXED_POINT)}'`;
};

/** Latitude and longitude in degrees and minutes, as in "N 59°52.5926'" and "E 010°06.0000'". */
export const convertCoordinatesToFormat = (
  [counted = Number.NaN, latitude = Number.NaN]: Coordinates,
  format: CoordinatesMode,
  texts: TextLookup,
): [latitude: string, longitude: string] => {
  const longitude = longitudeNear(counted, 0);
  return [
    `${texts.t(latitude < 0 ? DIRECTIONS.SOUTH : DIRECTIONS.NORTH)} ${readableMagnitude(latitude, format, 2)}`,
    `${texts.t(longitude < 0 ? DIRECTIONS.WEST : DIRECTIONS.EAST)} ${readableMagnitude(longitude, format, 3)}`,
  ];
};
