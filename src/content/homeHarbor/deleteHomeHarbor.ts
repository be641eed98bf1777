/*
 * Clears the selection and goes back first, then dispatches the deletion of the home harbor, with
 * its effect and its rollback in one action.
 */
import { getUserData } from '@/account/accountSelectors';
import { getUserRollback } from '@/account/authActions';
import { navigationUtils } from '@/app/navigation/navigationUtils';
import type { AppThunk } from '@/app/store/types';
import { clearSelectionAndResetBottomSheet } from '@/map/overlay/overlayActions';
import { deleteHomeHarborEffect } from './homeHarborRequests';
import { analyticEventDeleteHomeHarbor, deleteHomeHarborRequest } from './homeHarborState';

export const deleteHomeHarbor = (): AppThunk => (dispatch, getState) => {
  // Read before the request is dispatched, as the rollback is built from the account before the
  // change.
  const user = getUserData(getState());
  dispatch(clearSelectionAndResetBottomSheet());
  navigationUtils.goBack();
  dispatch(analyticEventDeleteHomeHarbor());
  dispatch(deleteHomeHarborRequest({ effect: deleteHomeHarborEffect(), rollback: getUserRollback(user) }));
};
