import { RuROFlag } from '@/core/items/itemVisibility';
import type { TextKey } from '@/i18n/texts';
import { PLACE_CATEGORIES_MAP, type PlaceCategory, ZORVIK_PLACE_CATEGORIES_MAP } from './categories';

/** Of a downloaded place whose category this edition doesn't know. */
export const PLACE_CATEGORY_FALLBACK = ZORVIK_PLACE_CATEGORIES_MAP.NOTE;
export const DEFAULT_PLACE_CATEGORY = ZORVIK_PLACE_CATEGORIES_MAP.ANCHORING;
/** Blue. */
export const DEFAULT_PLACE_COLOR_ID = 0;

/** What a saved place has where nobody has said otherwise. */
export const DEFAULT_PLACE_REQUEST_KEYS = {
  zoomlevel: 12,
  color_id: DEFAULT_PLACE_COLOR_ID,
  alarm_radius: 0,
  depth: 0,
  flags: RuROFlag.IconOnlyWTR,
  images: [],
};

/** Older categories with a twin among the devices' symbols. */
export const ORVANE_TO_ZORVIK_CONVERSION_MAP: Partial<Record<PlaceCategory, PlaceCategory>> = {
  [PLACE_CATEGORIES_MAP.DANGER]: ZORVIK_PLACE_CATEGORIES_MAP.WARNING,
  [PLACE_CATEGORIES_MAP.FISHING]: ZORVIK_PLACE_CATEGORIES_MAP.SMALL_FISH,
  [PLACE_CATEGORIES_MAP.RESTAURANT]: ZORVIK_PLACE_CATEGORIES_MAP.FOOD,
};

/** The chart engine's symbols for categories that it knows by another name. */
export const TELVAR_PUBLIC_PLACE_CATEGORIES_MAP: Partial<Record<PlaceCategory, PlaceCategory>> = {
  [PLACE_CATEGORIES_MAP.MARINA]: PLACE_CATEGORIES_MAP.YACHT_CLUB,
};
export const getTelvarCategory = (category = ''): string => {
  const renamed: Partial<Record<string, string>> = TELVAR_PUBLIC_PLACE_CATEGORIES_MAP;
  return renamed[category] ?? category;
};

/** Offered for a place of one's own, in this order. */
export const PRIVATE_PLACE_CATEGORIES: readonly PlaceCategory[] = [
  PLACE_CATEGORIES_MAP.ANCHORING,
  PLACE_CATEGORIES_MAP.DIVING,
  PLACE_CATEGORIES_MAP.DANGER,
  PLACE_CATEGORIES_MAP.FISHING,
  PLACE_CATEGORIES_MAP.MOORING,
  PLACE_CATEGORIES_MAP.NOTE,
];

/** In a search by category: whichever. */
export const PLACE_CATEGORY_ANY = 'any_category';

export const AVAILABLE_CATEGORIES_FOR_SEARCH_BY_CATEGORIES_BAR: readonly {
  name: PlaceCategory;
  translationKey: TextKey;
}[] = [
  { name: PLACE_CATEGORIES_MAP.MARINA, translationKey: 'Marina_plural' },
  { name: PLACE_CATEGORIES_MAP.RAMP, translationKey: 'Ramp_plural' },
  { name: PLACE_CATEGORIES_MAP.ANCHORING, translationKey: 'Anchorage_plural' },
  { name: PLACE_CATEGORIES_MAP.FUEL, translationKey: 'Fuel_plural' },
];

/** Reasons for reporting a photo, in the order in which they are offered. */
export const PHOTO_REPORT_VALUE_MAP = ['spam', 'abuse', 'wrong', 'offensive', 'mistake'] as const;

/** As many places are downloaded at most; whoever saves more is warned. */
export const PLACES_FETCH_LIMIT = 10_000;

/** Of the chart while a place's location is chosen. */
export const EDIT_PLACE_ZOOM_LEVEL = 16;

/** Title of a place made at the centre of the chart. */
export const PINNED_LOCATION_KEY: TextKey = 'pinned_location';
