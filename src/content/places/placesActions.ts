import { createAction } from '@reduxjs/toolkit';
import type { Photo, Place } from './place';

export const PLACES_ACTION_TYPES = {
  GET_PLACES_REQUEST: 'PLACES/GET_PLACES_REQUEST',
  GET_PLACES_SUCCESS: 'PLACES/GET_PLACES_SUCCESS',
  GET_PLACES_FAILURE: 'PLACES/GET_PLACES_FAILURE',
  POST_PLACE_REQUEST: 'PLACES/POST_PLACE_REQUEST',
  POST_PLACE_SUCCESS: 'PLACES/POST_PLACE_SUCCESS',
  POST_PLACE_FAILURE: 'PLACES/POST_PLACE_FAILURE',
  SELECT_PLACE_SUCCESS: 'PLACES/SELECT_PLACE_SUCCESS',
  DELETE_PLACE_REQUEST: 'PLACES/DELETE_PLACE_REQUEST',
  DELETE_PLACE_SUCCESS: 'PLACES/DELETE_PLACE_SUCCESS',
  DELETE_PLACE_ROLLBACK: 'PLACES/DELETE_ROLLBACK',
  POST_PLACE_SUCCESS_OPEN: 'PLACES/POST_PLACE_SUCCESS_OPEN',
  POST_PLACE_PHOTO_REQUEST: 'PLACES/POST_PLACE_PHOTO_REQUEST',
  POST_PLACE_PHOTO_SUCCESS: 'PLACES/POST_PLACE_PHOTO_SUCCESS',
  POST_PLACE_PHOTO_FAILURE: 'PLACES/POST_PLACE_PHOTO_FAILURE',
  DELETE_PLACE_PHOTO_REQUEST: 'PLACES/DELETE_PLACE_PHOTO_REQUEST',
  DELETE_PLACE_PHOTO_SUCCESS: 'PLACES/DELETE_PLACE_PHOTO_SUCCESS',
  DELETE_PLACE_PHOTO_FAILURE: 'PLACES/DELETE_PLACE_PHOTO_FAILURE',
  POST_PLACES_REQUEST: 'PLACES/POST_PLACES_REQUEST',
  POST_PLACES_SUCCESS: 'PLACES/POST_PLACES_SUCCESS',
  POST_PLACES_FAILURE: 'PLACES/POST_PLACES_FAILURE',
  UPSERT_PLACES: 'PLACES/UPSERT_PLACES',
  MARK_PLACES_DELETED: 'PLACES/MARK_PLACES_DELETED',
  RESET_PLACES_MARKED_DELETED: 'PLACES/RESET_PLACES_MARKED_DELETED',
  RESET_PLACES: 'PLACES/RESET_PLACES',
  REMOVE_PLACE_MARKED_DELETED: 'PLACES/REMOVE_PLACE_MARKED_DELETED',
  DELETE_PLACES_REQUEST: 'PLACES/DELETE_PLACES_REQUEST',
  DELETE_PLACES_SUCCESS: 'PLACES/DELETE_PLACES_SUCCESS',
  DELETE_PLACES_ROLLBACK: 'PLACES/DELETE_PLACES_ROLLBACK',
  PUT_PLACES_REQUEST: 'PLACES/PUT_PLACES_REQUEST',
  PUT_PLACES_SUCCESS: 'PLACES/PUT_PLACES_SUCCESS',
  PUT_PLACES_ROLLBACK: 'PLACES/PUT_PLACES_ROLLBACK',
  RESTORE_PLACES_REQUEST: 'PLACES/RESTORE_PLACES_REQUEST',
  RESTORE_PLACES_SUCCESS: 'PLACES/RESTORE_PLACES_SUCCESS',
  SET_PLACES_LAST_CLOUD_SYNC_TIME: 'PLACES/SET_PLACES_LAST_CLOUD_SYNC_TIME',
  PLACES_START_SYNC: 'PLACES/PLACES_START_SYNC',
  PLACES_END_SYNC: 'PLACES/PLACES_END_SYNC',
  RESET_PLACES_LOADING_STATE: 'PLACES/RESET_PLACES_LOADING_STATE',
} as const;
const types = PLACES_ACTION_TYPES;

const withPlaces = (places: Place[]) => ({ payload: { places } });
const withError = (error: unknown) => ({ payload: { error } });
/** The outbox puts the error into the payload. */
const withEarlier = (places: Place[]) => ({ payload: {}, meta: { places } });

export const getPlacesRequest = createAction(types.GET_PLACES_REQUEST);
export const getPlacesSuccess = createAction(types.GET_PLACES_SUCCESS, withPlaces);
export const getPlacesFailure = createAction(types.GET_PLACES_FAILURE, withError);

/** The ends of queued changes: the outbox puts the cloud's answer in the place of a commit's payload. */
export const postPlaceSuccess = createAction(types.POST_PLACE_SUCCESS, withPlaces);
export const postPlacesSuccess = createAction(types.POST_PLACES_SUCCESS, withPlaces);
export const putPlacesSuccess = createAction(types.PUT_PLACES_SUCCESS, withPlaces);
export const putPlacesRollback = createAction(types.PUT_PLACES_ROLLBACK, withEarlier);
export const restorePlacesSuccess = createAction(types.RESTORE_PLACES_SUCCESS, withPlaces);
export const deletePlaceSuccess = createAction(types.DELETE_PLACE_SUCCESS, withPlaces);
export const deletePlaceRollback = createAction(types.DELETE_PLACE_ROLLBACK, withEarlier);
export const deletePlacesSuccess = createAction(types.DELETE_PLACES_SUCCESS, withPlaces);
export const deletePlacesRollback = createAction(types.DELETE_PLACES_ROLLBACK, withEarlier);

export const postPlaceFailure = createAction(types.POST_PLACE_FAILURE, withError);
export const postPlaceSuccessAndSelect = createAction(types.POST_PLACE_SUCCESS_OPEN, withPlaces);

/** For analytics alone. */
export const placeSelectedAnalyticEvent = createAction(types.SELECT_PLACE_SUCCESS, (placeType: string) => ({
  payload: { placeType },
}));

export const postPlacePhotoSuccess = createAction(
  types.POST_PLACE_PHOTO_SUCCESS,
  (placeId: string, photo: Photo) => ({ payload: { placeId, photo } }),
);
export const postPlacePhotoFailure = createAction(types.POST_PLACE_PHOTO_FAILURE, withError);
export const deletePlacePhotoSuccess = createAction(
  types.DELETE_PLACE_PHOTO_SUCCESS,
  (placeId: string, photoId: string) => ({ payload: { placeId, photoId } }),
);
/** The same end, but of a deletion that the cloud refused: the photos are there still. */
export const deletePlacePhotoRollback = createAction(
  types.DELETE_PLACE_PHOTO_SUCCESS,
  (placeId: string, photos: Photo[]) => ({ payload: {}, meta: { placeId, photos } }),
);
export const deletePlacePhotoFailure = createAction(types.DELETE_PLACE_PHOTO_FAILURE, withError);

export const upsertPlaces = createAction(types.UPSERT_PLACES, (upsertedPlaces: Place[]) => ({
  payload: { upsertedPlaces },
}));
export const markPlacesDeleted = createAction(types.MARK_PLACES_DELETED, (deletedPlaces: Place[]) => ({
  payload: { deletedPlaces },
}));
export const resetPlaces = createAction(types.RESET_PLACES);
export const setPlacesLastSyncTime = createAction(types.SET_PLACES_LAST_CLOUD_SYNC_TIME, (time: string) => ({
  payload: { time },
}));
export const startPlacesSync = createAction(types.PLACES_START_SYNC);
export const endPlacesSync = createAction(types.PLACES_END_SYNC);
export const resetPlacesLoadingState = createAction(types.RESET_PLACES_LOADING_STATE);
