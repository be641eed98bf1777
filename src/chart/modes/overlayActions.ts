import { getIsSplitScreen } from '@/core/deviceState/screen';
import { TRACK_TYPES } from '@/core/items/itemTypes';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { filterSpeedPoints } from '@/measures/units';
import { setSelectionCamera } from '../camera/cameraActions';
import { setMapVisibleItems } from '../camera/mapState';
import type { SelectedItem } from '../selection/selectedItem';
import { clearSelection, selectItemRequest, selectItemSuccess } from '../selection/selectionActions';
import { getSelectedItem, haveSelection } from '../selection/selectionSelectors';
import { isDataManagementRootModeStack, onClose } from './listModes';
import {
  getMapOverlayActivity,
  getMapOverlayIsLayerSelectorVisible,
  getMapOverlayRootMode,
  getMapOverlayRootModeStack,
  type OverlayParams,
  popMapOverlayRootMode,
  resetMapOverlayScreenBuffer,
  setInitialized,
  setMapOverlayActivity,
  setMapOverlayRootMode,
  setMapOverlaySelectorVisible,
} from './overlayState';
import { ACTIVITY, type Activity, isAutoManualEditRouteMode, ROOT_MODE, type RootMode } from './rootModes';

// Changes of the overlay together with the selection, the camera and the searches. Many end by setting the
// activity that is set already: hints and analytics wait for that action.

export const setMapOverlayActivityWithBottomSheetPositionBottom =
  (activity: Activity): AppThunk =>
  (dispatch, getState) => {
    if (!getIsSplitScreen(getState())) {
      dispatch(setMapOverlayActivity(activity));
    }
  };

/** With `reset`, everything above the activity closes. */
export const setMapOverlayActivityWithBottomSheetPositionMiddle =
  (activity: Activity, reset = false): AppThunk =>
  (dispatch, getState) => {
    const isSplitScreen = getIsSplitScreen(getState());
    if (reset) {
      dispatch(clearSelection());
      dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
    }
    if (!isSplitScreen || reset) {
      dispatch(setMapOverlayActivity(activity));
    }
  };

export const setMapOverlayClosedState = (): AppThunk => (dispatch, getState) => {
  dispatch(setMapOverlayActivityWithBottomSheetPositionBottom(getMapOverlayActivity(getState())));
};

const INSPECTORS: RootMode[] = [ROOT_MODE.PLACES_EDIT, ROOT_MODE.FULL_INSPECTOR, ROOT_MODE.MINI_INSPECTOR];

/** Closes what the selection opened. */
export const clearSelectionAndResetBottomSheet = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const stack = getMapOverlayRootModeStack(state);
  if (isDataManagementRootModeStack()) {
    if (getMapOverlayRootMode(state) === ROOT_MODE.PLACES_EDIT) {
      // The card from which somebody came to the editor is the next step back.
      dispatch(popMapOverlayRootMode());
    } else {
      onClose();
    }
    return;
  }
  if (haveSelection(state)) {
    dispatch(clearSelection());
  }
  if (stack.includes(ROOT_MODE.WIND_OVERLAY)) {
    dispatch(popMapOverlayRootMode());
  }
  const hasInspector = stack.some((mode) => INSPECTORS.includes(mode));
  if (hasInspector) {
    dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
  } else if (!isAutoManualEditRouteMode(getMapOverlayRootMode(getState()))) {
    // A route that somebody has begun to draw meanwhile was opened by no selection.
    dispatch(popMapOverlayRootMode());
  }
  dispatch(setMapOverlayActivityWithBottomSheetPositionBottom(getMapOverlayActivity(state)));
};

/** A shared track comes with every point that was measured. */
const thinned = (item: SelectedItem, speedPointLimit?: number): SelectedItem => {
  const points = 'speed_distribution' in item ? item.speed_distribution : undefined;
  return item.item_type === TRACK_TYPES.SHARED_TRACK && Array.isArray(points)
    ? filterSpeedPoints({ ...item, speed_distribution: points }, speedPointLimit)
    : item;
};

/** Shows an item that is known already, without asking what lies around it. */
export const selectItemAndResetBottomSheet =
  (item: SelectedItem, _isFromList?: unknown, speedPointLimit?: number, redirect = true): AppThunk =>
  (dispatch) => {
    dispatch(selectItemSuccess(thinned(item, speedPointLimit), [], [], 0, !redirect));
  };

/** Selects what lies at a point, as a long press there would. */
export const selectNewItemAndResetBottomSheet =
  (_title: string, coordinates: Position, _zoom?: number, toMiddle = true): AppThunk =>
  (dispatch, getState) => {
    dispatch(selectItemRequest(coordinates, true, []));
    const activity = getMapOverlayActivity(getState());
    dispatch(
      toMiddle
        ? setMapOverlayActivityWithBottomSheetPositionMiddle(activity)
        : setMapOverlayActivityWithBottomSheetPositionBottom(activity),
    );
    dispatch(setSelectionCamera());
  };

export const clearShortPressSelection = (): AppThunk => (dispatch) => {
  if (isDataManagementRootModeStack()) {
    onClose(true);
    return;
  }
  dispatch(clearSelection());
  dispatch(setMapVisibleItems([]));
  // Last: a notice may wait for this to show something.
  dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
};

export const toggleBottomSheetState = (): AppThunk => (dispatch, getState) => {
  const wasSelected = haveSelection(getState());
  dispatch(setMapOverlayActivityWithBottomSheetPositionMiddle(getMapOverlayActivity(getState())));
  if (wasSelected) {
    dispatch(setSelectionCamera());
  }
};

export const setMapOverlayInitialState = (): AppThunk => (dispatch, getState) => {
  if (!getSelectedItem(getState())) {
    dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
  }
  dispatch(setMapOverlayActivityWithBottomSheetPositionMiddle(ACTIVITY.HOME));
  dispatch(setInitialized());
};

export const setMapOverlayCategorySearchState = () => setMapOverlayRootMode(ROOT_MODE.CATEGORY_SEARCH);
export const setMapOverlayPlaceEdit = (params?: OverlayParams, replace?: boolean) =>
  setMapOverlayRootMode(ROOT_MODE.PLACES_EDIT, params, replace);
export const setMapOverlaySetHomeHarbor = () => setMapOverlayRootMode(ROOT_MODE.SET_HOME_HARBOR);

export const toggleMapOverlayLayerSelectorVisible =
  (extra?: Record<string, unknown>): AppThunk =>
  (dispatch, getState) => {
    dispatch(setMapOverlaySelectorVisible(!getMapOverlayIsLayerSelectorVisible(getState()), extra));
  };

export const popMapOverlayRootModeAndUpdateNavStack = (): AppThunk => (dispatch) => {
  dispatch(resetMapOverlayScreenBuffer());
  dispatch(popMapOverlayRootMode());
};

/** Milliseconds until the map screen stands. */
const OPENING = 100;

/** Shows an item of a list on the map. */
export const selectItemAndGoBack =
  (item: SelectedItem): AppThunk =>
  (dispatch) => {
    navigationUtils.navigate('MapWrapperScreen');
    setTimeout(() => dispatch(selectItemAndResetBottomSheet(item)), OPENING);
  };
