import type { PublicPlace } from '../publicPlace';

export const BookmarkPlaceTypes = {
  PublicPlace: 'public_place',
  /** Of the partner's cruising guide. */
  NavilyPublicPlace: 'navily_public_place',
} as const;
export type BookmarkPlaceType = (typeof BookmarkPlaceTypes)[keyof typeof BookmarkPlaceTypes];

/** Keeps a public place in the user's own collection without copying it. */
export interface Bookmark {
  id: string;
  _id?: string;
  /** The place's id, with the partner or in our own cloud. */
  object_id: string;
  object_type: BookmarkPlaceType;
  object_category?: string;
  created_at?: string;
  /** In the bin. */
  deleted?: boolean;
  /** The cloud sends its own places along; the partner's are added here. */
  public_place?: PublicPlace;
}

/** The cloud gives the id under either name. */
export const bookmarkIdOf = ({ _id, id }: Bookmark) => _id ?? id;

/** Anything that a bookmark may stand for. The partner's places have an id of the partner's. */
export interface Bookmarkable {
  _id?: string;
  item_type?: string;
  bookmark_id?: string;
  deleted?: boolean;
  navily_id?: string;
  navilyData?: { id?: string | number };
}

export const partnerIdOf = ({ navily_id, navilyData }: Bookmarkable) =>
  navily_id || (navilyData?.id === undefined ? undefined : String(navilyData.id));

/** Tells the bookmarks of a place: some were made by our id of it, and some by the partner's. */
export const isBookmarkOf = (place: Bookmarkable) => {
  const ids = [place.bookmark_id, place._id, partnerIdOf(place)].filter(Boolean);
  return (bookmark: Bookmark): boolean =>
    [bookmarkIdOf(bookmark), bookmark.object_id, partnerIdOf({ ...bookmark.public_place })].some((id) =>
      ids.includes(id),
    );
};
