import { onClose } from '@/content/items/dataManagement/closeList';
import { isDataManagementRootModeStack } from '@/content/items/dataManagement/listModes';
import { addPoints, clearPoints } from '@/content/routes/measureDistance/measureDistanceState';
import { TRACK_TYPES } from '@/content/tracks/track';
import { getIsSplitScreen } from '@/core/deviceState/screen';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { roundDegrees } from '@/measures/coordinates';
import { filterSpeedPoints } from '@/measures/units';
import { getCamera } from '../camera/camera';
import { resetCameraBounds, resetToNorth, setSelectionCamera } from '../camera/cameraActions';
import { setCamera, setMapVisibleItems } from '../camera/mapState';
import { getBoundsForPoint } from '../camera/windowViewport';
import {
  pressBackButton,
  resetSearchedCoordinates,
  selectCoordinates,
  setLatitudeInputState,
  setLongitudeInputState,
  setSearchIsActive,
} from '../coordinateSearch/searchByCoordinatesState';
import type { Position, SelectedItem } from '../selection/selectedItem';
import { clearSelection, selectItemRequest, selectItemSuccess } from '../selection/selectionActions';
import { getSelectedItem, haveSelection } from '../selection/selectionSelectors';
import {
  getMapOverlayActivity,
  getMapOverlayIsLayerSelectorVisible,
  getMapOverlayRootModeStack,
  type OverlayParams,
  popMapOverlayRootMode,
  resetMapOverlayScreenBuffer,
  setInitialized,
  setMapOverlayActivity,
  setMapOverlayRootMode,
  setMapOverlaySelectorVisible,
} from './overlayState';
import { ACTIVITY, type Activity, ROOT_MODE, type RootMode } from './rootModes';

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
    onClose();
    return;
  }
  if (haveSelection(state)) {
    dispatch(clearSelection());
  }
  if (stack.includes(ROOT_MODE.WIND_OVERLAY)) {
    dispatch(popMapOverlayRootMode());
  }
  const hasInspector = stack.some((mode) => INSPECTORS.includes(mode));
  dispatch(hasInspector ? setMapOverlayRootMode(ROOT_MODE.ACTIVITY) : popMapOverlayRootMode());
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
  dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
  dispatch(clearSelection());
  dispatch(setMapVisibleItems([]));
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

/** The equator and the meridian of Greenwich are places like any other. */
const isKnown = (degrees?: number): degrees is number => Number.isFinite(degrees);

/** Opens the entry of coordinates, with those that are known. */
export const setInitialCoordinatesSearchState =
  (latitude?: number, longitude?: number): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(popMapOverlayRootMode());
    dispatch(clearSelection());
    await dispatch(resetToNorth());
    navigationUtils.goBack();
    if (isKnown(latitude)) {
      dispatch(setLatitudeInputState(roundDegrees(latitude)));
    }
    if (isKnown(longitude)) {
      dispatch(setLongitudeInputState(roundDegrees(longitude)));
    }
    dispatch(setMapOverlayRootMode(ROOT_MODE.COORDINATES_SEARCH));
    dispatch(setSearchIsActive(true));
  };

export const navigateBackToSearchScreen =
  (resetCamera = false): AppThunk =>
  (dispatch) => {
    if (resetCamera) {
      dispatch(resetCameraBounds());
    }
    dispatch(popMapOverlayRootMode());
    navigationUtils.navigate('SearchMainScreen');
    dispatch(resetSearchedCoordinates());
    dispatch(pressBackButton());
  };

export const selectSearchedCoordinates =
  (title: string, coordinates: Position, zoom?: number): AppThunk =>
  (dispatch) => {
    dispatch(selectCoordinates());
    dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
    dispatch(selectNewItemAndResetBottomSheet(title, coordinates, zoom, false));
    dispatch(resetSearchedCoordinates());
  };

export const popMapOverlayRootModeAndUpdateNavStack = (): AppThunk => (dispatch) => {
  dispatch(resetMapOverlayScreenBuffer());
  dispatch(popMapOverlayRootMode());
};

/** From a selected place the line begins there; otherwise at the first point that is added. */
export const openMeasureDistanceMode =
  (mode: RootMode, params?: OverlayParams, replace?: boolean): AppThunk =>
  (dispatch, getState) => {
    const { center, zoom = 0, bounds } = getCamera(getState());
    const geometry = getSelectedItem(getState())?.geometry;
    if (haveSelection(getState()) && geometry?.type === 'Point' && center) {
      dispatch(addPoints([geometry.coordinates, center]));
    } else if (!bounds && center) {
      dispatch(setCamera({ center, zoom, bounds: getBoundsForPoint(center, zoom), userInitiated: false }));
    }
    dispatch(setMapOverlayRootMode(mode, params, replace));
  };

export const closeMeasureDistanceMode = (): AppThunk => (dispatch) => {
  dispatch(clearPoints());
  dispatch(popMapOverlayRootMode());
};
