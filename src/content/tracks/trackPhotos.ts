import { createAction } from '@reduxjs/toolkit';
import { localGuid } from '@/core/ids';
import type { OfflineEffect } from '@/core/outbox/queuedChange';
import { API, fetchOpts, HTTP_METHODS } from '@/core/rest';
import type { FormPart } from '@/platform';
import type { TrackImage } from './track';
import { TRACKS_ACTION_TYPES } from './tracksActions';

// Photos reach the cloud one by one, each by a request of its own.

const types = TRACKS_ACTION_TYPES;
const { DELETE, POST } = HTTP_METHODS;

/** Where a photo was taken. */
export interface PhotoLocation {
  latitude: number;
  longitude: number;
}

const photosOf = (trackId: string) => `${API.API_LIST.RESTV2}/tracks/${encodeURIComponent(trackId)}/images`;

export const uploadImageEffect = (
  trackId: string,
  photo: TrackImage,
  location: PhotoLocation | undefined,
  token: string,
): OfflineEffect => {
  const file = { path: photo.path ?? '', name: `${localGuid()}.jpg`, type: 'image/jpeg' };
  const position: FormPart[] = location
    ? [
        { name: 'latitude', text: String(location.latitude) },
        { name: 'longitude', text: String(location.longitude) },
      ]
    : [];
  const headers = { 'Content-Type': 'multipart/form-data' };
  return {
    url: photosOf(trackId),
    opts: { ...fetchOpts({ method: POST, token, headers }), body: [{ name: 'image', file }, ...position] },
  };
};

export const deleteTrackImageEffect = (trackId: string, imageId: string, token: string): OfflineEffect => ({
  url: `${photosOf(trackId)}/${encodeURIComponent(imageId)}`,
  opts: fetchOpts({ method: DELETE, token }),
});

interface NewPhoto {
  clientId: string;
  image: TrackImage;
  location?: PhotoLocation;
  /** The track has the photo already: it was picked before the track was saved. */
  deferred?: boolean;
}

/** Shows a photo on a track that isn't in the cloud yet. */
export const saveTrackImagesInStateRequest = createAction(
  types.SAVE_TRACK_IMAGE_IN_STATE_REQUEST,
  (clientId: string, image: TrackImage, location?: PhotoLocation, deferred?: boolean) => ({
    payload: { clientId, image, location, deferred } satisfies NewPhoto,
  }),
);

/** The answer is the photo as the cloud has it; `meta` tells which of ours it is. */
export const uploadTrackImageSuccess = createAction(
  types.UPLOAD_TRACK_IMAGE_SUCCESS,
  (clientId?: string, path?: string) => ({ payload: {}, meta: { clientId, path } }),
);
export const uploadTrackImageFailure = createAction(
  types.UPLOAD_TRACK_IMAGE_FAILURE,
  (trackId: string, image: TrackImage, clientId?: string) => ({
    payload: {},
    meta: { trackId, image, clientId },
  }),
);

export const uploadTrackImageRequest = createAction(
  types.UPLOAD_TRACK_IMAGE_REQUEST,
  (
    trackId: string,
    clientId: string,
    image: TrackImage,
    location: PhotoLocation | undefined,
    token: string,
    deferred?: boolean,
  ) => ({
    payload: { trackId, clientId, image, location, deferred },
    meta: {
      offline: {
        effect: uploadImageEffect(trackId, image, location, token),
        commit: uploadTrackImageSuccess(clientId, image.path),
        rollback: uploadTrackImageFailure(trackId, image, clientId),
      },
    },
  }),
);

/** In `meta` too, since the cloud's answer takes the place of the payload. */
export const deleteTrackImageSuccess = createAction(
  types.DELETE_TRACK_IMAGE_SUCCESS,
  (trackId: string, imageId: string) => ({ payload: { trackId, imageId }, meta: { trackId, imageId } }),
);
/** Brings what is to be put back, and where. */
export const deleteTrackImageFailure = createAction(
  types.DELETE_TRACK_IMAGE_FAILURE,
  (trackId?: string, image?: TrackImage, index?: number) => ({
    payload: {},
    meta: { trackId, image, index },
  }),
);

export const deleteTrackImageRequest = createAction(
  types.DELETE_TRACK_IMAGE_REQUEST,
  (trackId: string, imageId: string, token: string, image?: TrackImage, index?: number) => ({
    payload: { trackId, imageId },
    meta: {
      offline: {
        effect: deleteTrackImageEffect(trackId, imageId, token),
        commit: deleteTrackImageSuccess(trackId, imageId),
        rollback: deleteTrackImageFailure(trackId, image, index),
      },
    },
  }),
);
