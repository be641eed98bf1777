import { getMapOverlayParams } from '@/chart/modes/overlayState';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import type { AppThunk } from '@/core/store/types';
import { getEditPlace, isSamePosition, setEditPlace } from '../editPlaceState';
import { EDIT_PLACE_ZOOM_LEVEL } from '../placeDefaults';
import { getDepthAt } from './depthOfPlace';
import { getEditDefaults } from './editDefaults';
import { requestLocationTitle } from './placeName';
import { updateMapCamera } from './updateMapCamera';

/** Names a new place after what lies nearby, unless the user was quicker or has gone on to another place. */
const suggestTitle = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { item, title: earlier, coordinates } = getEditPlace(getState());
  if (!coordinates) {
    return;
  }
  const title = await requestLocationTitle(coordinates);
  const now = getEditPlace(getState());
  if (now.item === item && now.title === earlier && !now.isTitleTouched) {
    dispatch(setEditPlace({ title }));
  }
};

/** Asks the chart for the depth at the place, as long as the place stays where it is. */
export const findDepth = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { item, coordinates } = getEditPlace(getState());
  if (!coordinates) {
    return;
  }
  const depth = await getDepthAt(coordinates);
  const now = getEditPlace(getState());
  if (now.item === item && isSamePosition(now.coordinates, coordinates)) {
    dispatch(setEditPlace({ depth }));
  }
};

/** The form shows: for the first time, or again after the user has chosen another position. */
export const startEditing = (): AppThunk => (dispatch, getState) => {
  const isReturn = getMapOverlayParams(getState()).isBackNavigation === true;
  if (!isReturn) {
    const opened = getEditDefaults(getState());
    dispatch(setEditPlace({ ...opened, opened }));
  }
  const { coordinates, item, depth } = getEditPlace(getState());
  dispatch(updateMapCamera(coordinates, EDIT_PLACE_ZOOM_LEVEL));

  const isNew = !isReturn && !item?._id && getIsInternetReachable(getState());
  if (isNew) {
    dispatch(suggestTitle());
  }
  // 0 is what a place has that was saved without internet.
  if (isNew || !depth) {
    dispatch(findDepth());
  }
};
