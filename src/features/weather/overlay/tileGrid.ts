import { toRadians } from '@/measures/geodesy';

/** Pixels along the edge of a tile. */
export const ARROWS_TILES_FIELD_SIZE = 256;
export const MAX_DEGREES = 360;

const halfWorld = (zoom: number) => (ARROWS_TILES_FIELD_SIZE / 2) * 2 ** zoom;

/** From the northern edge of the world, for a latitude with its sign turned. */
export const latToTotalYPixel = (turnedLatitude: number, zoom: number) =>
  (halfWorld(zoom) * (Math.PI - Math.log(Math.tan(Math.PI / 4 - toRadians(turnedLatitude) / 2)))) / Math.PI;

/** From the date line. East of it the world goes on. */
export const lonToTotalXPixel = (longitude: number, zoom: number) => {
  const turns = longitude < -180 ? Math.ceil((-180 - longitude) / MAX_DEGREES) : 0;
  return (halfWorld(zoom) * (Math.PI + toRadians(longitude + turns * MAX_DEGREES))) / Math.PI;
};
