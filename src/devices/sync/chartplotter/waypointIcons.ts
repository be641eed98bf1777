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

export const hasIcon = (category: string | undefined) => iconOf(category) >= 0;
/** A category without an icon is a cross. */
export const convertCategoryToIconId = (category: string | undefined) => Math.max(iconOf(category), 0);
export const convertIconIdCategory = (icon: number | undefined): string => CATEGORIES[icon ?? 0] ?? CROSS;
