import type { PointGeometry } from '@/measures/geodesy';

export interface Amenity {
  key: string;
  name: string;
  isAvailable: boolean;
}

interface PartnerPhoto {
  id?: string | number;
  url: string;
}

/** What its users say of a place. */
export interface NavilyComment {
  author?: CommentAuthor;
  message?: { original?: string; translated?: string; originalLanguage?: string };
  /** Stars, from 1 to 5. */
  note?: number;
  updatedAt?: string;
}

export interface CommentAuthor {
  firstName?: string;
  lastName?: string;
  avatarUrl?: string;
  /** Metres. */
  boat?: { name?: string; type?: string; length?: number };
}

/** An entry of the partner's answer to a search. */
export interface NavilySearchResult {
  id: number;
  kind: string;
  name?: string;
  coordinate: { longitude: number; latitude: number };
  rating?: number;
  counts?: { comments?: number };
  media?: Record<string, unknown>;
  published?: boolean;
}

/** A place as the partner's cruising guide tells it. What isn't named here passes through. */
export interface NavilyPlace {
  id: string | number;
  kind?: string;
  name?: string;
  coordinate?: { longitude: number; latitude: number };
  /** The position again, as people write it. Some places have nothing else. */
  dms?: string;
  /** An anchorage has one rating, a port several. */
  rating?: number | { general?: number };
  /** What there is, as the partner sends it … */
  equipments?: Amenity[];
  /** … and as a public place carries it. */
  amenities?: Amenity[];
  seabeds?: string[];
  medias?: PartnerPhoto[];
  comments?: NavilyComment[];
  phone?: string;
  /** How many berths a port has, how deep a boat may go there, how long it may be (metres), and the radio channel. */
  placeNumber?: number | string;
  maxDraft?: number | string;
  maxLength?: number | string;
  vhf?: number | string;
  [field: string]: unknown;
}

/** What the guide adds to a public place. */
export interface PartnerFields {
  navily_id?: string;
  navilyData?: NavilyPlace;
  /** Ours and the partner's together. */
  computedAvgRating?: number;
  name?: string;
  category?: string;
  category_id?: string;
  geometry?: PointGeometry & { type?: 'Point' };
}
