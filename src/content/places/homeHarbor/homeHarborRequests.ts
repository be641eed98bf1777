import type { OfflineEffect } from '@/core/outbox/queuedChange';
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { fetchOpts } from '@/core/rest/storeRequests';
import type { PublicPlace } from '../../publicPlaces/publicPlaceFeature';

const { DELETE, POST, PUT } = HTTP_METHODS;
const address = () => `${API.API_LIST.REST}/user/home_harbour`;

export const callSetHomeHarbor = (home_harbour: string) =>
  networkRequest(address(), PUT, fetchOpts(PUT, { home_harbour }));

export const deleteHomeHarborEffect = (): OfflineEffect => ({
  url: address(),
  opts: fetchOpts(DELETE, {}),
});

export interface NewHarbor {
  name: string;
  category: string;
  zoomlevel: number;
  geometry: { type: 'Point'; coordinates: readonly number[] };
  is_home_harbour: true;
}

export const callCreatePublicPlace = (place: NewHarbor) =>
  networkRequest<PublicPlace>(`${API.API_LIST.REST}/public/places`, POST, fetchOpts(POST, place));
