import { createAction } from '@reduxjs/toolkit';
import type { OfflineDescription } from '@/core/outbox/queuedChange';
import type { Route } from '../routes/route';
import type { Photo, Place } from './place';
import {
  deletePlacesRollback,
  deletePlacesSuccess,
  PLACES_ACTION_TYPES,
  putPlacesRollback,
  putPlacesSuccess,
  restorePlacesSuccess,
} from './placesActions';
import { deletePlacesEffect, putPlacesEffect } from './placesRequests';

// Changes that show at once and reach the cloud through the outbox.

const types = PLACES_ACTION_TYPES;

type ListChange = {
  places: Place[];
  /** Routes that move along. */
  routes?: Route[];
  /** Of the one item that changes: a later change to it takes this one's place. */
  _id?: string;
};
const queued = (payload: ListChange, offline: OfflineDescription) => ({ payload, meta: { offline } });

export const postPlaceRequest = createAction(types.POST_PLACE_REQUEST, queued);
export const postPlacesRequest = createAction(types.POST_PLACES_REQUEST, queued);
export const deletePlaceRequest = createAction(types.DELETE_PLACE_REQUEST, queued);

export const deletePlacesRequest = createAction(
  types.DELETE_PLACES_REQUEST,
  (ids: string[], places: Place[], previousPlaces: Place[], token: string, deletePermanently?: boolean) =>
    queued(
      { places },
      {
        effect: deletePlacesEffect(ids, token, deletePermanently),
        commit: deletePlacesSuccess(places),
        rollback: deletePlacesRollback(previousPlaces),
      },
    ),
);

const putting =
  (commit: typeof putPlacesSuccess | typeof restorePlacesSuccess) =>
  (changedPlaces: Place[], places: Place[], previousPlaces: Place[], token: string) =>
    queued(
      { places },
      {
        effect: putPlacesEffect(changedPlaces, token),
        commit: commit(places),
        rollback: putPlacesRollback(previousPlaces),
      },
    );
export const putPlacesRequest = createAction(types.PUT_PLACES_REQUEST, putting(putPlacesSuccess));
export const restorePlacesRequest = createAction(types.RESTORE_PLACES_REQUEST, putting(restorePlacesSuccess));

/** `photos` are those that are left. */
export const deletePlacePhotoRequest = createAction(
  types.DELETE_PLACE_PHOTO_REQUEST,
  (
    placeId: string,
    photos: Photo[],
    effect: OfflineDescription['effect'],
    commit: OfflineDescription['commit'],
    rollback: OfflineDescription['rollback'],
  ) => ({ payload: { placeId, photos }, meta: { offline: { effect, commit, rollback } } }),
);
