import type { SelectedGeometry, SelectedItem } from '@/chart/selection/selectedItem';
import type { PointGeometry } from '@/measures/geodesy';
import { PLACE_TYPES } from '../places/place';
import type { PublicPlace } from './publicPlace';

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

/** What a list, a search or the user's collection tells of a public place. */
export interface ListedPlace {
  /** Only what the user has saved names it twice. */
  _id?: string;
  id?: string;
  name?: string;
  category?: string;
  category_id?: string;
  categoryId?: string;
  navily_id?: string;
  rating?: number;
  promoted?: boolean;
  deleted?: boolean;
  bookmark_id?: string;
}

/** Stands in for a place until all of it has come. */
export const constructPublicPlacePartial = (
  geometry: SelectedGeometry | undefined,
  { id, name, category, rating, promoted, deleted, bookmark_id }: ListedPlace,
): SelectedItem & Pick<PublicPlace, 'rating' | 'promoted' | 'bookmark_id'> => ({
  _id: id,
  name,
  category_id: category,
  rating,
  promoted,
  deleted,
  bookmark_id,
  geometry,
  item_type: PLACE_TYPES.PUBLIC_PLACE_PARTIAL,
});
