import { clearSelectionAndResetBottomSheet, setMapOverlayPlaceEdit } from '@/chart/modes/overlayActions';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import type { Place } from './place';
import { postPlace } from './savePlace';

// The ways into the editor of places, and out of it.

/** Opens the editor on what is selected. */
export const editPlace = () => setMapOverlayPlaceEdit();
export const savePlaceFromCurrentLocation = editPlace;
export const createPlaceFromCurrentLocation = editPlace;

export const postPlaceAndGoBack =
  (place: Place): AppThunk =>
  (dispatch) => {
    dispatch(postPlace(place));
    dispatch(clearSelectionAndResetBottomSheet());
    navigationUtils.navigate('MapWrapperScreen');
  };

export const discardPlaceCreationAndGoBack = (): AppThunk => () => navigationUtils.goBack();
