import { DELETE_ITEMS_PERMANENTLY } from '@/core/config';
import type { OfflineEffect } from '@/core/outbox/queuedChange';
import { API, fetchOpts, HTTP_METHODS } from '@/core/rest';
import { fetchOpts as fetchOptsWithToken } from '@/core/rest/storeRequests';
import { itemAddress } from '../items/itemAddress';
import { isServerId } from '../items/itemIds';
import type { Place } from './place';

const { DELETE, POST, PUT } = HTTP_METHODS;

/** Creates a place, or changes one that the cloud knows. */
export const postPlaceEffect = (place: Place, token: string): OfflineEffect => {
  const { _id, ...fields } = place;
  return isServerId(_id)
    ? { url: itemAddress(API.PLACES, _id), opts: fetchOpts({ method: PUT, token, body: place }) }
    : { url: API.PLACES, opts: fetchOpts({ method: POST, token, body: fields }) };
};

export const postPlacesEffect = (places: Place[], token: string): OfflineEffect => ({
  url: API.PLACES_V3,
  opts: fetchOpts({ method: POST, token, body: places }),
});

export const putPlacesEffect = (places: Place[], token: string): OfflineEffect => ({
  url: API.PLACES_V3,
  opts: fetchOpts({ method: PUT, token, body: places }),
});

/** Creates what the cloud doesn't know, and finds the others by their client id too. */
export const upsertPlacesEffect = (places: Place[], token: string): OfflineEffect => ({
  ...putPlacesEffect(places, token),
  params: 'upsert=true',
});

export const deletePlacesEffect = (
  ids: string[],
  token: string,
  deletePermanently: boolean = DELETE_ITEMS_PERMANENTLY,
): OfflineEffect => ({
  url: `${API.PLACES_V3}?delete_permanently=${deletePermanently}`,
  opts: fetchOpts({ method: DELETE, token, body: ids }),
});

export const deletePlaceEffect = (
  { _id }: Place,
  deletePermanently: boolean = DELETE_ITEMS_PERMANENTLY,
): OfflineEffect => ({
  url: `${itemAddress(API.PLACES, _id)}?delete_permanently=${deletePermanently}`,
  opts: fetchOptsWithToken(DELETE),
});

export const deletePhotoEffect = (placeId: string, photoId: string): OfflineEffect => ({
  url: `${itemAddress(API.PLACES, placeId)}/images/${encodeURIComponent(photoId)}`,
  opts: fetchOptsWithToken(DELETE),
});
