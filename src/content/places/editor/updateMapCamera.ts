import { getCamera } from '@/chart/camera/camera';
import { getIsLocationTracking, getMiddleOfMap } from '@/chart/camera/mapSelectors';
import { geolocateStop, setCamera } from '@/chart/camera/mapState';
import { getBoundsForPoint } from '@/chart/camera/viewport';
import type { AppThunk } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { getEditPlaceLocation } from '../editPlaceState';
import { EDIT_PLACE_ZOOM_LEVEL } from '../placeDefaults';

/** The map leaves out a camera that it shows already, though its visible part may have changed. */
const slightlyLess = (zoom: number) => zoom - Math.random() * 0.01;

/** Puts a position into the middle of what is free of the chart; without one, what is in the middle now. */
export const updateMapCamera =
  (position?: Position, closeness?: number): AppThunk =>
  (dispatch, getState) => {
    const camera = getCamera(getState());
    const center = position ?? getMiddleOfMap(getState());
    const zoom = closeness ?? camera.zoom ?? 0;
    const bounds = getBoundsForPoint(center, slightlyLess(zoom));
    // A map that follows the boat would stay there, and the place would get the boat's position.
    if (getIsLocationTracking(getState())) {
      dispatch(geolocateStop());
    }
    dispatch(setCamera({ ...camera, center, zoom, userInitiated: false, bounds }));
  };

/** Goes to the place that is being edited, or stays where it is while that has no position. */
export const showEditedPlace = (): AppThunk => (dispatch, getState) => {
  dispatch(updateMapCamera(getEditPlaceLocation(getState()), EDIT_PLACE_ZOOM_LEVEL));
};
