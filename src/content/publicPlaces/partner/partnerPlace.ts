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
