import type { TextKey, TextLookup } from '@/i18n/texts';
import { dmsToDecimal } from '@/measures/coordinates';
import { PLACE_CATEGORIES_MAP } from '../../places/categories';
import type { PublicPlace } from '../publicPlaceFeature';
import type { Amenity, NavilyPlace, PartnerFields } from './partnerPlace';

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

const readDms = (text = ''): number[] | undefined => {
  const angles = [...text.matchAll(/(\d+)\D+(\d+)\D+(\d+(?:\.\d+)?)[^\dNSEW]*([NSEW])/gi)];
  const angle = (letters: string) => {
    const [, degrees = '', minutes = '', seconds = '', letter = ''] =
      angles.find(([, , , , found = '']) => letters.includes(found.toUpperCase())) ?? [];
    return letter && dmsToDecimal(degrees, minutes, seconds, /[SW]/i.test(letter) ? '-' : '');
  };
  const [longitude, latitude] = [angle('EW'), angle('NS')];
  return typeof longitude === 'number' && typeof latitude === 'number' ? [longitude, latitude] : undefined;
};

const positionOf = ({ coordinate, dms }: NavilyPlace) =>
  coordinate ? [coordinate.longitude, coordinate.latitude] : readDms(dms);

const ratingOf = ({ rating }: NavilyPlace) => (typeof rating === 'number' ? rating : rating?.general);

/** The mean of ours and the partner's, where the partner has one. */
export const getComputedRating = (own?: number, partner?: number) =>
  partner && own !== undefined ? (own + partner) / 2 : (own ?? partner);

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
      geometry: position && { type: 'Point', coordinates: position },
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
