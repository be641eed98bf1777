import { localGuid } from '@/core/ids';
import type { AppThunk } from '@/core/store/types';
import { generateSyncId, isServerId } from '../items/itemIds';
import { withSaved } from '../items/itemLists';
import { currentId, isUnderWay, listBeforeChange } from '../items/pendingItems';
import { TRACK_TYPES, type Track } from './track';
import {
  postTrackRollback,
  postTrackSuccess,
  updateTrackRollback,
  updateTrackSuccess,
} from './tracksActions';
import { postTrackRequest, updateTrackRequest } from './tracksChanges';
import { postTrackEffect, updateTrackEffect } from './tracksRequests';

export const postTrackOnline =
  (track: Track): AppThunk =>
  (dispatch, getState) => {
    const { tracks } = getState().tracks;
    const now = new Date().toISOString();
    const record: Track = {
      ...track,
      client_id: localGuid(),
      _id: localGuid(),
      sync_id: track.sync_id || generateSyncId(),
      updated_at: now,
      created_at: track.created_at || now,
    };
    const saved = withSaved(tracks, { ...record, item_type: TRACK_TYPES.TRACK });
    dispatch(
      postTrackRequest(
        { tracks: saved, _id: record._id },
        {
          effect: postTrackEffect(record),
          commit: postTrackSuccess(saved),
          rollback: postTrackRollback(tracks),
        },
      ),
    );
  };

export const updateTrackOnline =
  (track: Track): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { tracks } = state.tracks;
    const record: Track = { ...track, _id: currentId(track, tracks) };
    const saved = withSaved(tracks, { ...record, item_type: TRACK_TYPES.TRACK });
    const isKnown = isServerId(record._id);
    // The change takes the place of a creation that still waits, and so has to create the track itself.
    const isCreation = !isKnown && !isUnderWay(state, record._id);
    dispatch(
      updateTrackRequest(
        { tracks: saved, _id: record._id },
        {
          effect: isKnown ? updateTrackEffect(record) : postTrackEffect(record),
          commit: isCreation ? postTrackSuccess(saved) : updateTrackSuccess(saved),
          rollback: updateTrackRollback(listBeforeChange(state, 'tracks', tracks, record._id)),
        },
      ),
    );
  };

export { postTrackOnline as postTrack, updateTrackOnline as updateTrack };
