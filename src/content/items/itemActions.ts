import { ROOT_MODE } from '@/chart/modes/rootModes';
import {
  awaited,
  type ChartItem,
  type ItemAction,
  type ItemActions,
  type MenuChoice,
} from '@/chart/selection/chartItem';
import { GorlinIcons } from '@/design/icons/gorlinIcons';
import { navigateToAutoRoute } from '../routes/autoRoute/autoRouteActions';
import { openMeasureDistanceMode } from '../routes/measureDistance/measureDistanceMode';
import { dataExportSetLoading, type ExportType } from './exchange/exportRequest';

// What can be done with several kinds of items. Whoever builds one of the awaited ones describes it here, and it shows
// wherever it is listed.

/** A new route there, from the boat. */
export const createRoute: ItemAction = {
  label: 'create_route',
  icon: GorlinIcons.Routes,
  press: () => (dispatch) => dispatch(navigateToAutoRoute()),
  requirePreselect: true,
};
export const share = awaited('share');
export const measureDistance: ItemAction = {
  label: 'measure_distance',
  icon: GorlinIcons.Distance,
  press: () => (dispatch) => dispatch(openMeasureDistanceMode(ROOT_MODE.MEASURE_DISTANCE)),
  requirePreselect: true,
};
/** One of the two, by `getItemVisibility`. */
export const changeVisibility = awaited('hide_in_map, show_in_map');
export const saveShared = awaited('save');
export const deleteItem = awaited('delete');

export const exportAs = (type: ExportType): ItemAction => ({
  label: 'export',
  icon: GorlinIcons.Export,
  press: (item) => (dispatch) => dispatch(dataExportSetLoading(type, [item])),
});

/** All that can be done with what lies in the bin. */
export const binActions: ItemActions = [awaited('restore_deleted'), awaited('delete_permanently')];

/** Of the user's own items, and of those of others by their types. */
export const actionsByType =
  (own: ItemActions, ofOthers: Partial<Record<string, ItemActions>>): NonNullable<ChartItem['actions']> =>
  ({ item_type = '', deleted }) =>
    deleted ? binActions : (ofOthers[item_type] ?? own);

const binMenu = [awaited('data_management_restore_deleted'), awaited('data_management_delete_permanently')];
/** Of items that others have shared and the user has saved. */
const savedMenu = [awaited('hide_in_map, show'), awaited('delete')];

/** The menu of the user's own items of a type, and of the saved ones of another. */
export const itemMenu =
  (own: string, saved: string, remove?: MenuChoice[1]): NonNullable<ChartItem['menu']> =>
  ({ item_type, deleted }) => {
    if (item_type !== own) {
      return item_type === saved ? savedMenu : [];
    }
    return deleted
      ? binMenu
      : [awaited('hide_in_map, show'), awaited('share'), remove && (['delete', remove] as const)];
  };
