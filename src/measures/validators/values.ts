export const isUndefined = (value: unknown): value is undefined => value === undefined;

/** A finite number; a numeric text is none. */
export const isNumeric = (value: unknown): value is number => Number.isFinite(value);

export const validateText = (value: unknown): value is string =>
  typeof value === 'string' && value.length > 0;

/** A pair, as positions are. */
export const validateLocation = (value: unknown): boolean => Array.isArray(value) && value.length === 2;

type Location = { longitude?: unknown; latitude?: unknown };

export const validateLocationObject = (location: Location | null | undefined): boolean =>
  isNumeric(location?.longitude) && isNumeric(location?.latitude);

export interface Geometry {
  coordinates?: unknown;
}

/** A point, or a line of at least two positions. */
export const validateGeometry = (geometry: Geometry | null | undefined): boolean => {
  const coordinates = geometry?.coordinates;
  return (
    Array.isArray(coordinates) &&
    [coordinates[0], coordinates[1]].every((member) => Array.isArray(member) || isNumeric(member))
  );
};
