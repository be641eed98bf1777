import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { placeSelectedAnalyticEvent } from '@/content/places/placesState';
import { PLACE_TYPES } from '@/core/items/itemTypes';
import type { AppMiddleware } from '@/core/store/types';

/** Tells that the user has selected a place of their own. Public places tell it themselves, once they are loaded. */
export const places: AppMiddleware =
  ({ dispatch, getState }) =>
  (next) =>
  (action) => {
    const result = next(action);
    if (selectItemSuccess.match(action) && getSelectedItem(getState())?.item_type === PLACE_TYPES.PLACE) {
      dispatch(placeSelectedAnalyticEvent(PLACE_TYPES.PLACE));
    }
    return result;
  };
