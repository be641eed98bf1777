import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { deletePlace } from '@/content/places/deletePlace';
import { deleteHomeHarbor } from '@/content/places/homeHarbor/deleteHomeHarbor';
import { goBackAndSelectSetHomeHarbor } from '@/content/places/homeHarbor/openHomeHarbor';
import { PLACE_TYPES } from '@/content/places/place';
import { getIsItemBookmarked } from '@/content/publicPlaces/bookmarks/bookmarksSelectors';
import { deleteBookmark } from '@/content/publicPlaces/bookmarks/changeBookmarks';
import { deleteRoute } from '@/content/routes/deleteRoute';
import { ROUTE_TYPES } from '@/content/routes/route';
import type { Item } from '@/core/items/item';
import type { AppThunk } from '@/core/store/types';
import { type TextKey, t } from '@/i18n/texts';
import { type GenericEntry, genericActions } from './genericActions';

type Choice = readonly [label: TextKey, choose: (item: Item) => AppThunk<unknown>];

/** Offered only while the place is bookmarked. */
const REMOVE_BOOKMARK: Choice = ['remove_bookmark', deleteBookmark];

/**
 * What the menu of each kind of item offers, before the entry that closes it. Sharing, showing and hiding, and the
 * bin get their entries here; kinds without any have no menu.
 */
const MENUS: Partial<Record<string, readonly Choice[]>> = {
  [PLACE_TYPES.PLACE]: [['delete', (place) => deletePlace(place)]],
  [PLACE_TYPES.HOME_HARBOR]: [
    ['edit', goBackAndSelectSetHomeHarbor],
    ['delete', deleteHomeHarbor],
  ],
  [PLACE_TYPES.PUBLIC_PLACE]: [REMOVE_BOOKMARK],
  [PLACE_TYPES.PUBLIC_BOOKMARK]: [REMOVE_BOOKMARK],
  [ROUTE_TYPES.ROUTE]: [['delete', deleteRoute]],
};

/** Opens the menu of an item from wherever it is listed. */
export const openMoreItemActions =
  (item?: Item | null): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!item || item.deleted) {
      return;
    }
    const isBookmarked = getIsItemBookmarked(item, getState());
    const choices = (MENUS[item.item_type ?? ''] ?? []).filter(
      (choice) => choice !== REMOVE_BOOKMARK || isBookmarked,
    );
    if (choices.length > 0) {
      const entries = choices.map(
        ([label, choose]): GenericEntry => [t(label), () => dispatch(choose(item))],
      );
      await dispatch(genericActions([...entries, [t('close')]]));
    }
  };

/** The same for what is selected on the map. */
export const openMoreActions = (): AppThunk<Promise<void>> => (dispatch, getState) =>
  dispatch(openMoreItemActions(getSelectedItem(getState())));
