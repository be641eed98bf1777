import { getMiddleOfMap } from '@/chart/camera/mapSelectors';
import {
  getSearchedCoordinates,
  setLatitudeInputState,
  setLongitudeInputState,
} from '@/chart/coordinateSearch/searchByCoordinatesState';
import { openList } from '@/chart/modes/listModes';
import { setMapOverlayPlaceEdit } from '@/chart/modes/overlayActions';
import {
  getMapOverlayParams,
  popMapOverlayRootMode,
  resetMapOverlayScreenBuffer,
  setMapOverlayRootMode,
} from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { getEditPlaceLocation, setEditPlace } from '../editPlaceState';
import { DEFAULT_PLACE_CATEGORY, DEFAULT_PLACE_COLOR_ID, PINNED_LOCATION_KEY } from '../placeDefaults';
import { waypointCreationPlaceLocationEdited } from './editEvents';
import { updateMapCamera } from './updateMapCamera';

// A place gets its position from the middle of the chart or from typed coordinates. From the list of places, each
// step takes the place of the one before; from the editor, they lie on top of it.

/** Until the keyboard has come up and the free part of the chart is what it will be. */
const KEYBOARD_OPENING_DELAY = 2000;

export const navigateToPlaceEditLocation = (isRefListScreen?: boolean) =>
  setMapOverlayRootMode(ROOT_MODE.PLACES_EDIT_LOCATION, { isRefListScreen });

export const navigateToPlaceEditLocationAndResetSBC =
  (isRefListScreen?: boolean): AppThunk =>
  (dispatch) => {
    const params = { isBackNavigation: true, isRefListScreen };
    dispatch(setMapOverlayRootMode(ROOT_MODE.PLACES_EDIT_LOCATION, params, isRefListScreen));
  };

/** The editor asks for the depth there: nobody waits for a slow link before going on. */
const moveTo =
  (coordinates: Position, isRefListScreen?: boolean): AppThunk =>
  (dispatch) => {
    if (isRefListScreen) {
      dispatch(resetMapOverlayScreenBuffer());
    }
    dispatch(setEditPlace({ coordinates }));
    dispatch(waypointCreationPlaceLocationEdited());
  };
const backToEditor = (isRefListScreen?: boolean) =>
  setMapOverlayPlaceEdit({ isBackNavigation: !isRefListScreen }, isRefListScreen);

export const updateEditPlaceCoordinatesByCameraPos =
  (isRefListScreen?: boolean): AppThunk =>
  (dispatch, getState) => {
    dispatch(moveTo(getMiddleOfMap(getState()), isRefListScreen));
    dispatch(backToEditor(isRefListScreen));
  };

export const updateEditPlaceCoordinatesBySBC =
  (isRefListScreen?: boolean): AppThunk =>
  (dispatch, getState) => {
    const { longitude, latitude } = getSearchedCoordinates(getState());
    if (longitude === undefined || latitude === undefined) {
      return;
    }
    dispatch(moveTo([longitude, latitude], isRefListScreen));
    dispatch(backToEditor(isRefListScreen));
    dispatch(updateMapCamera([longitude, latitude]));
  };

export const setLocationBySBC =
  (isRefListScreen?: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const coordinates = getEditPlaceLocation(getState());
    const [longitude, latitude] = coordinates ?? [];
    if (latitude) {
      dispatch(setLatitudeInputState(latitude));
    }
    if (longitude) {
      dispatch(setLongitudeInputState(longitude));
    }
    dispatch(setMapOverlayRootMode(ROOT_MODE.PLACES_EDIT_LOCATION_SBC, { isRefListScreen }, isRefListScreen));
    const visit = getMapOverlayParams(getState());
    await new Promise((resolve) => setTimeout(resolve, KEYBOARD_OPENING_DELAY));
    // Another mode takes the camera's position for the place's.
    if (getMapOverlayParams(getState()) === visit) {
      dispatch(updateMapCamera(coordinates));
    }
  };

export const leaveEditPlaceMode = popMapOverlayRootMode;
export const navigateBackToListScreen = (): AppThunk => () => openList(ROOT_MODE.PLACES_DATA_MANAGEMENT);

/** Starts a new place in the middle of the chart. */
export const createWaypointFromCurrentCameraPosition = (): AppThunk => (dispatch, getState) => {
  const coordinates = getMiddleOfMap(getState());
  dispatch(resetMapOverlayScreenBuffer());
  navigationUtils.navigate('MapWrapperScreen');
  dispatch(
    setEditPlace({
      coordinates,
      categoryId: DEFAULT_PLACE_CATEGORY,
      colorId: DEFAULT_PLACE_COLOR_ID,
      title: t(PINNED_LOCATION_KEY),
      isHomeHarbor: false,
    }),
  );
  dispatch(navigateToPlaceEditLocation(true));
};
