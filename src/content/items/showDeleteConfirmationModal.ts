import { nameOf } from '@/chart/selection/itemName';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { PLACE_TYPES, ROUTE_TYPES, TRACK_TYPES } from '@/core/items/itemTypes';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { type TextKey, t } from '@/i18n/texts';
import { placePartOfRouteDeleteDialog } from '@/ui/dialogs/notices';
import { ButtonType } from '@/ui/modals/modalParams';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { getPlaceIdsUsedByRoutes } from '../routes/routesState';
import { type ItemsControlsActionsKey, manageItems } from './dataManagement/manageItems';

type Name = readonly [one: TextKey, several: TextKey];
const PLACE: Name = ['place', 'places'];
const BOOKMARK: Name = ['bookmark', 'bookmarks'];
const ROUTE: Name = ['route', 'routes'];
const TRACK: Name = ['track', 'tracks'];

const NAMES: Partial<Record<string, Name>> = {
  [PLACE_TYPES.PLACE]: PLACE,
  [PLACE_TYPES.SAVED_PLACE]: PLACE,
  [PLACE_TYPES.PUBLIC_PLACE]: BOOKMARK,
  [PLACE_TYPES.NAVILY_PUBLIC_PLACE]: BOOKMARK,
  [PLACE_TYPES.PUBLIC_PLACE_PARTIAL]: BOOKMARK,
  [PLACE_TYPES.PUBLIC_BOOKMARK]: BOOKMARK,
  [PLACE_TYPES.NAVILY_PUBLIC_BOOKMARK]: BOOKMARK,
  [ROUTE_TYPES.ROUTE]: ROUTE,
  [ROUTE_TYPES.SAVED_ROUTE]: ROUTE,
  [TRACK_TYPES.TRACK]: TRACK,
  [TRACK_TYPES.SAVED_TRACK]: TRACK,
};

/** What so many items of a type are called. */
export const getReadableEntityNameByItemType = (itemType: string | undefined, count: number): string => {
  const [one, several] = NAMES[itemType ?? ''] ?? [];
  const key = count === 1 ? one : several;
  return key ? t(key) : '';
};

/** A place on one of the user's routes stays: without it the route would lead elsewhere. */
const removeUnlessNeeded =
  (item: SelectedItem, key: ItemsControlsActionsKey): AppThunk =>
  (dispatch, getState) => {
    if (item._id && getPlaceIdsUsedByRoutes(getState()).includes(item._id)) {
      placePartOfRouteDeleteDialog();
    } else {
      dispatch(manageItems(key, [item]));
    }
  };

/** Asks before an item goes to the bin, or from there for good. */
export const showDeleteConfirmationModal = (item: SelectedItem, permanently = false) =>
  showModal(ModalType.InfoMessage, undefined, {
    label: t('data_management_delete_confirm_title', {
      entity: getReadableEntityNameByItemType(item.item_type, 1),
    }),
    description: t('data_management_delete_confirm_message', {
      entityName: nameOf(store().getState(), item),
    }),
    extraButtons: [
      { type: ButtonType.CLOSE, buttonText: t('cancel') },
      {
        type: ButtonType.ACTION,
        buttonText: t('delete'),
        action: () => removeUnlessNeeded(item, permanently ? 'DeletePermanently' : 'Delete'),
      },
    ],
  });
