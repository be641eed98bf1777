/*
 * Goes back one root mode, then empties the edited place in the store.
 */
import { popMapOverlayRootMode } from '@/chart/modes/overlayState';
import type { AppThunk } from '@/core/store/types';
import { reset } from '../editPlaceState';

export const leaveEditPlaceMode = (): AppThunk => (dispatch) => {
  dispatch(popMapOverlayRootMode());
  dispatch(reset());
};
