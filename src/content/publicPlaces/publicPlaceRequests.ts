/*
 * Sends the requests about public places to the cloud. Their paths are built by `address`, which
 * joins encoded pieces: `address('p', 'reviews')` ends in `/public/places/p/reviews`, and an id
 * `a/b` becomes `a%2Fb`. Requests that write, delete or vote on a review also go through
 * `changing`, which counts those that succeeded; creating a place, suggesting a change and
 * reporting a photo are not counted.
 */
import { readable } from '@/core/items/readable';
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { fetchOptsWithToken } from '@/core/rest/storeRequests';
import { perRun } from '@/core/store/holder';
import type { Position } from '@/measures/geodesy';
import type { PublicPlaceBody, PublicPlaceChangeRequest } from './contributedPlace';
import type { PublicPlace, PublicPlaceReview, ReviewVote } from './publicPlace';

const { DELETE, GET, POST, PUT } = HTTP_METHODS;

/** Ids may come from a link that anybody has made up: each stays one piece of the path. */
const address = (...pieces: string[]) =>
  [`${API.API_LIST.REST}/public/places`, ...pieces.map(encodeURIComponent)].join('/');

const ownChanges = perRun(() => ({ count: 0 }));
/** How often the cloud has taken a change of the user's. */
export const countOwnChanges = () => ownChanges().count;
/**
 * The count goes up only after the answer has come: a request that rejects throws at the `await`,
 * so the caller gets the error and the count stays as it was.
 */
const changing = async <Answer>(request: Promise<Answer>) => {
  const answer = await request;
  ownChanges().count += 1;
  return answer;
};

/** With its reviews and photos. */
export const callGetPublicPlace = async (id: string) =>
  readable('publicPlaces', await networkRequest<PublicPlace>(address(id), GET, fetchOptsWithToken(GET)));

/**
 * Both positions have the longitude first.
 */
export const callGetPublicPlaces = ([[lon, lat], [lon2, lat2]]: [Position, Position], limit = 20) =>
  networkRequest<PublicPlace[]>(address(), GET, fetchOptsWithToken(GET), { lon, lat, lon2, lat2, limit });

export const callCreatePublicPlace = (place: PublicPlaceBody) =>
  networkRequest<PublicPlace>(address(), POST, fetchOptsWithToken(POST, place));

export const callPublicPlaceSuggestChange = (id: string, change: PublicPlaceChangeRequest) =>
  networkRequest(address(id, 'suggestions'), POST, fetchOptsWithToken(POST, change));

/**
 * Without a comment the body holds the score alone, as JSON drops undefined fields: `{"score":3}`.
 */
export const callPutPlaceReview = (id: string, score: number, comment?: string) =>
  changing(
    networkRequest<PublicPlace>(address(id, 'reviews'), PUT, fetchOptsWithToken(PUT, { score, comment })),
  );

export const callDeletePublicPlaceReview = (id: string, reviewId: string) =>
  changing(networkRequest(address(id, 'reviews', reviewId), DELETE, fetchOptsWithToken(DELETE)));

export const callPutPlaceReviewReaction = (id: string, reviewId: string, vote: ReviewVote['vote']) =>
  changing(
    networkRequest<PublicPlaceReview>(
      address(id, 'reviews', reviewId, 'votes'),
      PUT,
      fetchOptsWithToken(PUT, { vote }),
    ),
  );

export const callReportPublicPlacePhoto = (id: string, photoId: string, reason: string, comment: string) =>
  networkRequest(
    address(id, 'images', photoId, 'reports'),
    PUT,
    fetchOptsWithToken(PUT, { reason, comment }),
  );
