import { createAction } from '@reduxjs/toolkit';
import type { Position } from '@/measures/geodesy';
import type { LorvexState, Track, TrackImage } from './track';

export const TRACKS_ACTION_TYPES = {
  GET_TRACKS_REQUEST: 'TRACKS/GET_TRACKS_REQUEST',
  GET_TRACKS_SUCCESS: 'TRACKS/GET_TRACKS_SUCCESS',
  GET_TRACKS_FAILURE: 'TRACKS/GET_TRACKS_FAILURE',
  POST_TRACK_REQUEST: 'TRACKS/POST_TRACK_REQUEST',
  POST_TRACK_SUCCESS: 'TRACKS/POST_TRACK_SUCCESS',
  POST_TRACK_ROLLBACK: 'TRACKS/POST_TRACK_ROLLBACK',
  POST_TRACK_FAILURE: 'TRACKS/POST_TRACK_FAILURE',
  POST_TRACK_SUCCESS_OPEN: 'TRACKS/POST_TRACK_SUCCESS_OPEN',
  UPDATE_TRACK_REQUEST: 'TRACKS/UPDATE_TRACK_REQUEST',
  UPDATE_TRACK_SUCCESS: 'TRACKS/UPDATE_TRACK_SUCCESS',
  UPDATE_TRACK_ROLLBACK: 'TRACKS/UPDATE_TRACK_ROLLBACK',
  DELETE_TRACK_REQUEST: 'TRACKS/DELETE_TRACK_REQUEST',
  DELETE_TRACK_SUCCESS: 'TRACKS/DELETE_TRACK_SUCCESS',
  DELETE_TRACK_FAILURE: 'TRACKS/DELETE_TRACK_FAILURE',
  DELETE_TRACK_ROLLBACK: 'TRACKS/DELETE_TRACK_ROLLBACK',
  PUT_TRACKS_REQUEST: 'TRACKS/PUT_TRACKS_REQUEST',
  PUT_TRACKS_SUCCESS: 'TRACKS/PUT_TRACKS_SUCCESS',
  PUT_TRACKS_ROLLBACK: 'TRACKS/PUT_TRACKS_ROLLBACK',
  RESTORE_TRACKS_REQUEST: 'TRACKS/RESTORE_TRACKS_REQUEST',
  RESTORE_TRACKS_SUCCESS: 'TRACKS/RESTORE_TRACKS_SUCCESS',
  DELETE_TRACKS_REQUEST: 'TRACKS/DELETE_TRACKS_REQUEST',
  DELETE_TRACKS_SUCCESS: 'TRACKS/DELETE_TRACKS_SUCCESS',
  UPLOAD_TRACK_IMAGES_FROM_EDIT: 'TRACKS/UPLOAD_TRACK_IMAGES_FROM_EDIT',
  DELETE_TRACK_IMAGES_FROM_EDIT: 'TRACKS/DELETE_TRACK_IMAGES_FROM_EDIT',
  SAVE_TRACK_IMAGE_IN_STATE_REQUEST: 'TRACKS/SAVE_TRACK_IMAGE_IN_STATE_REQUEST',
  UPLOAD_TRACK_IMAGE_REQUEST: 'TRACKS/UPLOAD_TRACK_IMAGE_REQUEST',
  UPLOAD_TRACK_IMAGE_SUCCESS: 'TRACKS/UPLOAD_TRACK_IMAGE_SUCCESS',
  UPLOAD_TRACK_IMAGE_FAILURE: 'TRACKS/UPLOAD_TRACK_IMAGE_FAILURE',
  DELETE_TRACK_IMAGE_REQUEST: 'TRACKS/DELETE_TRACK_IMAGE_REQUEST',
  DELETE_TRACK_IMAGE_SUCCESS: 'TRACKS/DELETE_TRACK_IMAGE_SUCCESS',
  DELETE_TRACK_IMAGE_FAILURE: 'TRACKS/DELETE_TRACK_IMAGE_FAILURE',
  UPSERT_TRACKS: 'TRACKS/UPSERT_TRACKS',
  MARK_TRACKS_DELETED: 'TRACKS/MARK_TRACKS_DELETED',
  RESET_TRACKS_MARKED_DELETED: 'TRACKS/RESET_TRACKS_MARKED_DELETED',
  REMOVE_TRACK_MARKED_DELETED: 'TRACKS/REMOVE_TRACK_MARKED_DELETED',
  RESET_TRACKS: 'TRACKS/RESET_TRACKS',
  SET_TRACKS_LAST_CLOUD_SYNC_TIME: 'TRACKS/SET_TRACKS_LAST_CLOUD_SYNC_TIME',
  TRACKS_START_SYNC: 'TRACKS/TRACKS_START_SYNC',
  TRACKS_END_SYNC: 'TRACKS/TRACKS_END_SYNC',
  RESET_TRACKS_LOADING_STATE: 'TRACKS/RESET_TRACKS_LOADING_STATE',
  SET_TRACK_MARKER_POSITION: 'TRACKS/SET_TRACK_MARKER_POSITION',
  SET_PROPERTY_TO_DISPLAY: 'TRACKS/SET_PROPERTY_TO_DISPLAY',
  SET_FIELDS_TO_COMPARE: 'TRACKS/SET_FIELDS_TO_COMPARE',
  SET_LORVEX_STATUS: 'TRACKS/SET_LORVEX_STATUS',
  UNSET_LORVEX_STATUS: 'TRACKS/UNSET_LORVEX_STATUS',
  SET_LORVEX_STRUCTURE: 'TRACKS/SET_LORVEX_STRUCTURE',
  UNSET_LORVEX_STRUCTURE: 'TRACKS/UNSET_LORVEX_STRUCTURE',
  LORVEX_DOWNLOAD_INIT: 'TRACKS/LORVEX_DOWNLOAD_INIT',
  LORVEX_DOWNLOAD_END: 'TRACKS/LORVEX_DOWNLOAD_END',
  INCREASE_ANIMATION_LAUNCH_COUNT: 'TRACKS/INCREASE_ANIMATION_LAUNCH_COUNT',
  OPEN_RECEIVED_TRACK_BY_NOTIFICATION: 'TRACKS/OPEN_RECEIVED_TRACK_BY_NOTIFICATION',
} as const;
const types = TRACKS_ACTION_TYPES;

const withTracks = (tracks: Track[]) => ({ payload: { tracks } });
/** The outbox puts the error into the payload, and the lists right. */
const refused = () => ({ payload: {} });

export const getTracksRequest = createAction(types.GET_TRACKS_REQUEST);
export const getTracksSuccess = createAction(types.GET_TRACKS_SUCCESS, withTracks);
export const getTracksFailure = createAction(types.GET_TRACKS_FAILURE, (error: unknown) => ({
  payload: { error },
}));

/** The ends of queued changes: the outbox puts the cloud's answer in the place of a commit's payload. */
export const postTrackSuccess = createAction(types.POST_TRACK_SUCCESS, withTracks);
export const postTrackRollback = createAction(types.POST_TRACK_ROLLBACK, refused);
export const postTrackSuccesssAndSelect = createAction(types.POST_TRACK_SUCCESS_OPEN, withTracks);
export const updateTrackSuccess = createAction(types.UPDATE_TRACK_SUCCESS, withTracks);
export const updateTrackRollback = createAction(types.UPDATE_TRACK_ROLLBACK, refused);
export const deleteTrackSuccess = createAction(types.DELETE_TRACK_SUCCESS, withTracks);
export const deleteTrackRollback = createAction(types.DELETE_TRACK_ROLLBACK, refused);
export const deleteTracksSuccess = createAction(types.DELETE_TRACKS_SUCCESS, withTracks);
export const putTracksSuccess = createAction(types.PUT_TRACKS_SUCCESS, withTracks);
export const putTracksRollback = createAction(types.PUT_TRACKS_ROLLBACK, refused);
export const restoreTracksSuccess = createAction(types.RESTORE_TRACKS_SUCCESS, withTracks);

export const upsertTracks = createAction(types.UPSERT_TRACKS, (upsertedTracks: Track[]) => ({
  payload: { upsertedTracks },
}));
export const markTracksDeleted = createAction(types.MARK_TRACKS_DELETED, (deletedTracks: Track[]) => ({
  payload: { deletedTracks },
}));
export const resetTracks = createAction(types.RESET_TRACKS);
export const setTracksLastSyncTime = createAction(types.SET_TRACKS_LAST_CLOUD_SYNC_TIME, (time: string) => ({
  payload: { time },
}));
export const startTracksSync = createAction(types.TRACKS_START_SYNC);
export const endTracksSync = createAction(types.TRACKS_END_SYNC);
export const resetTracksLoadingState = createAction(types.RESET_TRACKS_LOADING_STATE);

export const setTrackMarkerPosition = createAction(
  types.SET_TRACK_MARKER_POSITION,
  (markerPosition: Position | undefined) => ({ payload: { markerPosition } }),
);
export const setSelectedTrackProperty = createAction(
  types.SET_PROPERTY_TO_DISPLAY,
  (selectedTrackProperty: string) => ({ payload: { selectedTrackProperty } }),
);
export const setFieldsToCompare = createAction(
  types.SET_FIELDS_TO_COMPARE,
  (compareDatasetFields: string[]) => ({ payload: { compareDatasetFields } }),
);

/** A negative index forgets all parts of the trip. */
export const setLorvexStatus = createAction(
  types.SET_LORVEX_STATUS,
  (id: string, index: number, status?: LorvexState) => ({ payload: { id, index, status } }),
);
export const unSetLorvexStatus = createAction(types.UNSET_LORVEX_STATUS, (id: string) => ({
  payload: { id },
}));
export const setLorvexStructure = createAction(
  types.SET_LORVEX_STRUCTURE,
  (id: string, structure?: Record<string, unknown>) => ({ payload: { id, structure } }),
);
export const unSetLorvexStructure = createAction(types.UNSET_LORVEX_STRUCTURE, (id: string) => ({
  payload: { id },
}));
export const showLorvexDownLoadSpinner = createAction(types.LORVEX_DOWNLOAD_INIT, () => ({ payload: {} }));
export const hideLorvexDownLoadSpinner = createAction(types.LORVEX_DOWNLOAD_END, () => ({ payload: {} }));

/** These start work beside the screens. */
export const increaseShowedAnimationCount = createAction(types.INCREASE_ANIMATION_LAUNCH_COUNT);
export const openReceivedTrackByNotification = createAction(
  types.OPEN_RECEIVED_TRACK_BY_NOTIFICATION,
  (trackId: string, userInteraction: boolean) => ({ payload: { trackId, userInteraction } }),
);
export const uploadTrackImages = createAction(
  types.UPLOAD_TRACK_IMAGES_FROM_EDIT,
  (trackId: string, clientId: string, images: TrackImage[]) => ({ payload: { trackId, clientId, images } }),
);
export const deleteTrackImages = createAction(
  types.DELETE_TRACK_IMAGES_FROM_EDIT,
  (trackId: string, images: TrackImage[]) => ({ payload: { trackId, images } }),
);
