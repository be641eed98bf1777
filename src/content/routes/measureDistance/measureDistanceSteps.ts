import { getMiddleOfMap } from '@/chart/camera/mapSelectors';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { showBottomSheetWithOptions } from '@/ui/dialogs/optionSheet';
import {
  addPoints,
  getLastPoint,
  getMeasureDistancePoints,
  getSecondLastPoint,
  popPoint,
  resetPoints,
} from './measureDistanceState';

/** Fixes the point under the cross-hair, unless one is there already. */
export const addMeasureDistancePoint = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const state = getState();
  const center = getMiddleOfMap(state);
  const [last, fixed] = [getLastPoint(state), getSecondLastPoint(state)];
  if (!last) {
    dispatch(addPoints([center, center]));
  } else if (last[0] !== fixed?.[0] || last[1] !== fixed[1]) {
    dispatch(addPoints([center]));
  }
};

export const undoMeasureDistancePoint = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(getMeasureDistancePoints(getState()).length > 2 ? popPoint() : resetPoints());
};

export const moreActions = (): AppThunk<Promise<void>> => async (dispatch) => {
  showBottomSheetWithOptions({ options: [t('clear'), t('close')], cancelButtonIndex: 1 }, (index) => {
    if (index === 0) {
      dispatch(resetPoints());
    }
  });
};
