import type { Position } from '@/measures/geodesy';
import { isNumeric } from '@/measures/validators';
import type { ShownCamera } from './camera';
import type { CameraBounds } from './mapState';
import type { Bounds } from './viewport';

/** What the renderer tells when the visible part of the map begins to change, and when it has changed. */
export interface RegionEvent {
  type: 'Feature';
  /** The centre. */
  geometry: { type: 'Point'; coordinates: Position };
  properties: {
    zoomLevel: number;
    heading: number;
    pitch: number;
    /** Two opposite corners. */
    visibleBounds: Bounds;
    isUserInteraction: boolean;
  };
}

const PLACES_OF_BOUNDS = [
  [0, 0],
  [0, 1],
  [1, 0],
  [1, 1],
] as const;

export const getIsValidBounds = (bounds: CameraBounds | null | undefined): bounds is Bounds =>
  Array.isArray(bounds) && PLACES_OF_BOUNDS.every(([corner, axis]) => isNumeric(bounds[corner]?.[axis]));

export const isValidCameraBounds = (camera?: ShownCamera) => getIsValidBounds(camera?.bounds);
export const isCameraValid = (camera?: ShownCamera): camera is ShownCamera =>
  camera !== undefined && (getIsValidBounds(camera.bounds) || camera.center?.length === 2);

export const isCameraChanged = (next?: ShownCamera, previous?: ShownCamera): boolean => {
  if (!next || !previous) {
    return true;
  }
  const hasMoved = next.center?.[0] !== previous.center?.[0] || next.center?.[1] !== previous.center?.[1];
  const fields = ['bearing', 'pitch', 'zoom', 'userInitiated'] as const;
  if (hasMoved || fields.some((field) => next[field] !== previous[field])) {
    return true;
  }
  const [bounds, earlier] = [next.bounds, previous.bounds];
  return (
    getIsValidBounds(bounds) &&
    getIsValidBounds(earlier) &&
    PLACES_OF_BOUNDS.some(([corner, axis]) => bounds[corner][axis] !== earlier[corner][axis])
  );
};

export const isPaddingChanged = (next: unknown, previous: unknown) =>
  JSON.stringify(next) !== JSON.stringify(previous);

const apart = (a: Position | undefined, b: Position | undefined, degrees: number) =>
  a !== undefined && b !== undefined && (Math.abs(a[0] - b[0]) > degrees || Math.abs(a[1] - b[1]) > degrees);

/** Too far to fly there: the map jumps. */
export const isInstantCameraChange = (next?: ShownCamera, previous?: ShownCamera): boolean =>
  !next ||
  !previous ||
  Math.abs((next.zoom ?? 0) - (previous.zoom ?? 0)) > 12 ||
  apart(next.center, previous.center, 5);

export const isSignificantChange = (event?: RegionEvent, previous?: RegionEvent): boolean => {
  const center = event?.geometry?.coordinates;
  const earlier = previous?.geometry?.coordinates;
  if (!Array.isArray(center) || !Array.isArray(earlier) || !event || !previous) {
    return true;
  }
  const zoomed = Math.abs(event.properties.zoomLevel - previous.properties.zoomLevel) > 0.1;
  return zoomed || apart(center, earlier, 0.00001);
};

export const getIsRegionDidChangeEventValid = (event?: RegionEvent): event is RegionEvent =>
  event?.geometry?.coordinates?.length === 2 &&
  getIsValidBounds(event.properties?.visibleBounds) &&
  isNumeric(event.properties.zoomLevel);

export const enforceIntegerPadding = (values: readonly (number | string)[]): number[] =>
  values.map((value) => Number.parseInt(String(value), 10));

export const pointToGeojson = (coordinates: Position, properties: Record<string, unknown> = {}) => ({
  type: 'FeatureCollection' as const,
  features: [
    {
      type: 'Feature' as const,
      geometry: { type: 'Point' as const, coordinates },
      properties: { ...properties },
    },
  ],
});
