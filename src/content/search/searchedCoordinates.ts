import { resetCameraBounds, resetToNorth } from '@/chart/camera/cameraActions';
import {
  getSearchedCoordinates,
  pressBackButton,
  selectCoordinates,
  setLatitudeInputState,
  setLongitudeInputState,
  setSearchIsActive,
} from '@/chart/coordinateSearch/searchByCoordinatesState';
import { computeSearchByCoordinatesZoom } from '@/chart/coordinateSearch/searchedPosition';
import { selectNewItemAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { popMapOverlayRootMode, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { clearSelection } from '@/chart/selection/selectionActions';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { roundDegrees } from '@/measures/coordinates';
import type { Position } from '@/measures/geodesy';
import { PINNED_LOCATION_KEY } from '../places/placeDefaults';

// The way from the search to the entry of coordinates, and from there back or on to the position.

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
    dispatch(pressBackButton());
  };

export const selectSearchedCoordinates =
  (title: string, coordinates: Position, zoom?: number): AppThunk =>
  (dispatch) => {
    dispatch(selectCoordinates());
    dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
    dispatch(selectNewItemAndResetBottomSheet(title, coordinates, zoom, false));
  };

/** Selects the typed position, once it is whole. */
export const submitSearchedCoordinates = (): AppThunk => (dispatch, getState) => {
  const { longitude, latitude, inputAccuracyLongitude, inputAccuracyLatitude } = getSearchedCoordinates(
    getState(),
  );
  if (longitude !== undefined && latitude !== undefined) {
    const zoom = computeSearchByCoordinatesZoom(inputAccuracyLongitude, inputAccuracyLatitude);
    dispatch(selectSearchedCoordinates(t(PINNED_LOCATION_KEY), [longitude, latitude], zoom));
  }
};
