import type { TextKey, TextLookup } from '@/i18n/texts';
import { dmsToDecimal } from '@/measures/coordinates';
import type { Position } from '@/measures/geodesy';
import { PLACE_CATEGORIES_MAP } from '../../places/categories';
import { PLACE_TYPES } from '../../places/place';
import type { PublicPlace } from '../publicPlace';
import type { Amenity, NavilyPlace, NavilySearchResult, PartnerFields } from './partnerPlace';

/** The partner's words for the two kinds of places that it knows, by our categories. */
export const NavilyPlaceCategoryType = { Anchoring: 'mooring', Marina: 'port' } as const;

/** Asks for photos of that many pixels. */
const DEFAULT_IMAGE_SIZE = 512;
const SIZE = `?size=${DEFAULT_IMAGE_SIZE}`;
const withSize = (url: string) => (url.endsWith(SIZE) ? url : url + SIZE);

/** What an anchorage may have, in the order in which it is shown. */
const anchoringAmenitiesKeys: readonly (readonly [flag: string, label: TextKey])[] = [
  ['hasBeach', 'beach_amenity'],
  ['hasDock', 'dock_amenity'],
  ['hasElectricity', 'electricity_amenity'],
  ['hasGuestBuoy', 'guest_buoy_amenity'],
  ['hasHawser', 'hawser_amenity'],
  ['hasMooringBuoy', 'mooring_buoy_amenity'],
  ['hasPontoon', 'pontoon_amenity'],
  ['hasShops', 'shop_amenity'],
  ['hasWaterSource', 'water_amenity'],
];

const readDms = (text = ''): Position | undefined => {
  const angles = [...text.matchAll(/(\d+)\D+(\d+)\D+(\d+(?:\.\d+)?)[^\dNSEW]*([NSEW])/gi)];
  const angle = (letters: string) => {
    const [, degrees = '', minutes = '', seconds = '', letter = ''] =
      angles.find(([, , , , found = '']) => letters.includes(found.toUpperCase())) ?? [];
    return letter && dmsToDecimal(degrees, minutes, seconds, /[SW]/i.test(letter) ? '-' : '');
  };
  const [longitude, latitude] = [angle('EW'), angle('NS')];
  return typeof longitude === 'number' && typeof latitude === 'number' ? [longitude, latitude] : undefined;
};

const positionOf = ({ coordinate, dms }: NavilyPlace): Position | undefined =>
  coordinate ? [coordinate.longitude, coordinate.latitude] : readDms(dms);

export const getGeometryPoint = (longitude: number, latitude: number) => ({
  type: 'Point' as const,
  coordinates: [longitude, latitude],
});

export const ratingOf = ({ rating }: NavilyPlace) => (typeof rating === 'number' ? rating : rating?.general);

/** The mean of ours and the partner's. Stars begin at 1: a side that has 0, or nothing, has no rating yet. */
export const getComputedRating = (own?: number, partner?: number) =>
  own && partner ? (own + partner) / 2 : partner || own;

const amenitiesOf = (place: NavilyPlace, texts: TextLookup, category?: string): Amenity[] =>
  category === PLACE_CATEGORIES_MAP.ANCHORING
    ? anchoringAmenitiesKeys.map(([key, label]) => ({
        key,
        name: texts.t(label),
        isAvailable: Boolean(place[key]),
      }))
    : (place.equipments ?? place.amenities ?? []);

/**
 * What the partner knows, as a public place carries it; also from what a public place has carried before. A place
 * of our own keeps its name, kind and position.
 */
export const getComputedNavilyData = (
  partner: NavilyPlace,
  own: PublicPlace | undefined,
  texts: TextLookup,
  category?: string,
): PartnerFields => {
  const { equipments: _asAmenities, ...fields } = partner;
  const id = String(partner.id);
  const position = positionOf(partner);
  return {
    ...(!own && {
      category,
      category_id: category,
      name: partner.name || (category && texts.lookUp(category)),
      geometry: position && getGeometryPoint(...position),
    }),
    navily_id: id,
    computedAvgRating: getComputedRating(own?.reviews_avg, ratingOf(partner)),
    navilyData: {
      ...fields,
      id,
      amenities: amenitiesOf(partner, texts, category),
      seabeds: partner.seabeds ?? [],
      medias: (partner.medias ?? []).map((photo) => ({ ...photo, url: withSize(photo.url) })),
    },
  };
};

const categoryOf = (kind: string): string | undefined => {
  const { Anchoring, Marina } = NavilyPlaceCategoryType;
  return { [Anchoring]: PLACE_CATEGORIES_MAP.ANCHORING, [Marina]: PLACE_CATEGORIES_MAP.MARINA }[kind];
};

/** What a search has found, as public places. Only the partner knows them, so they have no id of ours. */
export const getReadableResults = (
  results: readonly NavilySearchResult[] = [],
  texts?: TextLookup,
): PublicPlace[] =>
  results.map(({ id, kind, name, coordinate, rating, counts, media, published = true }) => {
    const category = categoryOf(kind);
    return {
      geometry: getGeometryPoint(coordinate.longitude, coordinate.latitude),
      navily_id: String(id),
      category,
      category_id: category,
      item_type: PLACE_TYPES.PUBLIC_PLACE,
      reviews_avg: rating,
      reviews_count: counts?.comments,
      navilyMedia: media,
      name: name || (category && texts?.lookUp(category)),
      published,
    };
  });

/** Our own places with what a search at the partner's has told of the same ones. */
export const getComputedPlaces = ([own, results]: readonly [
  readonly PublicPlace[],
  readonly NavilySearchResult[],
]): PublicPlace[] => {
  const found = new Map(results.map((result) => [result.id, result]));
  return own.map((place) => {
    const { media, rating, counts } = (place.navily_id && found.get(Number(place.navily_id))) || {};
    const comments = counts?.comments;
    return {
      ...place,
      navilyMedia: media,
      computedAvgRating: getComputedRating(place.reviews_avg, rating),
      computedReviewsCount:
        comments === undefined ? place.reviews_count : comments + (place.reviews_count ?? 0),
    };
  });
};
