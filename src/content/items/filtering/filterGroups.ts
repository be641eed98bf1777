import type { TextKey } from '@/i18n/texts';
import { ZORVIK_PLACE_CATEGORIES } from '../../places/categories';
import { PLACE_ICON_NAMES } from '../../places/icons/placeColors';
import type { FilteringEntity } from './filteringState';

/** Options that are offered together. Each is the key of its own text. */
export interface FilterGroup {
  id: string;
  name: TextKey;
  options: readonly string[];
  /** Of a group whose options exclude each other an item has to match the chosen one; otherwise one of them. */
  selectionType: 'radio' | 'checkbox';
  /** Offers to leave the group out. */
  enableAllOption?: boolean;
  /** Shown as chosen as long as nothing is. */
  defaultOption?: string;
}

const group = (
  id: string,
  name: TextKey,
  selectionType: FilterGroup['selectionType'],
  options: readonly string[],
  more: Pick<FilterGroup, 'enableAllOption' | 'defaultOption'> = {},
): FilterGroup => ({ id, name, selectionType, options, ...more });

const ALL = { enableAllOption: true };
const DATES = ['anytime', 'today', 'this_week', 'this_month', 'this_year'];
const DISTANCES = ['less_1_nm', 'less_10_nm', 'less_30_nm', 'more_30_nm'];
const CATEGORIES = ['Anchoring', 'Diving', 'Danger', 'Fishing', 'Mooring'];

const dateCreated = group('dateCreated', 'filtering_date_created', 'radio', DATES, {
  defaultOption: 'anytime',
});
const distance = group('distance', 'filtering_distance', 'radio', DISTANCES, ALL);
const length = group('length', 'filtering_length', 'radio', ['shorter_10_nm', 'shorter_50_nm'], ALL);
const category = group('category', 'filtering_category', 'checkbox', CATEGORIES);
const waypointCreationCategory = group(
  'waypointCreationCategory',
  'filtering_category',
  'checkbox',
  ZORVIK_PLACE_CATEGORIES,
);
const hidden = group('hidden', 'filtering_hidden', 'radio', ['hidden', 'not_hidden'], ALL);
const other = group('other', 'filtering_other', 'checkbox', ['deleted_only']);
const color = group('color', 'filtering_color', 'checkbox', PLACE_ICON_NAMES);

export const DATA_FILTERS: Partial<Record<string, FilterGroup>> = {
  dateCreated,
  distance,
  length,
  category,
  waypointCreationCategory,
  hidden,
  other,
  color,
};

const OF_LINES = [dateCreated, distance, length, hidden];
/** What each list can be filtered by, in the order in which it is offered. */
export const FILTERING_CATEGORIES: Record<FilteringEntity, readonly FilterGroup[]> = {
  places: [dateCreated, distance, hidden, waypointCreationCategory, color],
  routes: OF_LINES,
  tracks: OF_LINES,
};
