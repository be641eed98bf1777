import { isInitialDataManagementRootMode, onClose } from '@/chart/modes/listModes';
import {
  clearSelectionAndResetBottomSheet,
  popMapOverlayRootModeAndUpdateNavStack,
  setMapOverlayInitialState,
} from '@/chart/modes/overlayActions';
import {
  deactivateAutoRouteAndGoBack,
  goBackToAutoRouteMode,
} from '@/content/routes/autoRoute/autoRouteOperations';
import { navigateBackToSearchScreen } from '@/content/search/searchedCoordinates';
import type { AppThunk } from '@/core/store/types';

/** A step back within the overlay modes, as the phone's back button takes it. */
export type OverlayStep =
  | 'deactivateAutoRouteAndGoBack'
  | 'popMapOverlayRootModeAndUpdateNavStack'
  | 'clearSelectionAndResetBottomSheet'
  | 'closeMapSearchWidget'
  | 'navigateBackToSearchScreen'
  | 'goBackToAutoRouteMode'
  | 'leaveList';

const STEPS: Record<OverlayStep, () => AppThunk> = {
  clearSelectionAndResetBottomSheet,
  navigateBackToSearchScreen,
  popMapOverlayRootModeAndUpdateNavStack,
  deactivateAutoRouteAndGoBack,
  goBackToAutoRouteMode,
  closeMapSearchWidget: setMapOverlayInitialState,
  leaveList: () => () => onClose(isInitialDataManagementRootMode()),
};

/** Takes a step back through what lies over the map. */
export const performOverlayStep = (step: OverlayStep): AppThunk => STEPS[step]();
