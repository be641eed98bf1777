import {
  clearSelectionAndResetBottomSheet,
  selectItemAndResetBottomSheet,
  setMapOverlayPlaceEdit,
} from '@/chart/modes/overlayActions';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { INSPECTOR_MODES } from '@/chart/modes/rootModes';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { awaitSavedItem } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { closableAlert } from '@/core/dialogs/dialog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { placePartOfRouteDeleteDialog } from '@/ui/dialogs/notices';
import { currentId } from '../items/itemLists';
import { completed, createItems, type ItemKind, removeItem, saveItem } from '../items/itemOperations';
import { withMovedPoint } from '../routes/movedPoint';
import { getPlaceIdsUsedByRoutes } from '../routes/routesState';
import { checkAndDeletePlacesFromTracks } from '../tracks/trackOperations';
import { PLACE_TYPES, type Place } from './place';
import { PLACES_FETCH_LIMIT } from './placeDefaults';
import { clampPlaceDepth } from './placeFields';
import {
  deletePhotoEffect,
  deletePlaceEffect,
  deletePlaceRequest,
  deletePlacesRequest,
  postPlaceEffect,
  postPlaceRequest,
  postPlacesEffect,
  postPlacesRequest,
  putPlacesRequest,
  upsertPlacesEffect,
} from './placesCloud';
import {
  deletePlacePhotoRequest,
  deletePlacePhotoRollback,
  deletePlacePhotoSuccess,
  deletePlaceRollback,
  deletePlaceSuccess,
  deletePlacesSuccess,
  getPlacesArray,
  postPlaceSuccess,
  postPlacesSuccess,
  putPlacesSuccess,
} from './placesState';

// What a user does with places, whoever asks for it: the editor, the inspector, a list, an import.

export const PLACES: ItemKind<Place> = {
  name: 'places',
  itemType: PLACE_TYPES.PLACE,
  itemsOf: getPlacesArray,
  save: { request: postPlaceRequest, done: postPlaceSuccess, refused: deletePlaceRollback },
  createAll: { request: postPlacesRequest, done: postPlacesSuccess, refused: deletePlaceRollback },
  remove: { request: deletePlaceRequest, done: deletePlaceSuccess, refused: deletePlaceRollback },
  upsert: upsertPlacesEffect,
  bulk: {
    put: putPlacesRequest,
    remove: deletePlacesRequest,
    done: putPlacesSuccess,
    removed: deletePlacesSuccess,
  },
};

/** Saves a new or changed place, and moves the points of the user's routes that stand on it. */
export const postPlaceOnline =
  (place: Place): AppThunk<Place> =>
  (dispatch, getState) => {
    const state = getState();
    const places = getPlacesArray(state);
    const record = completed(clampPlaceDepth(place), places);
    if (places.length >= PLACES_FETCH_LIMIT && !places.some(({ _id }) => _id === record._id)) {
      closableAlert(t('warning'), t('places_display_warning', { placesLimit: PLACES_FETCH_LIMIT }));
    }
    dispatch(
      saveItem(PLACES, record, {
        effect: postPlaceEffect(record, getUserToken(state)),
        alongside: { routes: withMovedPoint(state.routes.routes, record) },
      }),
    );
    return record;
  };
export { postPlaceOnline as postPlace };

/** Creates imported places, all in one request. */
export const postPlacesOnline =
  (imported: Place[]): AppThunk =>
  (dispatch, getState) =>
    dispatch(
      createItems(PLACES, imported.map(clampPlaceDepth), (created) =>
        postPlacesEffect(created, getUserToken(getState())),
      ),
    );
export { postPlacesOnline as postPlaces };

/** Moves a place to the bin, or deletes it for good. A place on one of the user's routes stays. */
export const deletePlaceOnline =
  (place: Place, deletePermanently = false): AppThunk =>
  (dispatch, getState) => {
    const _id = currentId(place, getPlacesArray(getState()));
    if (_id && getPlaceIdsUsedByRoutes(getState()).includes(_id)) {
      placePartOfRouteDeleteDialog();
      return;
    }
    if (_id) {
      checkAndDeletePlacesFromTracks([_id]);
    }
    dispatch(
      removeItem(PLACES, place, (known) => deletePlaceEffect(known, deletePermanently), {
        isForGood: deletePermanently,
      }),
    );
  };
export { deletePlaceOnline as deletePlace };

/** Takes a photo away from the selected place. */
export const deletePlacePhoto =
  (photoId: string): AppThunk =>
  (dispatch, getState) => {
    const { _id: placeId, images: photos } = getSelectedItem(getState()) ?? {};
    if (placeId && photos) {
      dispatch(
        deletePlacePhotoRequest(
          placeId,
          photos.filter(({ id }) => id !== photoId),
          deletePhotoEffect(placeId, photoId),
          deletePlacePhotoSuccess(placeId, photoId),
          deletePlacePhotoRollback(placeId, photos),
        ),
      );
    }
  };

export const deletePlacePhotoAndGoBack =
  (photoId: string): AppThunk =>
  (dispatch) => {
    dispatch(deletePlacePhoto(photoId));
    navigationUtils.goBack();
  };

/** Opens the editor on what is selected. */
export const editPlace = () => setMapOverlayPlaceEdit();
export const savePlaceFromCurrentLocation = editPlace;
export const createPlaceFromCurrentLocation = editPlace;

export const postPlaceAndGoBack =
  (place: Place): AppThunk =>
  (dispatch, getState) => {
    const saved = toSelectedItem({ ...dispatch(postPlaceOnline(place)), item_type: PLACE_TYPES.PLACE });
    dispatch(clearSelectionAndResetBottomSheet());
    navigationUtils.navigate('MapWrapperScreen');
    if (INSPECTOR_MODES.includes(getMapOverlayRootMode(getState()))) {
      // Who came from the list is back at the place's own sheet. It can't wait for the cloud to answer.
      dispatch(selectItemAndResetBottomSheet(saved, true, 0, false));
    } else {
      dispatch(awaitSavedItem(saved));
    }
  };

export const discardPlaceCreationAndGoBack = (): AppThunk => () => navigationUtils.goBack();
