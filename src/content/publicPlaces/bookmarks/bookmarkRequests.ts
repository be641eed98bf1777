import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { fetchOpts } from '@/core/rest/storeRequests';
import { type Bookmark, type BookmarkPlaceType, BookmarkPlaceTypes } from './bookmark';

// Sent at once. Bookmarks don't wait in the outbox: without a connection there are no public places to keep.

const { DELETE, GET, PUT } = HTTP_METHODS;
const own = () => `${API.API_LIST.REST}/user/bookmarks`;
const batches = () => `${API.API_LIST.REST}/batches/bookmarks`;

export const callGetBookmarks = (ofPartner = false) => {
  const type = ofPartner ? BookmarkPlaceTypes.NavilyPublicPlace : BookmarkPlaceTypes.PublicPlace;
  return networkRequest<Bookmark[]>(`${own()}/types/${type}`, GET, fetchOpts(GET), { limit: 1000 });
};

export const callPostBookmark = (
  object_id: string | undefined,
  object_type: BookmarkPlaceType = BookmarkPlaceTypes.PublicPlace,
  object_category?: string,
) => networkRequest<Bookmark>(own(), PUT, fetchOpts(PUT, { object_id, object_type, object_category }));

export const callDeleteBookmark = (id: string) =>
  networkRequest(`${own()}/${encodeURIComponent(id)}`, DELETE, fetchOpts(DELETE));

export const callDeleteBookmarksEffect = (ids: string[], permanently: boolean) =>
  networkRequest(`${batches()}?delete_permanently=${permanently}`, DELETE, fetchOpts(DELETE, ids));

export const callRestoreBookmarksEffect = (ids: string[]) =>
  networkRequest(`${batches()}/restore`, PUT, fetchOpts(PUT, ids));
