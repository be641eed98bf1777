import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { ChartItem, ItemAction, ItemActions, MenuChoice } from '@/chart/selection/chartItem';
import type { Item } from '@/core/items/item';
import { getItemVisibility } from '@/core/items/itemVisibility';
import { GorlinIcons } from '@/design/icons/gorlinIcons';
import type { TextKey } from '@/i18n/texts';
import { navigateToAutoRoute } from '../routes/autoRoute/autoRouteActions';
import { openMeasureDistanceMode } from '../routes/measureDistance/measureDistanceMode';
import { type ItemsControlsActionsKey, manageItems } from './dataManagement/manageItems';
import { dataExportSetLoading, type ExportType } from './exchange/exportRequest';
import { deleteShare, toggleShareVisibility } from './shares/changeShares';
import { saveSharedItem } from './shares/saveSharedItem';
import { getShareHaveSelection, isSavedShare, type SavedSharedItem } from './shares/share';
import { NAVIGATION_REFERRER, shareItem } from './shares/shareItem';
import { showDeleteConfirmationModal } from './showDeleteConfirmationModal';

// What can be done with several kinds of items.

/** A new route there, from the boat. */
export const createRoute: ItemAction = {
  label: 'create_route',
  icon: GorlinIcons.Routes,
  press: () => (dispatch) => dispatch(navigateToAutoRoute()),
  requirePreselect: true,
};
/** The system's sheet doesn't open over a menu that is still closing. */
const MENU = 200;

export const share: ItemAction = {
  label: 'share',
  icon: GorlinIcons.Share,
  press: (item) => (dispatch) => {
    setTimeout(() => dispatch(shareItem(item, NAVIGATION_REFERRER.SELECTION_ITEM)), MENU);
  },
};
export const measureDistance: ItemAction = {
  label: 'measure_distance',
  icon: GorlinIcons.Distance,
  press: () => (dispatch) => dispatch(openMeasureDistanceMode(ROOT_MODE.MEASURE_DISTANCE)),
  requirePreselect: true,
};
const manage = (key: ItemsControlsActionsKey): Pick<ItemAction, 'press' | 'requireReloadAfter'> => ({
  press: (item) => (dispatch) => dispatch(manageItems(key, [item])),
  requireReloadAfter: true,
});
/** One of the two, by what the item is now. */
export const changeVisibility: ItemActions = [
  { ...manage('HideInMap'), label: 'hide_in_map', icon: GorlinIcons.VisibilityOff, fits: getItemVisibility },
  {
    ...manage('ShowInMap'),
    label: 'show_in_map',
    icon: GorlinIcons.VisibilityOn,
    fits: (item) => !getItemVisibility(item),
  },
];
/** Keeps what a link to somebody else's item has led to. */
export const saveShared: ItemAction = {
  label: 'save',
  icon: GorlinIcons.Add,
  press: (item) => (dispatch) =>
    getShareHaveSelection(item) ? dispatch(saveSharedItem(item.responseId, item.responseSecret)) : undefined,
};
export const deleteItem: ItemAction = {
  label: 'delete',
  icon: GorlinIcons.Delete,
  press: (item) => (dispatch) => dispatch(showDeleteConfirmationModal(item)),
};

export const exportAs = (type: ExportType): ItemAction => ({
  label: 'export',
  icon: GorlinIcons.Export,
  press: (item) => (dispatch) => dispatch(dataExportSetLoading(type, [item])),
});

/** All that can be done with what lies in the bin. */
export const binActions: ItemActions = [
  { ...manage('RestoreDeleted'), label: 'data_management_restore_deleted', icon: GorlinIcons.Retry },
  {
    label: 'data_management_delete_permanently',
    icon: GorlinIcons.Delete,
    press: (item) => (dispatch) => dispatch(showDeleteConfirmationModal(item, true)),
  },
];

/** Of the user's own items, and of those of others by their types. */
export const actionsByType =
  (own: ItemActions, ofOthers: Partial<Record<string, ItemActions>>): NonNullable<ChartItem['actions']> =>
  ({ item_type = '', deleted }) =>
    deleted ? binActions : (ofOthers[item_type] ?? own);

const choice = (label: TextKey, key: ItemsControlsActionsKey): MenuChoice => [
  label,
  (item) => (dispatch) => dispatch(manageItems(key, [item])),
];
const binMenu = [
  choice('data_management_restore_deleted', 'RestoreDeleted'),
  choice('data_management_delete_permanently', 'DeletePermanently'),
];
const hide = choice('hide_in_map', 'HideInMap');
const show = choice('show', 'ShowInMap');
/** Of items that others have shared and the user has saved. */
const savedMenu = (item: Item & SavedSharedItem): MenuChoice[] => [
  [getItemVisibility(item) ? 'hide_in_map' : 'show', () => toggleShareVisibility(item)],
  ['delete', () => deleteShare(item)],
];

/** A link to it for the user's other applications. */
export const shareChoice: MenuChoice = ['share', (item) => shareItem(item, NAVIGATION_REFERRER.LIST_ITEM)];

const toBin: MenuChoice[1] = (item) => (dispatch) => dispatch(manageItems('Delete', [item]));

/** The menu of the user's own items of a type, and of the saved ones of another. */
export const itemMenu =
  (own: string, saved: string, remove = toBin): NonNullable<ChartItem['menu']> =>
  (item) => {
    const { item_type, deleted } = item;
    if (item_type !== own) {
      return item_type === saved && isSavedShare(item) ? savedMenu(item) : [];
    }
    return deleted ? binMenu : [getItemVisibility(item) ? hide : show, shareChoice, ['delete', remove]];
  };
