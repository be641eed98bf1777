import { getMapCenter } from '@/chart/camera/mapSelectors';
import { getSelectedItemWithDepth } from '@/chart/depthAtPoint/mapMetadata';
import { getValidLocation } from '@/core/location/locationState';
import type { RootState } from '@/core/store/types';
import { isNumeric } from '@/measures/validators';
import { type EditPlace, getEditPlaceLocation, type SelectedPlace } from '../editPlaceState';
import { isZorvikPlaceCategory } from '../icons/deviceIcons';
import { PLACE_TYPES } from '../place';
import { DEFAULT_PLACE_CATEGORY, DEFAULT_PLACE_COLOR_ID } from '../placeDefaults';
import { getLastSavedPlaceCategory, getLastSavedPlaceColorId } from '../placesState';

const categoryOfNewPlace = (state: RootState) => {
  const last = getLastSavedPlaceCategory(state) ?? undefined;
  return isZorvikPlaceCategory(last) ? last : DEFAULT_PLACE_CATEGORY;
};

/** With what the editor opens: what is selected, or a new place that looks like the one saved last. */
export const getEditDefaults = (state: RootState): EditPlace => {
  const selected: SelectedPlace | null = getSelectedItemWithDepth(state);
  // A route that is selected is no place; its new place is where the boat is.
  const point = selected?.geometry?.type === 'Point' ? selected.geometry.coordinates : undefined;
  const item: SelectedPlace = point ? { ...selected } : {};
  const { color_id } = item;
  return {
    id: item.item_type === PLACE_TYPES.PLACE ? item._id : undefined,
    title: item.title || '',
    isTitleValid: true,
    isTitleTouched: false,
    categoryId: item.category_id || categoryOfNewPlace(state),
    colorId: isNumeric(color_id) ? color_id : (getLastSavedPlaceColorId(state) ?? DEFAULT_PLACE_COLOR_ID),
    description: item.description || '',
    // A new place from the list has one already.
    coordinates: point ?? getEditPlaceLocation(state) ?? getValidLocation(state) ?? getMapCenter(state),
    depth: item.depth,
    isHomeHarbor: false,
    // A place beside a track may still be on its way to the cloud: the answer is not for this form.
    fromTrack: undefined,
    item,
  };
};
