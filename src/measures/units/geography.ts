import {
  type Coordinates,
  getDistanceToCoordinates,
  getStoredLineLength,
  type PointGeometry,
  toRadians,
} from '../geodesy';
import { kmToNauticalMiles } from './distance';

/** The earth's circumference at the equator over the 256 pixels of a tile. */
const METRES_PER_PIXEL_AT_EQUATOR = 156543.03392;

/** Ground resolution of the map, whose tiles are 512 pixels wide: hence one zoom level more. */
export const metersPerPixel = (latitude: number, zoom: number): number =>
  (METRES_PER_PIXEL_AT_EQUATOR * Math.cos(toRadians(latitude))) / 2 ** (zoom + 1);

const nauticalMilesBetween = (from: Coordinates, to: Coordinates) =>
  kmToNauticalMiles(getDistanceToCoordinates(from, to));

// In the three lists below an item that already carries the field keeps its own value, and a damaged record
// that lacks its geometry goes without a distance instead of costing the whole list.

export const addDistanceToPlaces = <Place extends { geometry?: PointGeometry | null }>(
  places: readonly Place[],
  reference: Coordinates,
) =>
  places.map((place) => ({
    distance: place.geometry ? nauticalMilesBetween(place.geometry.coordinates, reference) : undefined,
    ...place,
  }));

interface WithLine {
  geometry?: { coordinates?: readonly Coordinates[] | null } | null;
}

/** Routes and tracks lie where they begin. */
export const addDistanceToFirstPoint = <Line extends WithLine>(
  lines: readonly Line[],
  reference: Coordinates,
) =>
  lines.map((line) => {
    const start = line.geometry?.coordinates?.[0];
    return { distance: start && nauticalMilesBetween(start, reference), ...line };
  });

/** Lengths in kilometres. */
export const addLengthToArrayItems = <Line extends WithLine>(lines: readonly Line[]) =>
  lines.map((line) => ({ length: getStoredLineLength(line.geometry?.coordinates ?? []), ...line }));
