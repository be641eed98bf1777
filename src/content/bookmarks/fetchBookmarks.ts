import { API, HTTP_METHODS, networkRequest } from '@/app/rest';
import { getUserToken } from '@/app/rest/userTokens';
import type { AppThunk } from '@/app/store/types';
import { download } from '../download';
import { type Bookmark, BookmarkPlaceTypes } from './bookmark';
import { getBookmarksFailure, getBookmarksRequest, getBookmarksSuccess } from './bookmarksState';

export const callGetBookmarks = (token: string, ofPartner = false) => {
  const type = ofPartner ? BookmarkPlaceTypes.NavilyPublicPlace : BookmarkPlaceTypes.PublicPlace;
  const url = `${API.API_LIST.REST}/user/bookmarks/types/${type}`;
  return networkRequest<Bookmark[]>(url, HTTP_METHODS.GET, { token }, { limit: 1000 });
};

/** Replaces the whole list by the cloud's: bookmarks of our own public places first, then the partner's. */
export const getBookmarks = (): AppThunk<Promise<void>> =>
  download({
    request: getBookmarksRequest,
    fetch: async (state) => {
      const token = getUserToken(state);
      // The partner's places aren't part of the answer: their bookmarks show once the partner has been asked.
      const lists = await Promise.all([callGetBookmarks(token), callGetBookmarks(token, true)]);
      return lists.flat();
    },
    success: getBookmarksSuccess,
    failure: getBookmarksFailure,
  });
