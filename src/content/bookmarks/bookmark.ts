import type { Place } from '../places/place';

export const BookmarkPlaceTypes = {
  PublicPlace: 'public_place',
  /** Of the partner's cruising guide. */
  NavilyPublicPlace: 'navily_public_place',
} as const;
export type BookmarkPlaceType = (typeof BookmarkPlaceTypes)[keyof typeof BookmarkPlaceTypes];

/** The place behind a bookmark. Places are named there, not titled. */
export interface BookmarkedPlace extends Place {
  name?: string;
}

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
  public_place?: BookmarkedPlace;
}
