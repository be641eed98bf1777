import { closableAlert } from '@/core/dialogs/dialog';
import { localGuid } from '@/core/ids';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { generateSyncId } from '../items/itemIds';
import { withSaved } from '../items/itemLists';
import { currentId, listBeforeChange } from '../items/pendingItems';
import { withMovedPoint } from '../routes/movedPoint';
import { PLACE_TYPES, type Place } from './place';
import { PLACES_FETCH_LIMIT } from './placeDefaults';
import { clampPlaceDepth } from './placeFields';
import { deletePlaceRollback, postPlaceSuccess, postPlacesSuccess } from './placesActions';
import { postPlaceRequest, postPlacesRequest } from './placesChanges';
import { postPlaceEffect, postPlacesEffect } from './placesRequests';

/** Saves a new or changed place, and moves the points of the user's routes that stand on it. */
export const postPlaceOnline =
  (place: Place): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { places } = state.places;
    const now = new Date().toISOString();
    const record: Place = {
      ...clampPlaceDepth(place),
      _id: currentId(place, places) || localGuid(),
      client_id: place.client_id || localGuid(),
      sync_id: place.sync_id || generateSyncId(),
      updated_at: now,
      created_at: place.created_at || now,
    };
    const saved = withSaved(places, { ...record, item_type: PLACE_TYPES.PLACE });
    if (saved.length > PLACES_FETCH_LIMIT) {
      closableAlert(t('warning'), t('places_display_warning', { placesLimit: PLACES_FETCH_LIMIT }));
    }
    dispatch(
      postPlaceRequest(
        { places: saved, routes: withMovedPoint(state.routes.routes, record), _id: record._id },
        {
          effect: postPlaceEffect(record, getUserToken(state)),
          commit: postPlaceSuccess(saved),
          rollback: deletePlaceRollback(listBeforeChange(state, 'places', places, record._id)),
        },
      ),
    );
  };
export { postPlaceOnline as postPlace };

/** Creates imported places, all in one request. They have no id until the cloud has given them one. */
export const postPlacesOnline =
  (imported: Place[]): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { places } = state.places;
    const now = new Date().toISOString();
    const created = imported.map(
      (place): Place => ({
        ...clampPlaceDepth(place),
        client_id: localGuid(),
        item_type: PLACE_TYPES.PLACE,
        sync_id: place.sync_id || generateSyncId(),
        updated_at: now,
        created_at: place.created_at || now,
      }),
    );
    const all = [...places, ...created];
    dispatch(
      postPlacesRequest(
        // An id of its own, so that it never takes the place of another request.
        { places: all, _id: localGuid() },
        {
          effect: postPlacesEffect(created, getUserToken(state)),
          commit: postPlacesSuccess(all),
          rollback: deletePlaceRollback(places),
        },
      ),
    );
  };
export { postPlacesOnline as postPlaces };
