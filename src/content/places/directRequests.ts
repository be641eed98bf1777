import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { fetchOpts } from '@/core/rest/storeRequests';
import { itemAddress } from '../items/itemAddress';
import type { Place } from './place';

// Saves that don't wait in the outbox. A failure comes back in the place of the answer: only what the cloud has
// stored has an `_id`.

const { POST, PUT } = HTTP_METHODS;

export const postPlace = (place: Place) =>
  networkRequest<Place>(API.PLACES, POST, fetchOpts(POST, place)).catch((error): Place => error);

export const updatePlace = (place: Place) =>
  networkRequest<Place>(itemAddress(API.PLACES, place._id), PUT, fetchOpts(PUT, place)).catch(
    (error): Place => error,
  );
