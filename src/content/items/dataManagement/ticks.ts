import { createSelector } from '@reduxjs/toolkit';
import { geolocateStop } from '@/chart/camera/mapState';
import { onClose } from '@/chart/modes/listModes';
import { selectedItemOf } from '@/chart/selection/chartItem';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import {
  clearSelection,
  selectItemToHighlight,
  setSelectedItems,
  updateSelection,
} from '@/chart/selection/selectionActions';
import { getSelectedItems } from '@/chart/selection/selectionSelectors';
import type { Item } from '@/core/items/item';
import {
  getItemVisibility,
  isRoutePoint,
  MapItemStatus,
  setVisibilityFlag,
} from '@/core/items/itemVisibility';
import { keyOf } from '@/core/outbox/itemEdits';
import { perRun } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { groupByKey } from '@/measures/units';
import type { ListRow } from './lists';
import { manageItems } from './manageItems';
import { isHideInMapRootMode, isShareRootMode } from './openedList';

// Ticked rows. The chart marks them too.

const getTicked = createSelector(getSelectedItems, (items) => new Set(items.map(keyOf)));
export const isTicked = (state: RootState, item: Item) => getTicked(state).has(keyOf(item));

const setTicks = (items: readonly SelectedItem[]) => setSelectedItems([...items]);

export const tickOrUntick =
  (row: ListRow): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    if (isTicked(state, row)) {
      const key = keyOf(row);
      dispatch(setTicks(getSelectedItems(state).filter((item) => keyOf(item) !== key)));
      dispatch(selectItemToHighlight(null));
      dispatch(clearSelection());
      return;
    }
    const item = selectedItemOf(row);
    // The map frames the item, and would go on following the boat otherwise.
    dispatch(geolocateStop());
    dispatch(updateSelection(item, isShareRootMode(state)));
    dispatch(selectItemToHighlight(item));
  };

/** Ticks all rows that are shown, or none. What other tabs hide stays hidden. */
export const tickAll =
  (rows: readonly ListRow[], areTicked: boolean): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const shown = new Set(rows.map(keyOf));
    const others = isHideInMapRootMode(state)
      ? getSelectedItems(state).filter((item) => !shown.has(keyOf(item)))
      : [];
    dispatch(clearSelection());
    dispatch(setTicks([...others, ...(areTicked ? rows.map((row) => selectedItemOf(row)) : [])]));
  };

// While the user chooses what the chart hides, a tick stands for a hidden item.

/** All rows that the user has seen there, of every tab. */
const seen = perRun(() => new Map<string, ListRow>());
export const forgetSeen = () => seen().clear();

/** Ticks what the chart hides, of rows that are new, or that another device has hidden or shown since. */
export const tickHidden =
  (rows: readonly ListRow[]): AppThunk =>
  (dispatch, getState) => {
    const changed = new Map<string, ListRow>();
    for (const row of rows) {
      const key = keyOf(row);
      const before = seen().get(key);
      if (!before || getItemVisibility(before) !== getItemVisibility(row)) {
        changed.set(key, row);
      }
      seen().set(key, row);
    }
    if (changed.size > 0) {
      const hidden = [...changed.values()].filter((row) => !getItemVisibility(row));
      const others = getSelectedItems(getState()).filter((item) => !changed.has(keyOf(item)));
      dispatch(setTicks([...others, ...hidden.map((row) => selectedItemOf(row))]));
    }
  };

/** Hides what is ticked, and shows the rest. What was changed in another tab counts too. */
export const saveHidden = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const changed = [...seen().values()].flatMap((row): ListRow[] => {
    const isVisible = getItemVisibility(row);
    const status = isVisible ? MapItemStatus.Hidden : MapItemStatus.Visible;
    return isVisible === isTicked(state, row)
      ? [{ ...row, flags: setVisibilityFlag(status, isRoutePoint(row)) }]
      : [];
  });
  for (const [itemType, items] of groupByKey(changed, 'item_type')) {
    const hiddenItemsCount = getSelectedItems(state).filter(({ item_type }) => item_type === itemType).length;
    dispatch(manageItems('HideInMap', items, { batchUpdate: true, hiddenItemsCount }));
  }
  onClose();
};
