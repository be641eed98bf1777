import { clearSelectionAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserData } from '@/core/session/accountSelectors';
import { getUserRollback } from '@/core/session/authActions';
import type { AppThunk } from '@/core/store/types';
import { deleteHomeHarborEffect } from './homeHarborRequests';
import { analyticEventDeleteHomeHarbor, deleteHomeHarborRequest } from './homeHarborState';

export const deleteHomeHarbor = (): AppThunk => (dispatch, getState) => {
  const user = getUserData(getState());
  dispatch(clearSelectionAndResetBottomSheet());
  navigationUtils.goBack();
  dispatch(analyticEventDeleteHomeHarbor());
  dispatch(deleteHomeHarborRequest({ effect: deleteHomeHarborEffect(), rollback: getUserRollback(user) }));
};
