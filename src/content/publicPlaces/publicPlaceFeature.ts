import type { PointGeometry } from '@/measures/geodesy';
import type { Place } from '../places/place';
import type { PartnerFields } from './partner/partnerPlace';

/** A harbor, anchorage or shop that everybody sees, as the cloud tells it. */
export interface PublicPlace extends Omit<Place, 'title'>, PartnerFields {
  promoted?: boolean;
  /** Others are still under review. */
  published?: boolean;
  tags?: string[];
  links?: Record<string, unknown>;
  reviews_avg?: number;
  reviews_count?: number;
  computedReviewsCount?: number;
  navilyMedia?: Record<string, unknown>;
}

const PROMOTED = 20;
const PLAIN = 14;

const toFeature = (place: PublicPlace) => {
  const { _id, name, category, category_id, adm_areas, tags, images, links, navilyMedia, navily_id } = place;
  return {
    type: 'feature' as const,
    geometry: place.geometry as PointGeometry | undefined,
    properties: {
      id: _id,
      name,
      name_id: name,
      category,
      categoryId: category_id,
      adm2: adm_areas?.adm2 ?? null,
      adm4: adm_areas?.adm4 ?? null,
      population: 10_000,
      priority: place.promoted ? PROMOTED : PLAIN,
      source: 'public_places',
      tags,
      images,
      links,
      computedAvgRating: place.computedAvgRating || place.reviews_avg,
      computedReviewsCount: place.computedReviewsCount || place.reviews_count,
      navilyMedia,
      navily_id,
    },
  };
};

/** A public place as lists and searches show it. */
export type PublicPlaceFeature = ReturnType<typeof toFeature>;

/** The published ones, promoted places first. */
export const processReverseGeocodeResults = (places: readonly PublicPlace[] = []): PublicPlaceFeature[] => {
  const features = places.filter(({ published }) => published === true).map(toFeature);
  const isPromoted = ({ properties }: PublicPlaceFeature) => properties.priority === PROMOTED;
  return [...features.filter(isPromoted), ...features.filter((feature) => !isPromoted(feature))];
};
