import type { AppThunk } from '@/app/store/types';
import { popMapOverlayRootMode } from '@/map/overlay/overlayState';
import { reset } from '../editPlaceState';

export const leaveEditPlaceMode = (): AppThunk => (dispatch) => {
  dispatch(popMapOverlayRootMode());
  dispatch(reset());
};
