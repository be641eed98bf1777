import type { PointGeometry, Position } from '@/measures/geodesy';
import { validatePlaceIntroduction, validatePublicPlaceName, validateWebsite } from '@/measures/validators';
import { getGeometryPoint } from './partner/partnerData';
import type { PublicPlace } from './publicPlace';
import type { CategoryChoice } from './publicPlaceFields';

// What users send of a place that they know: a new one, or changes to one that is there.

/** An entry of the list of tags to tick. */
export interface TagChoice {
  /** The tag's id. */
  name: string;
  isSelected: boolean;
}

/** A place as its form keeps it. */
export interface NewPublicPlace {
  name: string;
  category: CategoryChoice;
  tags: TagChoice[];
  geometry: { coordinates: Position };
  description?: string;
  phone_number?: string;
  website?: string;
}

/** A new place as the cloud takes it. */
export interface PublicPlaceBody {
  name: string;
  category: string;
  zoomlevel: number;
  geometry: PointGeometry & { type: 'Point' };
  tags?: string[];
  description?: string;
  phone_number?: string;
  website?: string;
  is_home_harbour?: true;
}

export const getTagsForPublicPlace = (choices: readonly TagChoice[]): string[] =>
  choices.flatMap(({ name, isSelected }) => (isSelected ? [name] : []));

export const constructNewPublicPlace = (place: NewPublicPlace): PublicPlaceBody => ({
  ...place,
  zoomlevel: 14,
  category: place.category.category_id,
  tags: getTagsForPublicPlace(place.tags),
  geometry: getGeometryPoint(...place.geometry.coordinates),
});

interface ChangedFields {
  name: string;
  phone_number?: string;
  website?: string;
  description?: string;
  tags: TagChoice[];
  category_id?: string;
}

/** The form can't move a place. */
export const constructChangeRequestForPublicPlace = (
  { geometry }: Pick<PublicPlace, 'geometry'>,
  { name, phone_number, website, description, tags, category_id }: ChangedFields,
) => ({
  message: 'user-edit',
  properties: {
    name,
    tags: getTagsForPublicPlace(tags),
    category: category_id,
    phone_number,
    website,
    description,
    geometry,
    zoomlevel: 12,
  },
});
export type PublicPlaceChangeRequest = ReturnType<typeof constructChangeRequestForPublicPlace>;

// Only the name is required.

export const isWebsiteValid = (text?: string): boolean => !text || validateWebsite(text);
export const isIntroValid = (text?: string): boolean => !text || validatePlaceIntroduction(text);
/** Tells a number from a word; how numbers are written differs from country to country. */
export const isPhoneValid = (text?: string): boolean => !text || /^\s*[+-]?\d/.test(text);

export const isAllPublicPlaceInputValid = (name: string, phone?: string, website?: string, intro?: string) =>
  validatePublicPlaceName(name).isValid &&
  isPhoneValid(phone) &&
  isWebsiteValid(website) &&
  isIntroValid(intro);
