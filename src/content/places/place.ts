import type { Item } from '@/core/items/item';
import { PLACE_TYPES } from '@/core/items/itemTypes';
import type { Photo } from '@/core/items/photos';
import type { PointGeometry } from '@/measures/geodesy';

export { type Photo, PLACE_TYPES };

/** A point that the user keeps: an anchorage, a fishing spot, a wreck. Replaced when it changes, never changed. */
export interface Place extends Item {
  title?: string;
  description?: string | null;
  category_id?: string;
  /** Counted from the category's own colour. */
  color_id?: number;
  geometry?: PointGeometry & { type?: 'Point' };
  /** The same position again, in places that come from a selection or a chartplotter. */
  latitude?: number;
  longitude?: number;
  /** Metres. */
  depth?: number;
  zoomlevel?: number;
  alarm_radius?: number;
  images?: Photo[];
  /** Administrative areas, the smaller one in `adm4`. */
  adm_areas?: { adm2?: string; adm4?: string };
}

export type PlaceType = (typeof PLACE_TYPES)[keyof typeof PLACE_TYPES];

const placeTypes: readonly unknown[] = Object.values(PLACE_TYPES);
export const isPlaceType = (value: unknown): value is PlaceType => placeTypes.includes(value);
