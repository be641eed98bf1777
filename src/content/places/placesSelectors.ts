import { createSelector } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import { getSelectedItem, getSelectedItems } from '@/chart/selection/selectionSelectors';
import { getItemVisibility, RuROFlag } from '@/core/items/itemVisibility';
import type { RootState } from '@/core/store/types';
import { newestFirst } from '../items/newestFirst';
import { getSavedPlaces } from '../items/shares/sharesSelectors';
import { getPublicPlaceBookmarks } from '../publicPlaces/bookmarks/bookmarksSelectors';
import type { Place } from './place';

const isInUse = ({ deleted }: Place) => !deleted;

/** Everything: route points and the bin too. */
export const getPlacesArray = (state: RootState) => state.places.places;

export const getNonRoutePlaces = createSelector(getPlacesArray, (places) =>
  // Points of chartplotters' routes share the list with the places. Their flags are the higher ones.
  places.filter(({ flags }) => flags !== undefined && flags < RuROFlag.HideRoutePoint),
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

const isHidden = (place: Place) => !getItemVisibility(place);

/**
 * Makes a selector of the places that the chart draws: those that aren't hidden, and hidden ones while they are
 * selected. A selection that uncovers nothing leaves the list the same object.
 */
export const getVisiblePlaces = (inBin: boolean) => {
  const getCandidates = inBin ? getAllDeletedPlaces : getAllNonDeletedPlaces;
  const getHidden = createSelector(getCandidates, (places) => places.filter(isHidden));
  const getShown = createSelector(getCandidates, getHidden, (places, hidden) =>
    hidden.length === 0 ? places : places.filter((place) => !isHidden(place)),
  );
  const getUncovered = createSelector(
    [getHidden, getSelectedItem, getSelectedItems],
    (hidden, item, items) => {
      const bookmarkId = item && 'bookmark_id' in item ? item.bookmark_id : undefined;
      const selected = new Set([item?._id, bookmarkId, ...items.map(({ _id }) => _id)]);
      return hidden.filter(({ _id }) => _id && selected.has(_id));
    },
    { memoizeOptions: { resultEqualityCheck: shallowEqual } },
  );
  return createSelector([getCandidates, getShown, getUncovered], (places, shown, uncovered) =>
    uncovered.length === 0 ? shown : places.filter((place) => !isHidden(place) || uncovered.includes(place)),
  );
};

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
