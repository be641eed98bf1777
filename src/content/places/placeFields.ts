import { isNumeric } from '@/measures/validators';
import type { Place } from './place';

// Fields as the editor and the content views read them. Any may be missing.

type Given<Fields> = Fields | null | undefined;

/** No place lies above the water. */
export const clampPlaceDepth = (place: Given<Place>): Place => ({
  ...place,
  depth: isNumeric(place?.depth) ? Math.max(0, place.depth) : 0,
});

export const haveSelectionName = (item: Given<Pick<Place, 'title'>>): string => item?.title || '';

export const haveSelectionCategory = (item: Given<Pick<Place, 'category_id'>>): string | undefined =>
  item?.category_id || undefined;

export const haveSelectionDescription = (item: Given<Pick<Place, 'description'>>): string | null =>
  item?.description || null;

/** A latitude or longitude of exactly 0 is what an unknown position looks like. */
export const haveCoordinates = (point: Given<Pick<Place, 'latitude' | 'longitude'>>): boolean =>
  Boolean(point?.latitude && point.longitude);
