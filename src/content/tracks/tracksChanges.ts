import { createAction } from '@reduxjs/toolkit';
import type { OfflineDescription } from '@/core/outbox/queuedChange';
import type { Track } from './track';
import {
  deleteTrackRollback,
  deleteTracksSuccess,
  putTracksRollback,
  putTracksSuccess,
  restoreTracksSuccess,
  TRACKS_ACTION_TYPES,
} from './tracksActions';
import { deleteTracksEffect, putTracksEffect } from './tracksRequests';

// Changes that show at once and reach the cloud through the outbox.

const types = TRACKS_ACTION_TYPES;

type ListChange = {
  tracks: Track[];
  /** Of the one track that changes: a later change to it takes this one's place. */
  _id?: string;
};
const queued = (payload: ListChange, offline: OfflineDescription) => ({ payload, meta: { offline } });

export const postTrackRequest = createAction(types.POST_TRACK_REQUEST, queued);
export const updateTrackRequest = createAction(types.UPDATE_TRACK_REQUEST, queued);

export const deleteTracksRequest = createAction(
  types.DELETE_TRACKS_REQUEST,
  (ids: string[], tracks: Track[], previousTracks: Track[], token: string, permanently?: boolean) =>
    queued(
      { tracks },
      {
        effect: deleteTracksEffect(ids, token, permanently),
        commit: deleteTracksSuccess(tracks),
        rollback: deleteTrackRollback(previousTracks),
      },
    ),
);

const putting =
  (commit: typeof putTracksSuccess | typeof restoreTracksSuccess) =>
  (changedTracks: Track[], tracks: Track[], previousTracks: Track[], token: string) =>
    queued(
      { tracks },
      {
        effect: putTracksEffect(changedTracks, token),
        commit: commit(tracks),
        rollback: putTracksRollback(previousTracks),
      },
    );
export const putTracksRequest = createAction(types.PUT_TRACKS_REQUEST, putting(putTracksSuccess));
export const restoreTracksRequest = createAction(types.RESTORE_TRACKS_REQUEST, putting(restoreTracksSuccess));
