import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { fetchOptsWithToken } from '@/core/rest/storeRequests';
import { expectItems } from '../../items/download';
import { type Bookmark, type BookmarkPlaceType, BookmarkPlaceTypes } from './bookmark';

// Sent at once. Bookmarks don't wait in the outbox: without a connection there are no public places to keep.

const { DELETE, GET, PUT } = HTTP_METHODS;
const own = () => `${API.API_LIST.REST}/user/bookmarks`;
const batches = () => `${API.API_LIST.REST}/batches/bookmarks`;

export const callGetBookmarks = async (ofPartner = false) => {
  const type = ofPartner ? BookmarkPlaceTypes.NavilyPublicPlace : BookmarkPlaceTypes.PublicPlace;
  return expectItems(
    'bookmarks',
    await networkRequest<Bookmark[]>(`${own()}/types/${type}`, GET, fetchOptsWithToken(GET), { limit: 1000 }),
  );
};

export const callPostBookmark = (
  object_id: string | undefined,
  object_type: BookmarkPlaceType = BookmarkPlaceTypes.PublicPlace,
  object_category?: string,
) =>
  networkRequest<Bookmark>(own(), PUT, fetchOptsWithToken(PUT, { object_id, object_type, object_category }));

export const callDeleteBookmark = (id: string) =>
  networkRequest(`${own()}/${encodeURIComponent(id)}`, DELETE, fetchOptsWithToken(DELETE));

export const callDeleteBookmarksEffect = (ids: string[], permanently: boolean) =>
  networkRequest(`${batches()}?delete_permanently=${permanently}`, DELETE, fetchOptsWithToken(DELETE, ids));

export const callRestoreBookmarksEffect = (ids: string[]) =>
  networkRequest(`${batches()}/restore`, PUT, fetchOptsWithToken(PUT, ids));
