/*
 * Turns a position, given as longitude and then latitude, into text for the user. Decimal degrees
 * are written here, while the other formats go to the converter of the coordinates module. Both
 * ways give a pair with the latitude first, which the exported function joins with a blank or
 * hands over as two texts.
 */
import type { TextLookup } from '@/i18n/texts';
import {
  COORDINATES_MODE,
  type CoordinatesMode,
  convertCoordinatesToFormat,
  DECIMAL_FIXED_POINT,
} from '../coordinates';
import { type Coordinates, longitudeNear } from '../geodesy';

/**
 * The sign is dropped, since the word in front already tells the hemisphere.
 */
const magnitude = (degrees: number) => Math.abs(degrees).toFixed(DECIMAL_FIXED_POINT);

/** "N 59.876543" */
export const latitudeString = (latitude: number, texts: TextLookup): string =>
  `${texts.t(latitude >= 0 ? 'latitude_north' : 'latitude_south')} ${magnitude(latitude)}`;

/** A line over the date line counts on beyond 180. */
export const longitudeString = (counted: number, texts: TextLookup): string => {
  // Must come before the letter is chosen: 180.8 becomes -179.2 and is written as W 179.200000,
  // not as E 180.800000.
  const longitude = longitudeNear(counted, 0);
  return `${texts.t(longitude >= 0 ? 'longitude_east' : 'longitude_west')} ${magnitude(longitude)}`;
};

const inFormat = (coordinates: Coordinates, format: CoordinatesMode, texts: TextLookup): [string, string] => {
  if (format !== COORDINATES_MODE.DECIMAL) {
    return convertCoordinatesToFormat(coordinates, format, texts);
  }
  const [longitude = 0, latitude = 0] = coordinates;
  return [latitudeString(latitude, texts), longitudeString(longitude, texts)];
};

/** A position as the user writes positions: one text, or latitude and longitude apart. */
export function localizeCoordinatesUnit(
  coordinates: Coordinates | undefined,
  format: CoordinatesMode,
  texts: TextLookup,
  isJoined?: true,
): string;
export function localizeCoordinatesUnit(
  coordinates: Coordinates | undefined,
  format: CoordinatesMode,
  texts: TextLookup,
  isJoined: false,
): [latitude: string, longitude: string];
export function localizeCoordinatesUnit(
  coordinates: Coordinates = [0, 0],
  format: CoordinatesMode,
  texts: TextLookup,
  isJoined = true,
) {
  // A position left undefined has become 0, 0 by now and is written like any other.
  const pair = inFormat(coordinates, format, texts);
  return isJoined ? pair.join(' ') : pair;
}
