import { dialog } from '@/core/dialogs/dialog';
import { persistence } from '@/core/persistence/holder';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk, RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import { findStored, isServerId } from '../items/itemLists';
import type { Track, TrackImage } from './track';
import {
  deleteTrackImageRequest,
  type PhotoLocation,
  saveTrackImagesInStateRequest,
  uploadTrackImageRequest,
} from './trackPhotos';
import { TRACKS_ACTION_TYPES } from './tracksActions';

// The photos of a track, from the phone's picker to the cloud. One of a track that the cloud hasn't got yet waits on the
// track itself.

/** Where a photo was taken, if its file tells. One that can't be read is as good as any without a position. */
const getLatLong = async ({ path }: TrackImage): Promise<PhotoLocation | undefined> =>
  path
    ? platform()
        .photos.positionOf(path)
        .catch(() => undefined)
    : undefined;

const REFUSALS = {
  unreadable: 'photos_refused',
  'not copied': 'photos_not_copied',
  'not handed over': 'photos_not_handed_over',
  'no internet': 'function_needs_internet',
} as const;

/** Says which photos were left out. */
export const refusePhotos = (names: string[], why: keyof typeof REFUSALS) =>
  dialog(t(REFUSALS[why], { names: names.join(', ') }));

/** Lets the user choose photos, and finds out where they were taken. */
export const pickTrackPhotos = async (): Promise<TrackImage[]> =>
  Promise.all(
    (await platform().photos.pick(refusePhotos)).map(async (photo) => ({
      ...photo,
      ...(await getLatLong(photo)),
    })),
  );

/** Our own copies of picked photos, which nobody needs any more. */
export const removePhotoFiles = (photos: readonly TrackImage[]) => {
  for (const { path } of photos) {
    if (path) {
      platform()
        .files.remove(path)
        .catch(() => {});
    }
  }
};

/** Adds photos to a track, in the order given. */
export const addPhotos =
  (trackId: string, clientId: string, photos: readonly TrackImage[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    for (const photo of photos) {
      const location = await getLatLong(photo);
      const state = getState();
      // The cloud may have confirmed it while the photo was read.
      const track = findStored<Track>(state.tracks.tracks, { _id: trackId, client_id: clientId });
      if (isServerId(track?._id)) {
        dispatch(uploadTrackImageRequest(track._id, clientId, photo, location, getUserToken(state)));
      } else {
        dispatch(saveTrackImagesInStateRequest(clientId, photo, location));
        // No other change tells of it: it would be lost if the application ended within a second.
        await persistence()
          .writeNow('tracks')
          .catch(() => {});
      }
    }
  };

export const deletePhotos =
  (trackId: string, photos: readonly TrackImage[]): AppThunk =>
  (dispatch, getState) => {
    for (const photo of photos) {
      const { images = [] } = findStored<Track>(getState().tracks.tracks, { _id: trackId }) ?? {};
      const index = images.findIndex(({ id }) => id === photo.id);
      if (photo.id) {
        const token = getUserToken(getState());
        dispatch(deleteTrackImageRequest(trackId, photo.id, token, images[index], Math.max(index, 0)));
      }
    }
  };

const positionOf = ({ latitude, longitude }: TrackImage): PhotoLocation | undefined =>
  latitude !== undefined && longitude !== undefined ? { latitude, longitude } : undefined;

const pathIn = (photo: unknown) => (isRecord(photo) && typeof photo.path === 'string' ? photo.path : []);

/** The files of the photos that are on their way. */
const getPathsUnderWay = ({ offline }: RootState): string[] =>
  offline.outbox.flatMap(({ type, payload }) =>
    type === TRACKS_ACTION_TYPES.UPLOAD_TRACK_IMAGE_REQUEST ? pathIn(payload?.image) : [],
  );

/** Whoever signs out takes along what hasn't reached the cloud. */
export const forgetWaitingPhotos = (): AppThunk => (_dispatch, getState) => {
  const state = getState();
  removePhotoFiles([
    ...state.tracks.tracks.flatMap(({ images = [] }) => images),
    ...getPathsUnderWay(state).map((path) => ({ path })),
  ]);
};

/** Sends the photos off that have waited for their track, unless they are on their way. */
export const uploadWaitingPhotos = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const underWay = getPathsUnderWay(state);
  for (const { _id, client_id = '', images = [] } of state.tracks.tracks) {
    const waiting = isServerId(_id)
      ? images.filter(({ id, path }) => path && !id && !underWay.includes(path))
      : [];
    for (const photo of waiting) {
      dispatch(
        uploadTrackImageRequest(_id ?? '', client_id, photo, positionOf(photo), getUserToken(state), true),
      );
    }
  }
};
