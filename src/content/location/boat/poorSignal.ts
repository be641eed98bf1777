import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { getToasts, hideToast, showToast } from '@/ui/toasts/toastState';
import { ToastTypes } from '@/ui/toasts/toastTypes';

/** Metres. */
const POOR_ACCURACY = 180;
const SILENCE = 5 * 60_000;

const notice = perRun(() => ({ isRecent: false }));

/** Warns of a position that is far off, but not all the time, and takes the warning back once it is better. */
export const reportAccuracy =
  (accuracy: number): AppThunk =>
  (dispatch, getState) => {
    const current = notice();
    const type = ToastTypes.POOR_GPS_SIGNAL;
    if (accuracy > POOR_ACCURACY && !current.isRecent) {
      dispatch(showToast({ type }));
      current.isRecent = true;
      setTimeout(() => {
        current.isRecent = false;
      }, SILENCE);
    } else if (accuracy < POOR_ACCURACY && getToasts(getState()).some((toast) => toast.type === type)) {
      dispatch(hideToast(type));
    }
  };
