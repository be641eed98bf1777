import { createAction } from '@reduxjs/toolkit';
import type { Item } from '@/core/items/item';
import type { Photo, Review } from '@/core/items/photos';

export const PUBLIC_PLACES_ACTION_TYPES = {
  POST_PUBLIC_PLACE_PHOTO_SUCCESS: 'PUBLIC_PLACES/POST_PHOTO_SUCCESS',
  PUT_PUBLIC_PLACE_REVIEW_SUCCESS: 'PUBLIC_PLACES/PUT_PLACE_REVIEW_SUCCESS',
  DELETE_PUBLIC_PLACE_REVIEW_SUCCESS: 'PUBLIC_PLACES/DELETE_PLACE_REVIEW_SUCCESS',
  PUT_PUBLIC_PLACE_REVIEW_REACTION_SUCCESS: 'PUBLIC_PLACES/PUT_REVIEW_REACTION_SUCCESS',
} as const;
const types = PUBLIC_PLACES_ACTION_TYPES;

export const postPhotoSuccess = createAction<{ id: string; photo: Photo }>(
  types.POST_PUBLIC_PLACE_PHOTO_SUCCESS,
);
/** Brings the whole place, the user's review in it. */
export const putPlaceReviewSuccess = createAction<{ res: Item; placeId: string; editMode?: boolean }>(
  types.PUT_PUBLIC_PLACE_REVIEW_SUCCESS,
);
export const deletePlaceReviewSuccess = createAction<{ placeId: string; reviewId: string }>(
  types.DELETE_PUBLIC_PLACE_REVIEW_SUCCESS,
);
export const putReviewReactionSuccess = createAction<{ res: Review; placeId: string; reviewId: string }>(
  types.PUT_PUBLIC_PLACE_REVIEW_REACTION_SUCCESS,
);
