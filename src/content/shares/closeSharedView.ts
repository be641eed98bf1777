import { navigationUtils } from '@/app/navigation/navigationUtils';
import type { AppThunk } from '@/app/store/types';
import { clearShareDetail } from './sharesActions';

/** Leaves the screen that shows a share, and forgets what it showed. */
export const closeSharedView = (): AppThunk => (dispatch) => {
  navigationUtils.goBack();
  dispatch(clearShareDetail());
};
