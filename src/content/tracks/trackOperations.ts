import { withFieldsOf } from '@/core/outbox/itemEdits';
import { withSetChange } from '@/core/outbox/merging';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { currentId, findStored, isServerId, timeOfItemChange } from '../items/itemLists';
import { completed, type ItemKind, saveItem } from '../items/itemOperations';
import { TRACK_TYPES, type Track } from './track';
import {
  deleteTracksSuccess,
  postTrackRollback,
  postTrackSuccess,
  putTracksSuccess,
  updateTrackRollback,
  updateTrackSuccess,
} from './tracksActions';
import {
  deleteTracksRequest,
  postTrackEffect,
  postTrackRequest,
  putTracksRequest,
  updateTrackEffect,
  updateTrackRequest,
  upsertTracksEffect,
} from './tracksCloud';

// What a user does with tracks, whoever asks for it: the recording, the inspector, a list.

const creation = { request: postTrackRequest, done: postTrackSuccess, refused: postTrackRollback };
const update = { request: updateTrackRequest, done: updateTrackSuccess, refused: updateTrackRollback };

export const TRACKS: ItemKind<Track> = {
  name: 'tracks',
  itemType: TRACK_TYPES.TRACK,
  itemsOf: (state) => state.tracks.tracks,
  save: creation,
  createAll: creation,
  upsert: upsertTracksEffect,
  bulk: {
    put: putTracksRequest,
    remove: deleteTracksRequest,
    done: putTracksSuccess,
    removed: deleteTracksSuccess,
  },
};

/** Saves a new track, under its own client id if it has got one already. */
export const postTrackOnline =
  (track: Track, clientId?: string): AppThunk<Track> =>
  (dispatch, getState) => {
    const record = completed<Track>(
      { ...track, _id: undefined, client_id: clientId },
      TRACKS.itemsOf(getState()),
    );
    dispatch(saveItem(TRACKS, record, { effect: postTrackEffect(record) }));
    return record;
  };

/** A selected track has the line of the chart for its geometry. Stored or sent as that, it would cost all the others. */
const asStored = (track: Track): Track =>
  track.measured ? withFieldsOf(track, {}, ['geometry', 'speed_distribution']) : track;

export const updateTrackOnline =
  (track: Track): AppThunk =>
  (dispatch, getState) => {
    const record: Track = { ...asStored(track), _id: currentId(track, TRACKS.itemsOf(getState())) };
    // One that the cloud hasn't got yet: the change takes the place of its creation, and so has to create it itself.
    const isKnown = isServerId(record._id);
    const effect = isKnown ? updateTrackEffect(record) : postTrackEffect(record);
    const done = isKnown ? updateTrackSuccess : postTrackSuccess;
    dispatch(saveItem(TRACKS, record, { effect, change: { ...update, done } }));
  };

/** Changes some of a track. The screen may show it as it was before another device was at work. */
export const changeTrack =
  (track: Track, changes: Pick<Track, 'name' | 'description'>): AppThunk =>
  (dispatch, getState) => {
    const stored = findStored(TRACKS.itemsOf(getState()), track) ?? track;
    dispatch(updateTrackOnline({ ...stored, ...changes, updated_at: timeOfItemChange(stored) }));
  };

/** The track names its places, and brings them as the cloud last sent them. */
const withPlaces = (track: Track, recorded_places: string[]): Track => ({
  ...track,
  recorded_places,
  ...(track.places && { places: track.places.filter(({ _id = '' }) => recorded_places.includes(_id)) }),
});

/** Gives a track other places than the screen has shown. What another device has added or taken out since stays so. */
export const changeTrackPlaces =
  (track: Track, places: readonly string[]): AppThunk =>
  (dispatch, getState) => {
    const stored = findStored(TRACKS.itemsOf(getState()), track) ?? track;
    const recorded_places = withSetChange(stored.recorded_places ?? [], track.recorded_places ?? [], places);
    dispatch(
      updateTrackOnline({ ...withPlaces(stored, recorded_places), updated_at: timeOfItemChange(stored) }),
    );
  };

export { postTrackOnline as postTrack, updateTrackOnline as updateTrack };

/** Takes places that go away out of the tracks to which they belong. */
export const checkAndDeletePlacesFromTracks = (placeIds: string[]) => {
  const { dispatch, getState } = store();
  const gone = new Set(placeIds);
  for (const track of getState().tracks.tracks) {
    const { recorded_places: places } = track;
    if (places?.some((id) => gone.has(id))) {
      const left = places.filter((id) => !gone.has(id));
      dispatch(updateTrackOnline(withPlaces(track, left)));
    }
  }
};
