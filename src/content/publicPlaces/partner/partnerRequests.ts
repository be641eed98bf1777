/*
 * Asks the partner's service for places, either those around a point or a single one. Requests go
 * through one signed GET helper, and answers pass a shape check before anything else sees them.
 * Searches by category go on to become public places, while the other two calls hand out the
 * partner's own form and report an event first.
 */
import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { API, NAVILY_PUBLIC_KEY, NAVILY_SECRET_KEY, PLACES_DEFAULT_FETCH_AREA } from '@/core/config';
import { GUIDE_PLACE, GUIDE_RESULT } from '@/core/items/itemShapes';
import { HTTP_METHODS, networkRequest, type QueryParameters } from '@/core/rest';
import { segmentTrack } from '@/core/telemetry/reports';
import type { TextLookup } from '@/i18n/texts';
import type { Coordinates } from '@/measures/geodesy';
import { expectList } from '../../items/download';
import { PLACE_CATEGORIES_MAP } from '../../places/categories';
import { PLACES_ANALYTICS_EVENTS } from '../placesEvents';
import type { PublicPlace } from '../publicPlace';
import { getReadableResults, NavilyPlaceCategoryType } from './partnerData';
import type { NavilyPlace, NavilySearchResult } from './partnerPlace';

/** The same two kinds in the paths of single places. */
export const NavilyPlaceFetchType = { Anchoring: 'moorings', Marina: 'ports' } as const;
/**
 * Resolves to 'moorings' or 'ports', where Kind below is 'mooring' or 'port', so the compiler
 * keeps path words and search words apart.
 */
type FetchType = (typeof NavilyPlaceFetchType)[keyof typeof NavilyPlaceFetchType];
type Kind = (typeof NavilyPlaceCategoryType)[keyof typeof NavilyPlaceCategoryType];

/**
 * Any category but anchoring, a missing one included, is asked for as a port.
 */
export const getNavilyCategoryFetchType = (category?: string): FetchType =>
  category === PLACE_CATEGORIES_MAP.ANCHORING ? NavilyPlaceFetchType.Anchoring : NavilyPlaceFetchType.Marina;

/** The partner knows us by a signature of the path. The secret itself never leaves. */
export const generateKeys = (path: string) => ({
  'X-App-Key': NAVILY_PUBLIC_KEY,
  'X-App-Signature': bytesToHex(md5(utf8ToBytes(path + NAVILY_SECRET_KEY))),
});

/**
 * Only the path is signed, without the base address before it or the query parameters after it.
 */
const ask = <Answer>(path: string, parameters?: QueryParameters) =>
  networkRequest<Answer>(
    `${API.NAVILY}/${path}`,
    HTTP_METHODS.GET,
    { headers: generateKeys(path) },
    parameters,
  );

/**
 * One kind or several end up as one comma-separated text, such as "mooring,port". An entry for
 * which the shape check gives nothing is dropped, and the rest of the list stays.
 */
const searchAround = async (
  [longitude, latitude]: Coordinates,
  kinds: Kind | readonly Kind[],
  distance = PLACES_DEFAULT_FETCH_AREA,
) =>
  expectList(
    await ask<NavilySearchResult[]>('search/around', {
      longitude,
      latitude,
      distance,
      kinds: [kinds].flat().join(),
    }),
  ).flatMap((result) => GUIDE_RESULT(result) ?? []);

/**
 * The event goes out before the request, so failed searches count too. A missing distance stays
 * undefined here and gets its default in searchAround.
 */
export const callNavilySearchAround: typeof searchAround = (point, kinds, distance) => {
  segmentTrack(PLACES_ANALYTICS_EVENTS.NAVILY_SEARCH_AROUND, { kinds });
  return searchAround(point, kinds, distance);
};

/**
 * The id is encoded before signing, so the signature fits the path as sent. An answer that fails
 * the shape check becomes an empty object: callers must look whether there is an id.
 */
export const callNavilyPlace = async (type: FetchType, id: string | number) => {
  segmentTrack(PLACES_ANALYTICS_EVENTS.NAVILY_PLACE, { type, id }, true);
  return GUIDE_PLACE(await ask<Partial<NavilyPlace>>(`${type}/${encodeURIComponent(id)}`)) ?? {};
};

/** The partner's places of a category around a point; none of a category that it doesn't know. */
export const getPlacesWithNavilyData = async (
  point: Coordinates,
  category: string,
  texts: TextLookup,
): Promise<PublicPlace[]> => {
  // The wider type allows a lookup by any text. 'Marina' gives 'port', an unknown category gives
  // undefined and no request is made.
  const kinds: Partial<Record<string, Kind>> = NavilyPlaceCategoryType;
  const kind = kinds[category];
  return kind ? getReadableResults(await searchAround(point, kind), texts) : [];
};
