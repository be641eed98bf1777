import type { Item } from '@/core/items/item';
import type { PointGeometry } from '@/measures/geodesy';

export interface Photo {
  id?: string;
  links?: { url?: string };
}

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

/** Item types of everything place-like that can be selected on the chart. */
export const PLACE_TYPES = {
  NEW_PLACE: 'NEW_PLACE',
  PLACE: 'PLACE',
  HOME_HARBOR: 'HOME_HARBOR',
  SAVED_PLACE: 'SAVED_SHARE_PLACE',
  PUBLIC_BOOKMARK: 'PUBLIC_BOOKMARK',
  NAVILY_PUBLIC_BOOKMARK: 'NAVILY_PUBLIC_BOOKMARK',
  SHARED_PLACE: 'SHARED_PLACE',
  PUBLIC_PLACE: 'PUBLIC_PLACE',
  NAVILY_PUBLIC_PLACE: 'NAVILY_PUBLIC_PLACE',
  PUBLIC_PLACE_PARTIAL: 'PUBLIC_PLACE_PARTIAL',
} as const;
export type PlaceType = (typeof PLACE_TYPES)[keyof typeof PLACE_TYPES];

const placeTypes: readonly unknown[] = Object.values(PLACE_TYPES);
export const isPlaceType = (value: unknown): value is PlaceType => placeTypes.includes(value);
