import { answered, type Cases, refused } from '@/core/items/listReducer';
import type { Track, TrackImage } from './track';
import {
  type deleteTrackImageFailure,
  deleteTrackImageRequest,
  type deleteTrackImageSuccess,
  saveTrackImagesInStateRequest,
  type uploadTrackImageFailure,
  uploadTrackImageRequest,
  type uploadTrackImageSuccess,
} from './trackPhotos';
import { TRACKS_ACTION_TYPES } from './tracksActions';
import type { TracksState } from './tracksState';

const changePhotos = (
  state: TracksState,
  isOwner: (track: Track) => boolean,
  change: (photos: TrackImage[]) => TrackImage[],
): TracksState =>
  state.tracks.some(isOwner)
    ? {
        ...state,
        tracks: state.tracks.map((track) =>
          isOwner(track) ? { ...track, images: change(track.images ?? []) } : track,
        ),
      }
    : state;

/** Older tracks have no client id. */
const isTrackOf = (id: string | undefined, clientId: string | undefined) => (track: Track) =>
  (Boolean(clientId) && track.client_id === clientId) || (Boolean(id) && track._id === id);

/** The photo as the cloud has it, and no longer the picked file. By its id it can be deleted later. */
export const asUploaded = ({ path: _path, ...photo }: TrackImage, stored: TrackImage): TrackImage => ({
  ...photo,
  ...stored,
});

/** The photos with the one that the cloud didn't delete. */
export const withPutBack = <Photo extends TrackImage>(
  photos: readonly Photo[],
  { image, index = photos.length }: { image?: Photo; index?: number },
): Photo[] => [
  ...photos.slice(0, index),
  ...(image && photos.every(({ id }) => id !== image.id) ? [image] : []),
  ...photos.slice(index),
];

type Added = ReturnType<typeof saveTrackImagesInStateRequest | typeof uploadTrackImageRequest>;

const add = (state: TracksState, { payload }: Added): TracksState =>
  payload.deferred
    ? state
    : changePhotos(
        state,
        isTrackOf('trackId' in payload ? payload.trackId : '', payload.clientId),
        (photos) => [...photos, { ...payload.image, ...payload.location }],
      );

type MetaOf<Creator extends (...given: never[]) => { meta: unknown }> = ReturnType<Creator>['meta'];
type Named = MetaOf<typeof uploadTrackImageSuccess>;
type Refused = MetaOf<typeof uploadTrackImageFailure>;
type Kept = MetaOf<typeof deleteTrackImageFailure>;
type Deleted = MetaOf<typeof deleteTrackImageSuccess>;

/** What the tracks' slice does with the photos. */
export const describePhotos = (on: Cases<TracksState>) => {
  const types = TRACKS_ACTION_TYPES;
  on(saveTrackImagesInStateRequest, add);
  on(uploadTrackImageRequest, add);

  on(
    answered<TrackImage, Named>(types.UPLOAD_TRACK_IMAGE_SUCCESS),
    (state, { payload: stored, meta: { clientId, path } = {} }) =>
      changePhotos(state, isTrackOf(stored.track_id, clientId), (photos) =>
        photos
          // A download may have brought it already, when an earlier answer was lost.
          .filter(({ id }) => !id || id !== stored.id)
          .map((photo) => (path && photo.path === path ? asUploaded(photo, stored) : photo)),
      ),
  );
  on(
    refused<Refused>(types.UPLOAD_TRACK_IMAGE_FAILURE),
    (state, { payload, meta: { trackId, clientId, image } }) => ({
      ...changePhotos(state, isTrackOf(trackId, clientId), (photos) =>
        photos.filter(({ path }) => path !== image.path),
      ),
      error: payload,
    }),
  );

  on(deleteTrackImageRequest, (state, { payload: { trackId, imageId } }) => ({
    ...changePhotos(state, isTrackOf(trackId, ''), (photos) => photos.filter(({ id }) => id !== imageId)),
    loading: true,
  }));
  on(
    answered<unknown, Deleted>(types.DELETE_TRACK_IMAGE_SUCCESS),
    (state, { meta: { trackId, imageId } = {} }) => ({
      ...changePhotos(state, isTrackOf(trackId, ''), (photos) => photos.filter(({ id }) => id !== imageId)),
      loading: false,
    }),
  );
  on(refused<Kept>(types.DELETE_TRACK_IMAGE_FAILURE), (state, { payload, meta }) => ({
    ...changePhotos(state, isTrackOf(meta.trackId, ''), (photos) => withPutBack(photos, meta)),
    loading: false,
    error: payload,
  }));
};
