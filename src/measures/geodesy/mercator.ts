import { type Position, toDegrees, toRadians } from './position';

// The flat map of the earth on which charts are drawn. Zoom 0 shows all of it in one tile.

/** Points. */
export const TILE_SIZE = 512;
/** Where the square map of the earth ends. */
const MAX_LATITUDE = 85.051129;

/** As shares of the earth's map, from its upper left corner. */
export const project = (longitude: number, latitude: number): [x: number, y: number] => {
  const clamped = Math.max(-MAX_LATITUDE, Math.min(MAX_LATITUDE, latitude));
  const stretched = Math.log(Math.tan(Math.PI / 4 + toRadians(clamped) / 2));
  return [(longitude + 180) / 360, 0.5 - stretched / (2 * Math.PI)];
};

export const unproject = (x: number, y: number): Position => [
  x * 360 - 180,
  toDegrees(2 * Math.atan(Math.exp((0.5 - y) * 2 * Math.PI)) - Math.PI / 2),
];
