import {
  clearSelectionAndResetBottomSheet,
  popMapOverlayRootModeAndUpdateNavStack,
  setMapOverlayInitialState,
} from '@/chart/modes/overlayActions';
import { popMapOverlayRootMode } from '@/chart/modes/overlayState';
import { navigateBackToSearchScreen } from '@/content/search/searchedCoordinates';
import { logWarning } from '@/core/liveLog/liveLog';
import type { AppThunk } from '@/core/store/types';

/** A step back within the overlay modes, as the phone's back button takes it. */
export type OverlayStep =
  | 'deactivateAutoRouteAndGoBack'
  | 'popMapOverlayRootModeAndUpdateNavStack'
  | 'clearSelectionAndResetBottomSheet'
  | 'closeMapSearchWidget'
  | 'navigateBackToSearchScreen'
  | 'goBackToAutoRouteMode';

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
