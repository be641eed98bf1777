import type { TextLookup } from '@/i18n/texts';
import { DISTANCE_UNITS } from '../units';
import { monthName } from './dates';
import { computeLengthLabel } from './lengths';
import { getCategoryName } from './words';

export interface ListSorting {
  type: 'DISTANCE' | 'ALPHABETICALLY' | 'CATEGORY' | 'GAZETTEER' | 'TIME' | 'LENGTH';
}

/** What sorting leaves on the items of a list; the first of each group has what its title needs. */
export interface SortedItem {
  groupTopItem?: boolean;
  groupTitle?: string;
  /** Nautical miles. */
  distance?: number;
  groupBorderDistance?: number;
  /** Kilometres. */
  groupBorderlength?: number;
  datePeriod?: { month: number; year: number };
  category_id?: string;
}

const distanceTitle = (
  { distance = Number.POSITIVE_INFINITY, groupBorderDistance = 0 }: SortedItem,
  texts: TextLookup,
) =>
  // Only what lies beyond the last border is as far away as its own group's border.
  texts.t(
    distance >= groupBorderDistance
      ? 'sorting_group_by_distance_further_caption'
      : 'sorting_group_by_distance_caption',
    { distance: groupBorderDistance },
  );

export const getGroupTitle = (
  item: SortedItem,
  sorting: ListSorting,
  texts: TextLookup,
): string | undefined => {
  switch (sorting.type) {
    case 'DISTANCE':
      return distanceTitle(item, texts);
    case 'ALPHABETICALLY':
      return item.groupTitle;
    case 'CATEGORY':
      return item.category_id && getCategoryName(item.category_id, texts);
    case 'GAZETTEER':
      return item.groupTitle || texts.t('unknown');
    case 'TIME':
      return item.datePeriod && `${monthName(item.datePeriod.month, texts)}, ${item.datePeriod.year}`;
    case 'LENGTH':
      return texts.t('sorting_group_by_length_caption', {
        length: computeLengthLabel(item.groupBorderlength ?? 0, DISTANCE_UNITS.METERS, texts),
      });
    default:
      return undefined;
  }
};

export const getItemWithGroupTitle = <Item extends SortedItem>(
  item: Item,
  sorting: ListSorting,
  texts: TextLookup,
): Item => (item.groupTopItem ? { ...item, groupTitle: getGroupTitle(item, sorting, texts) } : item);
