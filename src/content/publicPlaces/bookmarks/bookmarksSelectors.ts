import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { PLACE_TYPES, type Place } from '../../places/place';
import { type Bookmarkable, isBookmarkOf } from './bookmark';

/** A bookmarked place among the user's places. */
interface PlaceBookmark extends Place {
  bookmark_id: string;
  /** When it was bookmarked. */
  created?: string;
}

export const getBookmarks = (state: RootState) => state.bookmarks;
export const getIsBookmarksLoading = (state: RootState) => state.bookmarks.loading;

export const getPublicPlaceBookmarks = createSelector(
  (state: RootState) => state.bookmarks.bookmarks,
  (bookmarks): PlaceBookmark[] =>
    bookmarks.flatMap(({ id, object_id, public_place: place, created_at, deleted }) =>
      place
        ? {
            ...place,
            _id: object_id,
            bookmark_id: id,
            created: created_at,
            title: place.name,
            item_type: PLACE_TYPES.PUBLIC_BOOKMARK,
            deleted,
          }
        : [],
    ),
);

export const getBookmarkById = (state: RootState, id: string) =>
  getPublicPlaceBookmarks(state).find(({ _id }) => _id === id);

const bookmarkOf = (state: RootState, item: Bookmarkable) =>
  state.bookmarks.bookmarks.find(isBookmarkOf(item));

const BOOKMARKABLE: readonly unknown[] = [
  PLACE_TYPES.PUBLIC_PLACE,
  PLACE_TYPES.PUBLIC_BOOKMARK,
  PLACE_TYPES.PUBLIC_PLACE_PARTIAL,
  PLACE_TYPES.NAVILY_PUBLIC_PLACE,
  PLACE_TYPES.NAVILY_PUBLIC_BOOKMARK,
];

/** Bookmarks in the bin count too. */
export const getIsItemBookmarked = (item: Bookmarkable, state: RootState): boolean =>
  BOOKMARKABLE.includes(item.item_type) && Boolean(bookmarkOf(state, item));

export const getIsBookmarkDeleted = (item: Bookmarkable, state: RootState): boolean | undefined =>
  item.deleted || bookmarkOf(state, item)?.deleted;
