import { createAction } from '@reduxjs/toolkit';
import type { PublicPlace, PublicPlacePhoto, PublicPlaceReview } from './publicPlace';

export const PUBLIC_PLACES_ACTION_TYPES = {
  GET_PUBLIC_PLACE_REQUEST: 'PUBLIC_PLACES/GET_PLACE_REQUEST',
  GET_PUBLIC_PLACE_SUCCESS: 'PUBLIC_PLACES/GET_PLACE_SUCCESS',
  GET_PUBLIC_PLACE_FAILURE: 'PUBLIC_PLACES/GET_PLACE_FAILURE',
  POST_PUBLIC_PLACE_PHOTO_SUCCESS: 'PUBLIC_PLACES/POST_PHOTO_SUCCESS',
  PUT_PUBLIC_PLACE_REVIEW_REQUEST: 'PUBLIC_PLACES/PUT_PLACE_REVIEW_REQUEST',
  PUT_PUBLIC_PLACE_REVIEW_SUCCESS: 'PUBLIC_PLACES/PUT_PLACE_REVIEW_SUCCESS',
  PUT_PUBLIC_PLACE_REVIEW_FAILURE: 'PUBLIC_PLACES/PUT_PLACE_REVIEW_FAILURE',
  PUT_PUBLIC_PLACE_PHOTO_REPORT_REQUEST: 'PUBLIC_PLACES/PUT_PUBLIC_PLACE_PHOTO_REPORT_REQUEST',
  PUT_PUBLIC_PLACE_PHOTO_REPORT_SUCCESS: 'PUBLIC_PLACES/PUT_PUBLIC_PLACE_PHOTO_REPORT_SUCCESS',
  PUT_PUBLIC_PLACE_PHOTO_REPORT_FAILURE: 'PUBLIC_PLACES/PUT_PUBLIC_PLACE_PHOTO_REPORT_FAILURE',
  DELETE_PUBLIC_PLACE_REVIEW_REQUEST: 'PUBLIC_PLACES/DELETE_PLACE_REVIEW_REQUEST',
  DELETE_PUBLIC_PLACE_REVIEW_SUCCESS: 'PUBLIC_PLACES/DELETE_PLACE_REVIEW_SUCCESS',
  DELETE_PUBLIC_PLACE_REVIEW_FAILURE: 'PUBLIC_PLACES/DELETE_PLACE_REVIEW_FAILURE',
  PUT_PUBLIC_PLACE_REVIEW_REACTION_REQUEST: 'PUBLIC_PLACES/PUT_REVIEW_REACTION_REQUEST',
  PUT_PUBLIC_PLACE_REVIEW_REACTION_SUCCESS: 'PUBLIC_PLACES/PUT_REVIEW_REACTION_SUCCESS',
  PUT_PUBLIC_PLACE_REVIEW_REACTION_FAILURE: 'PUBLIC_PLACES/PUT_REVIEW_REACTION_FAILURE',
  SET_IMAGE_TO_CACHE: 'PUBLIC_PLACES/SET_IMAGE_TO_CACHE',
  CALL_PHONE: 'PUBLIC_PLACES/CALL_PHONE',
} as const;
const types = PUBLIC_PLACES_ACTION_TYPES;

const withError = (error: unknown) => ({ payload: { error } });

export const getPublicPlaceRequest = createAction(types.GET_PUBLIC_PLACE_REQUEST);
export const getPublicPlaceSuccess = createAction(types.GET_PUBLIC_PLACE_SUCCESS, (place: PublicPlace) => ({
  payload: { place },
}));
export const getPublicPlaceFailure = createAction(types.GET_PUBLIC_PLACE_FAILURE, withError);

export const putPublicPlaceReviewRequest = createAction(types.PUT_PUBLIC_PLACE_REVIEW_REQUEST);
/** Brings the whole place, the user's review in it. Analytics tells a new one by the lack of `editMode`. */
export const putPublicPlaceReviewSuccess = createAction(
  types.PUT_PUBLIC_PLACE_REVIEW_SUCCESS,
  (res: PublicPlace, placeId: string, editMode?: true) => ({ payload: { res, placeId, editMode } }),
);
export const putPublicPlaceReviewFailure = createAction(types.PUT_PUBLIC_PLACE_REVIEW_FAILURE, withError);

export const deletePublicPlaceReviewRequest = createAction(types.DELETE_PUBLIC_PLACE_REVIEW_REQUEST);
export const deletePublicPlaceReviewSuccess = createAction(
  types.DELETE_PUBLIC_PLACE_REVIEW_SUCCESS,
  (placeId: string, reviewId: string) => ({ payload: { placeId, reviewId } }),
);
export const deletePublicPlaceReviewFailure = createAction(
  types.DELETE_PUBLIC_PLACE_REVIEW_FAILURE,
  withError,
);

export const putPublicPlaceReviewReactionRequest = createAction(
  types.PUT_PUBLIC_PLACE_REVIEW_REACTION_REQUEST,
);
/** Brings the review, all votes in it. */
export const putPublicPlaceReviewReactionSuccess = createAction(
  types.PUT_PUBLIC_PLACE_REVIEW_REACTION_SUCCESS,
  (res: PublicPlaceReview, placeId: string, reviewId: string) => ({ payload: { res, placeId, reviewId } }),
);
export const putPublicPlaceReviewReactionFailure = createAction(
  types.PUT_PUBLIC_PLACE_REVIEW_REACTION_FAILURE,
  withError,
);

export const putPublicPlacePhotoReportRequest = createAction(
  types.PUT_PUBLIC_PLACE_PHOTO_REPORT_REQUEST,
  (placeId: string, photoId: string, reason: string) => ({ payload: { placeId, photoId, reason } }),
);
export const putPublicPlacePhotoReportSuccess = createAction(
  types.PUT_PUBLIC_PLACE_PHOTO_REPORT_SUCCESS,
  (res: unknown) => ({ payload: { res } }),
);
export const putPublicPlacePhotoReportFailure = createAction(
  types.PUT_PUBLIC_PLACE_PHOTO_REPORT_FAILURE,
  withError,
);

export const postPhotoSuccess = createAction(
  types.POST_PUBLIC_PLACE_PHOTO_SUCCESS,
  (id: string, photo: PublicPlacePhoto) => ({ payload: { id, photo } }),
);
/** Keeps the picture that stands in for the photos of a place. */
export const updatePublicPlacesImageCache = createAction(
  types.SET_IMAGE_TO_CACHE,
  (imageId: string, image: string) => ({ payload: { imageId, image } }),
);
/** Analytics reports it; nothing else listens. */
export const callPhone = createAction(types.CALL_PHONE, (phoneNumber: string) => ({
  payload: { phoneNumber },
}));
