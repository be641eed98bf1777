import { PLACE_CATEGORIES, ZORVIK_PLACE_CATEGORIES_MAP } from '@/content/places/categories';
import { ORVANE_TO_ZORVIK_CONVERSION_MAP } from '@/content/places/placeDefaults';

const CROSS = 'Cross';
/** The categories of waypoints, in the order of their icons' numbers. */
const CATEGORIES: readonly string[] = [
  CROSS,
  'Circle',
  'Diamond',
  'Anchoring',
  'Wreck',
  'Big_fish',
  'Small_fish',
  'School_fish',
  'Crayfish',
  'Beach',
  'Rock_submerged',
  'Rock_awash',
  'Rock',
  'Port marker',
  'Starboard marker',
  'North_cardinal_marker',
  'South_cardinal_marker',
  'West_cardinal_marker',
  'East_cardinal_marker',
  'Alpha_flag',
  'Diving',
  'Flag',
  'Fuel',
  'Restrooms',
  'Ramp',
  'Food',
  'Cafe',
  'Skull',
  'Danger',
  'Mob',
];

const iconOf = (category: string | undefined) => CATEGORIES.indexOf(category ?? '');

/** A category without an icon is a cross. */
export const convertCategoryToIconId = (category: string | undefined) => Math.max(iconOf(category), 0);
export const convertIconIdCategory = (icon: number | undefined): string => CATEGORIES[icon ?? 0] ?? CROSS;

const { FLAG_BUOY, PORT_MARKER, REST_ROOMS, SMALL_FISH, WARNING } = ZORVIK_PLACE_CATEGORIES_MAP;
/** What units call otherwise than the application: their word, then ours. */
const TRANSLATED: readonly (readonly [string, string])[] = [
  ['Small_fish', SMALL_FISH],
  ['Port marker', PORT_MARKER],
  ['Starboard marker', 'Starboard_marker'],
  ['Flag', FLAG_BUOY],
  ['Restrooms', REST_ROOMS],
  ['Danger', WARNING],
];
const ourWords = new Map(TRANSLATED);
const theirWords = new Map(TRANSLATED.map(([theirs, ours]) => [ours, theirs]));
const ourCategories: readonly string[] = PLACE_CATEGORIES;
const modern: Readonly<Record<string, string>> = ORVANE_TO_ZORVIK_CONVERSION_MAP;

/** What units call a category of ours. Nothing for one that they have no icon for. */
export const categoryOnUnits = (category = ''): string | undefined => {
  const ours = modern[category] ?? category;
  const theirs = theirWords.get(ours) ?? ours;
  return iconOf(theirs) < 0 ? undefined : theirs;
};

/** Ours for a category of theirs. Nothing where this edition has none. */
export const categoryFromUnits = (category: string): string | undefined => {
  const ours = ourWords.get(category) ?? category;
  return ourCategories.includes(ours) ? ours : undefined;
};
