import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { DeletionStatus } from '../items/deletionStatus';
import { downloadItems } from '../items/downloadItems';
import { TRACK_TYPES, type Track } from './track';
import { getTracksFailure, getTracksRequest, getTracksSuccess } from './tracksActions';

/** A limit of null asks for all of them. */
export const callGetTracks = (
  token: string,
  limit: number | null = 1000,
  deletion_status: DeletionStatus = DeletionStatus.All,
) => networkRequest<Track[]>(API.TRACKS, HTTP_METHODS.GET, { token }, { limit, deletion_status });

export const fetchTracks = async (token: string, deletionStatus?: DeletionStatus): Promise<Track[]> =>
  (await callGetTracks(token, undefined, deletionStatus)).map((track) => ({
    ...track,
    item_type: TRACK_TYPES.TRACK,
  }));

/** Replaces the whole list by the cloud's. */
export const getTracks = (deletionStatus?: DeletionStatus): AppThunk<Promise<void>> =>
  downloadItems({
    name: 'tracks',
    itemsOf: (state) => state.tracks.tracks,
    request: getTracksRequest,
    fetch: (state) => fetchTracks(getUserToken(state), deletionStatus),
    success: getTracksSuccess,
    failure: getTracksFailure,
  });
