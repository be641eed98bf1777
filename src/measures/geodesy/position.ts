/** A place on earth, in decimal degrees. */
export type Position = [longitude: number, latitude: number];
/** The same as GeoJSON and stored records have it: whatever follows is ignored, and what lacks is found out. */
export type Coordinates = readonly number[];

export interface PointGeometry {
  coordinates: Coordinates;
}

export interface LineGeometry {
  coordinates: readonly Coordinates[];
}

export interface PointFeature {
  geometry: PointGeometry;
}

const RADIANS_PER_DEGREE = Math.PI / 180;

export const toRadians = (degrees: number) => degrees * RADIANS_PER_DEGREE;
export const toDegrees = (radians: number) => radians / RADIANS_PER_DEGREE;

/** The same longitude, told so that a line from the other one goes the short way around the earth. */
export const longitudeNear = (longitude: number, other: number) =>
  longitude + 360 * Math.round((other - longitude) / 360);

/** The same line, told so that each part goes the short way around the earth. */
export const adjustCoordinates = (coordinates: readonly Coordinates[]): Coordinates[] => {
  let before: number | undefined;
  return coordinates.map((position) => {
    const [longitude = Number.NaN, ...rest] = position;
    const way = before === undefined ? 0 : before - longitude;
    before = Math.abs(way) > 180 ? longitude + Math.sign(way) * 360 : longitude;
    return before === longitude ? position : [before, ...rest];
  });
};

/** A position that lacks a number gives NaN, never a place off the coast of Africa. */
export const inRadians = ([longitude = Number.NaN, latitude = Number.NaN]: Coordinates) => ({
  longitude: toRadians(longitude),
  latitude: toRadians(latitude),
});
