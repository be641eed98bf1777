import type { SelectedGeometry } from '@/chart/selection/selectedItem';
import { PLACE_TYPES } from '@/content/places/place';
import { ROUTE_TYPES } from '@/content/routes/route';
import { TRACK_TYPES } from '@/content/tracks/track';
import { t } from '@/i18n/texts';

export enum SearchType {
  geocoder = 'geocoder',
  local = 'local',
}

interface ResultProperties {
  id?: string;
  name?: string;
  /** What of the user's own it is. Missing on what the geocoder found. */
  itemType?: string;
  searchType?: SearchType;
  /** Stays the same when an item that was made offline gets its id from the cloud. */
  client_id?: string;
  category_id?: string;
  color_id?: number;
  /** The kind of place that the geocoder found. */
  source?: string;
  /** Administrative areas, the smaller one in `adm4`. */
  adm2?: string | null;
  adm4?: string | null;
}

/** Something that was found by its name. */
export interface SearchResultFeature {
  type?: string;
  geometry?: SelectedGeometry;
  properties: ResultProperties;
}

/** The source of harbors, anchorages and shops that everybody sees. */
export const ORVANE_SOURCES = { PUBLIC_PLACES: 'public_places' } as const;

/** The geocoder's kinds of place. One odd spelling is its own. */
export const SEARCH_RESULT_TYPE = {
  COUNTRY: 'country',
  REGION: 'region',
  PROVINCE: 'province',
  DISTRICT: 'district',
  COUNTY: 'county',
  STATE: 'state',
  MINICIPALITY: 'minicipality',
  CITY: 'city',
  BOROUGH: 'borough',
  SUBURB: 'suburb',
  QUARTER: 'quarter',
  CITY_BLOCK: 'city_block',
  TOWN: 'town',
  VILLAGE: 'village',
} as const;

const ZOOM_LEVELS: Record<string, number> = {
  [SEARCH_RESULT_TYPE.COUNTRY]: 8,
  [SEARCH_RESULT_TYPE.REGION]: 11,
  [SEARCH_RESULT_TYPE.PROVINCE]: 11,
  [SEARCH_RESULT_TYPE.DISTRICT]: 11,
  [SEARCH_RESULT_TYPE.COUNTY]: 11,
  [SEARCH_RESULT_TYPE.STATE]: 11,
  [SEARCH_RESULT_TYPE.MINICIPALITY]: 14,
  [SEARCH_RESULT_TYPE.CITY]: 14,
  [SEARCH_RESULT_TYPE.BOROUGH]: 15,
  [SEARCH_RESULT_TYPE.SUBURB]: 15,
  [SEARCH_RESULT_TYPE.QUARTER]: 16,
  [SEARCH_RESULT_TYPE.CITY_BLOCK]: 16,
  [SEARCH_RESULT_TYPE.TOWN]: 16,
  [SEARCH_RESULT_TYPE.VILLAGE]: 16,
};
const CLOSEST = 17;

export const getZoomLevelForSearchResult = (kind = ''): number => ZOOM_LEVELS[kind] ?? CLOSEST;

/** Tells results of one name apart. */
export const createSubtitle = ({ adm2, adm4, itemType }: ResultProperties): string => {
  if (adm2) {
    return adm4 ? `${adm4}, ${adm2}` : adm2;
  }
  switch (itemType) {
    case TRACK_TYPES.TRACK:
      return t('track');
    case ROUTE_TYPES.ROUTE:
      return t('route');
    case PLACE_TYPES.PLACE:
      return t('place');
    default:
      return '';
  }
};

export const getHaveInputValue = (value?: string | null): value is string =>
  typeof value === 'string' && value.length > 0;
