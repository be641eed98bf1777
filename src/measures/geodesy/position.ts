/** [longitude, latitude] in decimal degrees, as in GeoJSON. Whatever follows is ignored. */
export type Position = readonly number[];

export interface PointGeometry {
  coordinates: Position;
}

export interface LineGeometry {
  coordinates: readonly Position[];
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

/** A position that lacks a number gives NaN, never a place off the coast of Africa. */
export const inRadians = ([longitude = Number.NaN, latitude = Number.NaN]: Position) => ({
  longitude: toRadians(longitude),
  latitude: toRadians(latitude),
});
