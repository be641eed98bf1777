import { setMapOverlayPlaceEdit } from '@/chart/modes/overlayActions';
import {
  getMapOverlayParams,
  getMapOverlayRootModeStack,
  popMapOverlayRootMode,
  setMapOverlayRootMode,
} from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { AppThunk } from '@/core/store/types';
import type { PublicPlaceFeature } from '../../publicPlaces/publicPlaceFeature';
import * as actions from './homeHarborState';

export const resetToStart = actions.homeHarborClearState;

export const switchToTypeOfHarbor = (): AppThunk => (dispatch) => {
  dispatch(actions.createNewHarbor());
  dispatch(actions.setActiveStep(1));
};
export const setCategoryAndGoToNameOfHarbor =
  (category: string): AppThunk =>
  (dispatch) => {
    dispatch(actions.setHomeHarborCategory(category));
    dispatch(actions.setActiveStep(2));
  };
export const setHomeHarborNameAndGoToConfirm =
  (name: string): AppThunk =>
  (dispatch) => {
    dispatch(actions.setHomeHarborName(name));
    dispatch(actions.setActiveStep(3));
  };
export const setHarborAndGoToConfirm =
  (harbor: PublicPlaceFeature): AppThunk =>
  (dispatch) => {
    dispatch(actions.setHarborFromNearby(harbor));
    dispatch(actions.setActiveStep(2));
  };

/** Back to a route whose end is being chosen, if the harbor is wanted for that. */
export const returnToRouting = (): AppThunk<boolean> => (dispatch, getState) => {
  const isRouting = getMapOverlayRootModeStack(getState()).includes(ROOT_MODE.ROUTE_CHOOSE_SELECTION);
  if (isRouting) {
    const { routePointVariant, selectedRoutePoint } = getMapOverlayParams(getState());
    const choice = { routePointVariant, selectedRoutePoint };
    dispatch(setMapOverlayRootMode(ROOT_MODE.ROUTE_CHOOSE_SELECTION, choice, true));
  }
  return isRouting;
};

export const clearHomeHarborStateAndGoBack = (): AppThunk => (dispatch, getState) => {
  dispatch(actions.homeHarborClearState());
  if (dispatch(returnToRouting())) {
    return;
  }
  const isFromEditor = getMapOverlayRootModeStack(getState()).at(-2) === ROOT_MODE.PLACES_EDIT;
  // The editor shows again what the user has typed.
  dispatch(isFromEditor ? setMapOverlayPlaceEdit({ isBackNavigation: true }) : popMapOverlayRootMode());
};
