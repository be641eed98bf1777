import type { SelectedItem } from '@/chart/selection/selectedItem';
import { selectItemRequestByTypeAndId } from '@/chart/selection/selectionActions';
import { findStored } from '@/content/items/itemLists';
import { DEFAULT_PLACE_REQUEST_KEYS } from '@/content/places/placeDefaults';
import { getPlacesArray } from '@/content/places/placesSelectors';
import { postPlace } from '@/content/places/savePlace';
import type { AppThunk } from '@/core/store/types';

/** Keeps a note with a place, and shows the place as it is then: the editor would bring the old note back. */
export const saveNote =
  (item: SelectedItem, description: string): AppThunk =>
  (dispatch, getState) => {
    const place = findStored(getPlacesArray(getState()), item);
    if (place) {
      dispatch(postPlace({ ...DEFAULT_PLACE_REQUEST_KEYS, ...place, description }));
      dispatch(selectItemRequestByTypeAndId(item));
    }
  };
