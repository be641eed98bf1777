/*
 * Deletes a place, first making sure that no route of the user needs it. The lists for before and
 * after are worked out up front, so that the request can carry its own success and rollback. A
 * place with an id from the server is deleted there, while one without goes through the handling
 * of unsent items.
 */
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { placePartOfRouteDeleteDialog } from '@/ui/dialogs/notices';
import { isServerId } from '../items/itemIds';
import { isSameItem, movedToBin } from '../items/itemLists';
import { currentId, deleteUnsent } from '../items/pendingItems';
import { getPlaceIdsUsedByRoutes } from '../routes/routesSelectors';
import { checkAndDeletePlacesFromTracks } from '../tracks/detachPlaces';
import type { Place } from './place';
import { deletePlaceRollback, deletePlaceSuccess } from './placesActions';
import { deletePlaceRequest } from './placesChanges';
import { deletePlaceEffect, upsertPlacesEffect } from './placesRequests';

/** Moves a place to the bin, or deletes it for good. A place on one of the user's routes stays. */
export const deletePlaceOnline =
  (given: Place, deletePermanently = false): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    // The given place may carry an outdated id, so the present one is looked up and used from here
    // on.
    const _id = currentId(given, state.places.places);
    const place: Place = { ...given, _id };
    if (_id && getPlaceIdsUsedByRoutes(state).includes(_id)) {
      placePartOfRouteDeleteDialog();
      return;
    }
    if (_id) {
      checkAndDeletePlacesFromTracks([_id]);
    }

    const { places } = getState().places;
    const time = new Date().toISOString();
    const binned = movedToBin(places, place, time);
    const left = deletePermanently ? places.filter((known) => !isSameItem(place, known)) : binned;
    // The list in `after` serves the request and its success alike; a rollback brings back the
    // whole list from before.
    const request = (after: Place[], effect: ReturnType<typeof deletePlaceEffect>) =>
      deletePlaceRequest(
        { places: after, _id },
        { effect, commit: deletePlaceSuccess(after), rollback: deletePlaceRollback(places) },
      );
    if (isServerId(_id)) {
      dispatch(request(left, deletePlaceEffect(place, deletePermanently)));
      return;
    }
    // The local id is left out of what is sent, and the record is already marked as deleted.
    const { _id: _local, ...record } = { ...place, deleted: true, deleted_at: time, updated_at: time };
    dispatch(
      deleteUnsent({
        item: place,
        inList: deletePlaceSuccess(left),
        inCloud: request(binned, upsertPlacesEffect([record], getUserToken(state))),
      }),
    );
  };
export { deletePlaceOnline as deletePlace };
