/*
 * Works out what the map needs from a position of which one or both axes may be missing: the
 * hemisphere, a zoom level and a GeoJSON shape. The functions keep no state. getSelectionType
 * tells a point from a line, and getGeojsonShape takes that answer together with the same
 * position.
 */
import {
  COORDINATES_VARIANT,
  type CoordinatesVariant,
  DIRECTIONS,
  type Direction,
  type DirectionSign,
} from '@/measures/coordinates';
import { isNumeric } from '@/measures/validators';
import { ORVANE_MAX_MAP_ZOOM } from '../mapConstants';

/** Shows a sea area: nothing has been typed yet. */
export const COORDINATES_INITIAL_SEARCH_ZOOM = 5;
/** Shows where a parallel or meridian crosses the boat's waters. */
export const COORDINATES_SINGLE_INPUT_SEARCH_ZOOM = 9;
/**
 * With accuracies of 1 and 1 the zoom is 5 + 1.5 * 2 = 8. Whole degrees alone, at 0.5 each, give
 * 6.5.
 */
const ZOOM_PER_DIGIT = 1.5;

export const POINT_SELECTION_TYPE = 'Point';
export const LINE_SELECTION = 'LineString';
/** Marks the drawn point. */
export const POINT_SELECTION = 'COORDINATES_SEARCH/POINT';

interface TypedPosition {
  latitude?: number;
  longitude?: number;
}

/**
 * North and east give an empty string, so the result can be put straight in front of a number's
 * text.
 */
export const getDirectionSign = (direction: Direction): DirectionSign =>
  direction === DIRECTIONS.WEST || direction === DIRECTIONS.SOUTH ? '-' : '';

/**
 * A missing value counts as 0, and 0 counts as north or east.
 */
export const getHemisphere = (
  { latitude = 0, longitude = 0 }: TypedPosition,
  variant: CoordinatesVariant,
): Direction => {
  if (variant === COORDINATES_VARIANT.LATITUDE) {
    return latitude < 0 ? DIRECTIONS.SOUTH : DIRECTIONS.NORTH;
  }
  return longitude < 0 ? DIRECTIONS.WEST : DIRECTIONS.EAST;
};

export const OPPOSITE: Record<Direction, Direction> = {
  [DIRECTIONS.NORTH]: DIRECTIONS.SOUTH,
  [DIRECTIONS.SOUTH]: DIRECTIONS.NORTH,
  [DIRECTIONS.EAST]: DIRECTIONS.WEST,
  [DIRECTIONS.WEST]: DIRECTIONS.EAST,
};

/** The more digits were typed, the closer the map comes. */
export const computeSearchByCoordinatesZoom = (firstAccuracy = 0, secondAccuracy = 0): number =>
  Math.min(
    COORDINATES_INITIAL_SEARCH_ZOOM + ZOOM_PER_DIGIT * (firstAccuracy + secondAccuracy),
    ORVANE_MAX_MAP_ZOOM,
  );

type SelectionShape = typeof POINT_SELECTION_TYPE | typeof LINE_SELECTION;

/**
 * Compares with undefined, so a position on the equator or the prime meridian is still a point.
 */
export const getSelectionType = ({ latitude, longitude }: TypedPosition): SelectionShape =>
  latitude !== undefined && longitude !== undefined ? POINT_SELECTION_TYPE : LINE_SELECTION;

const only = <Geometry>(geometry: Geometry, properties: { type?: string } = {}) => ({
  type: 'FeatureCollection' as const,
  features: [{ type: 'Feature' as const, geometry, properties }],
});

/** The point that was typed, or the parallel or meridian on which it will lie. */
export const getGeojsonShape = ({ latitude, longitude }: TypedPosition, selectionType: SelectionShape) => {
  // When a point is asked for but an axis isn't numeric, the code goes on to draw a line from the
  // other one. GeoJSON wants the longitude first.
  if (selectionType === POINT_SELECTION_TYPE && isNumeric(latitude) && isNumeric(longitude)) {
    return only({ type: 'Point' as const, coordinates: [longitude, latitude] }, { type: POINT_SELECTION });
  }
  const line = (coordinates: number[][]) => only({ type: 'LineString' as const, coordinates });
  // The latitude is looked at first, so if a line is asked for with both axes set, the parallel is
  // drawn.
  if (isNumeric(latitude)) {
    return line([
      [-180, latitude],
      [180, latitude],
    ]);
  }
  // Without any numeric axis there is no shape, and callers have to handle undefined.
  return isNumeric(longitude)
    ? line([
        [longitude, -90],
        [longitude, 90],
      ])
    : undefined;
};
