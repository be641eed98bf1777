import type { Item } from '@/core/items/item';
import type { TextKey, TextLookup } from '@/i18n/texts';
import { PLACE_TYPES } from '../../places/place';
import { ROUTE_TYPES } from '../../routes/route';
import { TRACK_TYPES } from '../../tracks/track';

/** A tab of a list. */
export interface PrimaryFilterOption {
  name: string;
  itemType: string;
}

const OWN_TYPES: readonly string[] = [PLACE_TYPES.PLACE, ROUTE_TYPES.ROUTE, TRACK_TYPES.TRACK];
/** Each stands for the user's own type of the same kind. */
const SAVED_TYPES: readonly string[] = [
  PLACE_TYPES.SAVED_PLACE,
  ROUTE_TYPES.SAVED_ROUTE,
  TRACK_TYPES.SAVED_TRACK,
];

export const getPrimaryFilterLabelForItemType = (itemType: string): TextKey | undefined => {
  if (OWN_TYPES.includes(itemType)) {
    return 'data_management_private';
  }
  if (SAVED_TYPES.includes(itemType)) {
    return 'data_management_shared';
  }
  return itemType === PLACE_TYPES.PUBLIC_BOOKMARK ? 'data_management_public' : undefined;
};

export interface PrimaryFilterLimits {
  privatePrimaryFilterOnly?: boolean;
  privateAndSharedPrimaryFiltersOnly?: boolean;
}

/** The tabs of a list by the types of its items, in the order in which these first occur. */
export const createPremiumFilters = (
  items: readonly Item[],
  texts: TextLookup,
  { privatePrimaryFilterOnly, privateAndSharedPrimaryFiltersOnly }: PrimaryFilterLimits = {},
): PrimaryFilterOption[] => {
  const tab = (itemType: string): PrimaryFilterOption => {
    const label = getPrimaryFilterLabelForItemType(itemType);
    return { itemType, name: label ? texts.t(label) : '' };
  };
  const types = [...new Set(items.flatMap(({ item_type }) => item_type ?? []))];
  const [first = ''] = types;
  const ownType = OWN_TYPES.includes(first) ? first : OWN_TYPES[SAVED_TYPES.indexOf(first)];
  const isSharedAlone = types.length === 1 && SAVED_TYPES.includes(first);
  const tabs = (isSharedAlone && ownType ? [ownType, first] : types).map(tab);
  if (privatePrimaryFilterOnly) {
    return tabs.filter(({ itemType }) => itemType === ownType);
  }
  return privateAndSharedPrimaryFiltersOnly
    ? tabs.filter(({ itemType }) => itemType !== PLACE_TYPES.PUBLIC_BOOKMARK)
    : tabs;
};
