/*
 * Turns a place into event parameters, either the selected one or the one being edited. The
 * selected place is read from the state and passed through addPublicPlaceToAnalytics, which also
 * takes a place straight from a payload and gives an empty object for none. The editor's
 * parameters use the selection only to fill gaps.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getEditPlace } from '@/content/places/editPlaceState';
import { PLACE_TYPES } from '@/core/items/itemTypes';
import type { RootState } from '@/core/store/types';
import type { EventParams } from './eventRow';

/** Whose data a place is. */
export enum PlaceProvider {
  Navily = 'navily',
  Tovric = 'tovric',
  User = 'user',
}

interface AnyPlace {
  item_type?: string;
  category_id?: string;
  navily_id?: string;
  navilyData?: { kind?: string };
}

const OUR_PUBLIC_PLACES: readonly (string | undefined)[] = [
  PLACE_TYPES.PUBLIC_PLACE,
  PLACE_TYPES.PUBLIC_BOOKMARK,
  PLACE_TYPES.PUBLIC_PLACE_PARTIAL,
];

const getPlaceProvider = ({ navily_id, item_type }: AnyPlace) => {
  // A navily_id outranks the item type: a public bookmark that has one counts as 'navily', not
  // 'tovric'.
  if (navily_id) {
    return PlaceProvider.Navily;
  }
  return OUR_PUBLIC_PLACES.includes(item_type) ? PlaceProvider.Tovric : PlaceProvider.User;
};

/** Which place it is, and where it comes from. */
export const addPublicPlaceToAnalytics = (place?: AnyPlace | null): EventParams =>
  place
    ? {
        navily_type: place.navilyData?.kind,
        ...(place.navily_id && { navily_id: place.navily_id }),
        place_category: place.category_id,
        place_provider: getPlaceProvider(place),
        place_type: place.item_type,
      }
    : {};

export const selectedPlaceParams = (_action: UnknownAction, state: RootState) =>
  addPublicPlaceToAnalytics(getSelectedItem(state));

/** How the place in the editor looks; as long as nothing is chosen, as the selected one. */
export const editPlaceParams = (_action: UnknownAction, state: RootState): EventParams => {
  const { categoryId, colorId } = getEditPlace(state);
  const selected = getSelectedItem(state);
  // An empty categoryId falls back to the selected place, but a colorId of 0 is kept, since it is
  // finite; "||" would lose it.
  return {
    category: categoryId || selected?.category_id,
    color: Number.isFinite(colorId) ? colorId : selected?.color_id,
  };
};
