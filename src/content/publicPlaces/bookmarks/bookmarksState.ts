import { createAction } from '@reduxjs/toolkit';
import { createListReducer } from '@/core/items/listReducer';
import { logoutSuccess } from '@/core/session/authActions';
import { type Bookmark, bookmarkIdOf } from './bookmark';

export const BOOKMARKS_ACTION_TYPES = {
  GET_BOOKMARKS_REQUEST: 'BOOKMARKS/GET_BOOKMARKS_REQUEST',
  GET_BOOKMARKS_SUCCESS: 'BOOKMARKS/GET_BOOKMARKS_SUCCESS',
  GET_BOOKMARKS_FAILURE: 'BOOKMARKS/GET_BOOKMARKS_FAILURE',
  POST_BOOKMARKS_REQUEST: 'BOOKMARKS/POST_BOOKMARKS_REQUEST',
  POST_BOOKMARKS_SUCCESS: 'BOOKMARKS/POST_BOOKMARKS_SUCCESS',
  POST_BOOKMARKS_FAILURE: 'BOOKMARKS/POST_BOOKMARKS_FAILURE',
  DELETE_BOOKMARKS_REQUEST: 'BOOKMARKS/DELETE_BOOKMARKS_REQUEST',
  DELETE_BOOKMARKS_SUCCESS: 'BOOKMARKS/DELETE_BOOKMARKS_SUCCESS',
  DELETE_BOOKMARKS_FAILURE: 'BOOKMARKS/DELETE_BOOKMARKS_FAILURE',
  RESTORE_BOOKMARKS_REQUEST: 'BOOKMARKS/RESTORE_BOOKMARKS_REQUEST',
  RESTORE_BOOKMARKS_SUCCESS: 'BOOKMARKS/RESTORE_BOOKMARKS_SUCCESS',
  RESTORE_BOOKMARKS_FAILURE: 'BOOKMARKS/RESTORE_BOOKMARKS_FAILURE',
} as const;
const types = BOOKMARKS_ACTION_TYPES;

const withBookmarks = (bookmarks: Bookmark[]) => ({ payload: { bookmarks } });
/** Beside an error's message stands the error itself, for the makers. */
const withError = (error: unknown, cause?: unknown) => ({ payload: { error }, meta: { error: cause } });

export const getBookmarksRequest = createAction(types.GET_BOOKMARKS_REQUEST);
export const getBookmarksSuccess = createAction(types.GET_BOOKMARKS_SUCCESS, withBookmarks);
export const getBookmarksFailure = createAction(types.GET_BOOKMARKS_FAILURE, withError);
export const postBookmarksRequest = createAction(types.POST_BOOKMARKS_REQUEST);
export const postBookmarksSuccess = createAction(types.POST_BOOKMARKS_SUCCESS, (bookmark: Bookmark) => ({
  payload: { bookmark },
}));
export const postBookmarksFailure = createAction(types.POST_BOOKMARKS_FAILURE, withError);
export const deleteBookmarksRequest = createAction(types.DELETE_BOOKMARKS_REQUEST);
export const deleteBookmarksSuccess = createAction(types.DELETE_BOOKMARKS_SUCCESS, withBookmarks);
export const deleteBookmarksFailure = createAction(types.DELETE_BOOKMARKS_FAILURE, withError);
export const restoreBookmarksRequest = createAction(types.RESTORE_BOOKMARKS_REQUEST);
export const restoreBookmarksSuccess = createAction(types.RESTORE_BOOKMARKS_SUCCESS, withBookmarks);
export const restoreBookmarksFailure = createAction(types.RESTORE_BOOKMARKS_FAILURE, withError);

interface BookmarksState {
  bookmarks: Bookmark[];
  loading: boolean;
  error?: unknown;
}

const initialState: BookmarksState = { bookmarks: [], loading: false };

const startLoading = (state: BookmarksState): BookmarksState => ({
  ...state,
  loading: true,
  error: undefined,
});
const replaceAll = (
  state: BookmarksState,
  { payload }: { payload: { bookmarks: Bookmark[] } },
): BookmarksState => ({ ...state, loading: false, bookmarks: payload.bookmarks });
const fail = (state: BookmarksState, { payload }: { payload: { error: unknown } }): BookmarksState => ({
  ...state,
  loading: false,
  error: payload.error,
});

export const bookmarksReducer = createListReducer(initialState, (on) => {
  on(logoutSuccess, () => initialState);
  on(getBookmarksRequest, startLoading);
  on(postBookmarksRequest, startLoading);
  on(deleteBookmarksRequest, startLoading);
  on(restoreBookmarksRequest, startLoading);
  on(getBookmarksSuccess, replaceAll);
  on(deleteBookmarksSuccess, replaceAll);
  on(restoreBookmarksSuccess, replaceAll);
  on(postBookmarksSuccess, (state, { payload }) => ({
    ...state,
    loading: false,
    // A second press on the button brings the same bookmark again.
    bookmarks: [
      ...state.bookmarks.filter((known) => bookmarkIdOf(known) !== bookmarkIdOf(payload.bookmark)),
      payload.bookmark,
    ],
  }));
  on(getBookmarksFailure, fail);
  on(postBookmarksFailure, fail);
  on(deleteBookmarksFailure, fail);
  on(restoreBookmarksFailure, fail);
});
