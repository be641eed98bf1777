import {
  deletePlaceReviewSuccess,
  postPhotoSuccess,
  putPlaceReviewSuccess,
  putReviewReactionSuccess,
} from '@/content/publicPlaces/publicPlacesActions';
import type { Cases } from '@/core/items/listReducer';
import type { Review } from '@/core/items/photos';
import { isSelected, withImages } from './selectedImages';
import type { SelectionState } from './selectionState';

const withReviews = (
  state: SelectionState,
  id: string,
  change: (reviews: Review[]) => Review[],
): SelectionState =>
  isSelected(state, id) && state.item?.reviews
    ? { ...state, item: { ...state.item, reviews: change(state.item.reviews) } }
    : state;

/** What users write and photograph about the selected public place. */
export const describeReviews = (on: Cases<SelectionState>) => {
  on(postPhotoSuccess, (state, { payload: { id, photo } }) =>
    withImages(state, id, (images) => images && [photo, ...images]),
  );
  on(putPlaceReviewSuccess, (state, { payload: { placeId, res } }) =>
    isSelected(state, placeId) && state.item?.reviews ? { ...state, item: res } : state,
  );
  on(deletePlaceReviewSuccess, (state, { payload: { placeId, reviewId } }) =>
    withReviews(state, placeId, (reviews) => reviews.filter(({ _id }) => _id !== reviewId)),
  );
  on(putReviewReactionSuccess, (state, { payload: { placeId, reviewId, res } }) =>
    withReviews(state, placeId, (reviews) => [...reviews.filter(({ _id }) => _id !== reviewId), res]),
  );
};
