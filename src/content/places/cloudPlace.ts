import { PLACE_CATEGORIES, type PlaceCategory } from './categories';
import { PLACE_TYPES, type Place } from './place';
import { ORVANE_TO_ZORVIK_CONVERSION_MAP, PLACE_CATEGORY_FALLBACK } from './placeDefaults';

const categories: ReadonlySet<string | undefined> = new Set(PLACE_CATEGORIES);
const isKnown = (id: string | undefined): id is PlaceCategory => categories.has(id);

/** Makes a place from the cloud one of ours. Older categories can be converted to the devices' symbols. */
export const typeAndValidatePlace = (place: Place, convert: boolean): Place => {
  const { category_id: id } = place;
  const known = isKnown(id) ? id : PLACE_CATEGORY_FALLBACK;
  return {
    ...place,
    item_type: PLACE_TYPES.PLACE,
    category_id: (convert && ORVANE_TO_ZORVIK_CONVERSION_MAP[known]) || known,
  };
};
