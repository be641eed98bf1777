import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { itemAddress } from '../items/itemAddress';
import type { Track } from './track';

export const callGetTrack = (id: string, token: string) =>
  networkRequest<Track>(itemAddress(API.TRACKS, id), HTTP_METHODS.GET, { token });
