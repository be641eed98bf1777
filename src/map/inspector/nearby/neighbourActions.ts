import { CHART_OBJECT_TYPES, type SelectedItem } from '@/chart/selection/selectedItem';
import {
  selectItemRequestByFeature,
  selectItemSuccess,
  setFeaturesAroundMode,
} from '@/chart/selection/selectionActions';
import {
  getSelectionChartFeaturesAround,
  getSelectionFeaturesAround,
} from '@/chart/selection/selectionSelectors';
import type { AppThunk } from '@/core/store/types';

/** Goes on to a neighbour, whose neighbours are those of the point before. */
export const selectNeighbour =
  (item: SelectedItem): AppThunk =>
  (dispatch, getState) => {
    const around = getSelectionFeaturesAround(getState());
    const chartObjects = getSelectionChartFeaturesAround(getState());
    dispatch(setFeaturesAroundMode());
    // The chart's objects stand in no list where they could be looked up.
    dispatch(
      item.item_type === CHART_OBJECT_TYPES.CHART_OBJECT
        ? selectItemSuccess(item, around, chartObjects, 0, true)
        : selectItemRequestByFeature(item),
    );
  };

/** Makes a neighbour the selection, for an action that works on that. */
export const preselectNeighbour =
  (item: SelectedItem): AppThunk =>
  (dispatch) => {
    dispatch(setFeaturesAroundMode());
    dispatch(selectItemSuccess(item, [], [], 0, true));
  };
