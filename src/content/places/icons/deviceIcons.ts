import { DEVICE_SYMBOLS } from '@/chart/view/deviceSymbols';
import { ZORVIK_PLACE_CATEGORIES } from '../categories';
import { getPlaceIconColorByColorId, PlaceIconColorId, turnFromBase, turnToBase } from './placeColors';

const { Blue, Green, Neutral, Red, Yellow } = PlaceIconColorId;

/** The colour that a symbol has by itself. */
const OWN_COLORS: Partial<Record<string, PlaceIconColorId>> = {
  Alpha_flag: Blue,
  Big_fish: Red,
  East_cardinal_marker: Blue,
  North_cardinal_marker: Blue,
  South_cardinal_marker: Blue,
  West_cardinal_marker: Blue,
  Cross: Blue,
  Crayfish: Red,
  Diamond: Blue,
  Diving: Red,
  Flag_bouy: Red,
  Fuel: Red,
  Mob: Red,
  Port_marker: Blue,
  Rock: Blue,
  Rock_awash: Blue,
  Rock_submerged: Blue,
  School_fish: Blue,
  Small_Fish: Green,
  Small_fish: Green,
  Starboard_marker: Blue,
  Warning: Yellow,
  Wreck: Red,
};

const deviceCategories: ReadonlySet<string | undefined> = new Set(ZORVIK_PLACE_CATEGORIES);
/** Whether this edition's chartplotters have a symbol for it. */
export const isZorvikPlaceCategory = (category?: string): category is string =>
  deviceCategories.has(category);

export const getZorvikPlaceCategoryIcon = (category?: string) =>
  isZorvikPlaceCategory(category) ? DEVICE_SYMBOLS[category] : undefined;
export const getNativeIconColor = (category?: string) =>
  (isZorvikPlaceCategory(category) ? OWN_COLORS[category] : undefined) ?? Neutral;

const baseOf = (category?: string) => {
  const own = getNativeIconColor(category);
  return own === Neutral ? Blue : own;
};

/** The colour that is seen, by the one that is stored. */
export const correlateColorIconIdFromServerToClient = (category?: string, stored?: number | null) =>
  turnFromBase(baseOf(category), stored);
/** The colour to store, by the one that shall be seen. */
export const correlateColorIconIdFromClientToServer = (category: string | undefined, shown: number) =>
  turnToBase(baseOf(category), shown);

/** The colour of a place's icon; with `dark`, as it lies on a dark chart. */
export const computePlaceIconColor = (category?: string, stored?: number, dark = false): string =>
  getPlaceIconColorByColorId(correlateColorIconIdFromServerToClient(category, stored), dark);
