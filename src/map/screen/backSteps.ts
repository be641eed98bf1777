import type { Action } from '@reduxjs/toolkit';
import { onBack } from '@/chart/coordinateSearch/routePoint';
import { isInitialDataManagementRootMode, onClose } from '@/chart/modes/listModes';
import {
  clearSelectionAndResetBottomSheet,
  popMapOverlayRootModeAndUpdateNavStack,
  setMapOverlayInitialState,
} from '@/chart/modes/overlayActions';
import { popMapOverlayRootMode, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import {
  deactivateAutoRouteAndGoBack,
  goBackToAutoRouteMode,
} from '@/content/routes/autoRoute/autoRouteOperations';
import { closeRoutingWithConfirmationCheck, navigateBack } from '@/content/routes/editor/editRouteActions';
import { leaveAutoRouteWeather } from '@/content/routes/weather/RouteWeatherOverflows';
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
  | 'leaveAutoRouteWeather'
  | 'popMapOverlayRootMode'
  | 'closeRouting'
  | 'goBackToRouteForm'
  | 'leaveTypedCoordinates'
  | 'goBackInRouting'
  | 'leaveList';

const stepBy =
  (action: () => Action): (() => AppThunk) =>
  () =>
  (dispatch) => {
    dispatch(action());
  };

const STEPS: Record<OverlayStep, () => AppThunk> = {
  clearSelectionAndResetBottomSheet,
  navigateBackToSearchScreen,
  popMapOverlayRootModeAndUpdateNavStack,
  goBackToAutoRouteMode,
  leaveAutoRouteWeather,
  deactivateAutoRouteAndGoBack: stepBy(deactivateAutoRouteAndGoBack),
  popMapOverlayRootMode: stepBy(popMapOverlayRootMode),
  closeRouting: stepBy(closeRoutingWithConfirmationCheck),
  goBackToRouteForm: stepBy(() => setMapOverlayRootMode(ROOT_MODE.ROUTE_SET_TO_FROM, undefined, true)),
  leaveTypedCoordinates: stepBy(onBack),
  goBackInRouting: stepBy(navigateBack),
  closeMapSearchWidget: setMapOverlayInitialState,
  leaveList: () => () => onClose(isInitialDataManagementRootMode()),
};

/** Takes a step back through what lies over the map. */
export const performOverlayStep = (step: OverlayStep): AppThunk => STEPS[step]();
