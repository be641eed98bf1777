import type { OverlayStep } from '@/app/shell/backPress';
import { logWarning } from '@/core/liveLog/liveLog';
import type { AppThunk } from '@/core/store/types';
import {
  clearSelectionAndResetBottomSheet,
  navigateBackToSearchScreen,
  popMapOverlayRootModeAndUpdateNavStack,
  setMapOverlayInitialState,
} from './overlayActions';
import { popMapOverlayRootMode } from './overlayState';

/** Leaves a mode whose owner, who would put more back in order, isn't built yet. */
const leave =
  (mode: string): AppThunk =>
  (dispatch) => {
    logWarning(`${mode} isn't built yet; only its overlay was closed`);
    dispatch(popMapOverlayRootMode());
  };

const STEPS: Record<OverlayStep, () => AppThunk> = {
  clearSelectionAndResetBottomSheet,
  navigateBackToSearchScreen,
  popMapOverlayRootModeAndUpdateNavStack,
  deactivateAutoRouteAndGoBack: () => leave('Automatic routing'),
  goBackToAutoRouteMode: () => leave('Changing an automatic route'),
  closeMapSearchWidget: setMapOverlayInitialState,
};

/** Takes a step back through what lies over the map. */
export const performOverlayStep = (step: OverlayStep): AppThunk => STEPS[step]();
