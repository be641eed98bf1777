import { createSelector } from '@reduxjs/toolkit';
import { getItemVisibility } from '@/core/items/itemVisibility';
import { createListReducer } from '@/core/items/listReducer';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import type { PublicPlace, PublicPlaceReview } from './publicPlace';
import * as actions from './publicPlacesActions';

interface PublicPlacesState {
  /** Those that the user has opened, the last one at the end. */
  places: PublicPlace[];
  loading: boolean;
  error?: unknown;
  /** By the ids of places without photos, the names of the pictures that stand in for them. */
  imageCache: Partial<Record<string, string>>;
}
const initialState: PublicPlacesState = { places: [], loading: false, imageCache: {} };

/** Of the places that only the partner knows there is one: they have no id. */
const withNewest = (places: PublicPlace[], id: string | undefined, place: PublicPlace) => [
  ...places.filter(({ _id }) => _id !== id),
  place,
];

const change = (
  state: PublicPlacesState,
  id: string,
  changed: (place: PublicPlace) => PublicPlace,
): PublicPlacesState => {
  const place = state.places.find(({ _id }) => _id === id);
  return place ? { ...state, places: withNewest(state.places, id, changed(place)) } : state;
};
const changeReviews = (
  state: PublicPlacesState,
  id: string,
  changed: (reviews: PublicPlaceReview[]) => PublicPlaceReview[],
): PublicPlacesState => ({
  ...change(state, id, (place) =>
    place.reviews?.length ? { ...place, reviews: changed(place.reviews) } : place,
  ),
  loading: false,
});

const startLoading = (state: PublicPlacesState): PublicPlacesState => ({ ...state, loading: true });
const fail = (
  state: PublicPlacesState,
  { payload: { error } }: { payload: { error: unknown } },
): PublicPlacesState => ({ ...state, loading: false, error });

export const publicPlacesReducer = createListReducer(initialState, (on) => {
  on(logoutSuccess, () => initialState);

  on(actions.getPublicPlaceRequest, startLoading);
  on(actions.putPublicPlaceReviewRequest, startLoading);
  on(actions.deletePublicPlaceReviewRequest, startLoading);
  on(actions.putPublicPlaceReviewReactionRequest, startLoading);
  on(actions.getPublicPlaceFailure, fail);
  on(actions.putPublicPlaceReviewFailure, fail);
  on(actions.deletePublicPlaceReviewFailure, fail);
  on(actions.putPublicPlaceReviewReactionFailure, fail);

  on(actions.getPublicPlaceSuccess, (state, { payload: { place } }) => ({
    ...state,
    places: withNewest(state.places, place._id, place),
    loading: false,
  }));
  on(actions.putPublicPlaceReviewSuccess, (state, { payload: { res, placeId } }) => ({
    ...state,
    places: withNewest(state.places, placeId, res),
    loading: false,
  }));
  on(actions.deletePublicPlaceReviewSuccess, (state, { payload: { placeId, reviewId } }) =>
    changeReviews(state, placeId, (reviews) => reviews.filter(({ _id }) => _id !== reviewId)),
  );
  on(actions.putPublicPlaceReviewReactionSuccess, (state, { payload: { res, placeId, reviewId } }) =>
    changeReviews(state, placeId, (reviews) => [...reviews.filter(({ _id }) => _id !== reviewId), res]),
  );
  on(actions.postPhotoSuccess, (state, { payload: { id, photo } }) =>
    change(state, id, (place) => ({ ...place, images: [photo, ...(place.images ?? [])] })),
  );
  on(actions.updatePublicPlacesImageCache, (state, { payload: { imageId, image } }) => ({
    ...state,
    imageCache: { ...state.imageCache, [imageId]: image },
  }));
});

export const getPublicPlacesImageCache = (state: RootState) => state.publicPlaces.imageCache;
export const getAllPublicPlaces = (state: RootState) => state.publicPlaces.places;
export const getPublicPlaceById = (state: RootState, id: string) =>
  getAllPublicPlaces(state).find(({ _id }) => _id === id);
export const getVisiblePublicPlaces = createSelector(getAllPublicPlaces, (places) =>
  places.filter((place) => getItemVisibility(place)),
);
