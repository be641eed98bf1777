import { clearSelectionAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { getShareHaveSelection } from './share';
import { clearShareDetail } from './sharesActions';

/** Leaves what shows somebody else's item, and forgets the item. */
export const closeSharedView = (): AppThunk => (dispatch, getState) => {
  if (getShareHaveSelection(getSelectedItem(getState()) ?? undefined)) {
    dispatch(clearSelectionAndResetBottomSheet());
  } else {
    navigationUtils.goBack();
  }
  dispatch(clearShareDetail());
};
