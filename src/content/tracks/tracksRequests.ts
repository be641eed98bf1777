import { DELETE_ITEMS_PERMANENTLY } from '@/core/config';
import type { OfflineEffect } from '@/core/outbox/queuedChange';
import { API, constructEndpoint, fetchOpts, HTTP_METHODS, networkRequest } from '@/core/rest';
import { fetchOpts as fetchOptsWithToken } from '@/core/rest/storeRequests';
import { itemAddress } from '../items/itemAddress';
import type { Track } from './track';

const { DELETE, GET, POST, PUT } = HTTP_METHODS;

/** Photos go by requests of their own. */
const withoutPhotos = ({ images: _images, ...track }: Track): Track => track;

export const postTrackEffect = (track: Track): OfflineEffect => {
  const { _id, ...fields } = withoutPhotos(track);
  return { url: API.TRACKS, opts: fetchOptsWithToken(POST, fields) };
};

export const updateTrackEffect = (track: Track): OfflineEffect => ({
  url: itemAddress(API.TRACKS, track._id),
  opts: fetchOptsWithToken(PUT, withoutPhotos(track)),
});

export const deleteTrackEffect = (
  { _id }: Track,
  permanently: boolean = DELETE_ITEMS_PERMANENTLY,
): OfflineEffect => ({
  url: constructEndpoint(itemAddress(API.TRACKS, _id), { delete_permanently: permanently }),
  opts: fetchOptsWithToken(DELETE),
});

export const upsertTracksEffect = (tracks: Track[]): OfflineEffect => ({
  url: API.TRACKS_V3,
  params: 'upsert=true',
  opts: fetchOptsWithToken(PUT, tracks.map(withoutPhotos)),
});

export const putTracksEffect = (tracks: Track[], token: string): OfflineEffect => ({
  url: API.TRACKS_V3,
  opts: fetchOpts({ method: PUT, token, body: tracks.map(withoutPhotos) }),
});

export const deleteTracksEffect = (
  ids: string[],
  token: string,
  permanently: boolean = DELETE_ITEMS_PERMANENTLY,
): OfflineEffect => ({
  url: constructEndpoint(API.TRACKS_V3, { delete_permanently: permanently }),
  opts: fetchOpts({ method: DELETE, token, body: ids }),
});

export const callGetTrack = (id: string, token: string) =>
  networkRequest<Track>(itemAddress(API.TRACKS, id), GET, { token });

/** Asks for an export of the track; its link comes later. */
export const callGetGPXTrack = (token: string, id: string) =>
  networkRequest(`${itemAddress(API.TRACKS, id)}/gpx-export`, PUT, { token });
