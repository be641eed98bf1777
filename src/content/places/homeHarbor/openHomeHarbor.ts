import { setCamera } from '@/chart/camera/mapState';
import { setMapOverlaySetHomeHarbor } from '@/chart/modes/overlayActions';
import { getSelectedPoint } from '@/chart/selection/selectionSelectors';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { deactivateAutoRouteMode, getIsAutoRouteModeEnabled } from '../../routes/autoRoute/autoRouteActions';
import { EDIT_PLACE_ZOOM_LEVEL } from '../placeDefaults';
import { processAnyPublicPlacesNearby } from './harborSearch';
import { analyticEventHomeHarborEditViewed } from './homeHarborState';

// The ways to where the home harbor is chosen.

export const goToMapAndSelectSetHomeHarbor = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  await dispatch(processAnyPublicPlacesNearby());
  dispatch(setMapOverlaySetHomeHarbor());
  navigationUtils.navigate('MapWrapperScreen');
  dispatch(analyticEventHomeHarborEditViewed());
  if (getIsAutoRouteModeEnabled(getState())) {
    dispatch(deactivateAutoRouteMode());
  }
};

export const goBackAndSelectSetHomeHarbor = (): AppThunk<Promise<void>> => async (dispatch) => {
  await dispatch(processAnyPublicPlacesNearby());
  dispatch(setMapOverlaySetHomeHarbor());
  navigationUtils.goBack();
  dispatch(analyticEventHomeHarborEditViewed());
};

/** Begins at what is selected. */
export const goToCurrentSelectionAndSetHomeHarbor =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    const center = getSelectedPoint(getState());
    if (center) {
      dispatch(setCamera({ center, zoom: EDIT_PLACE_ZOOM_LEVEL, bounds: null, userInitiated: false }));
    }
    await dispatch(goBackAndSelectSetHomeHarbor());
  };
