import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { clearShareDetail } from './sharesActions';

/** Leaves the screen that shows a share, and forgets what it showed. */
export const closeSharedView = (): AppThunk => (dispatch) => {
  navigationUtils.goBack();
  dispatch(clearShareDetail());
};
