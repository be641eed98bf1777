import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/app/store/types';
import { getPublicPlaceBookmarks } from '../bookmarks/bookmarksSelectors';
import { newestFirst } from '../newestFirst';
import { getSavedPlaces } from '../shares/sharesSelectors';
import type { Place } from './place';

/** From here on, `flags` belong to points of chartplotters' routes, which share the list with the places. */
const FIRST_ROUTE_POINT_FLAG = 4;

const isInUse = ({ deleted }: Place) => !deleted;

/** Everything: route points and the bin too. */
export const getPlacesArray = (state: RootState) => state.places.places;

export const getNonRoutePlaces = createSelector(getPlacesArray, (places) =>
  places.filter(({ flags }) => flags !== undefined && flags < FIRST_ROUTE_POINT_FLAG),
);

/** Own places, then bookmarks, then places saved from shares. */
export const getAllPlaces = createSelector(
  getNonRoutePlaces,
  getPublicPlaceBookmarks,
  getSavedPlaces,
  (own, bookmarks, saved): Place[] => [...own, ...bookmarks, ...saved],
);
export const getAllDeletedPlaces = createSelector(getAllPlaces, (places) =>
  places.filter(({ deleted }) => deleted),
);
export const getAllNonDeletedPlaces = createSelector(getAllPlaces, (places) => places.filter(isInUse));
export const getNonRouteAndSavedPlaces = createSelector(
  getNonRoutePlaces,
  getSavedPlaces,
  (own, saved): Place[] => [...own, ...saved].filter(isInUse),
);

export const getPlaces = createSelector(getNonRoutePlaces, newestFirst);
export const getPlacesWithoutBookmarks = createSelector(getNonRouteAndSavedPlaces, newestFirst);

export const getCheckedPlaces = (places: Place[]) => places.map((place) => ({ ...place, isChecked: true }));

export const getPlaceById = (state: RootState, id: string) =>
  getPlacesArray(state).find(({ _id }) => _id === id);
export const getPlaceCoordinatesById = (state: RootState, id: string) =>
  getPlaceById(state, id)?.geometry?.coordinates ?? null;

/** What a new place starts with. A saved place stands first until the cloud has answered. */
export const getLastSavedPlaceCategory = (state: RootState) => getPlacesArray(state)[0]?.category_id ?? null;
export const getLastSavedPlaceColorId = (state: RootState) => getPlacesArray(state)[0]?.color_id ?? null;

export const getHaveCreatedPlace = (state: RootState) => getPlacesArray(state).length > 0;
export const getIsPlacesLoading = (state: RootState) => state.places.loading;
export const getPlacesLastCloudSyncTime = (state: RootState) => state.places.last_cloud_sync_at;
