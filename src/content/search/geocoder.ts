import { POINT } from '@/core/items/itemShapes';
import { API, constructEndpoint, HTTP_METHODS, networkRequest } from '@/core/rest';
import { fetchOptsWithToken } from '@/core/rest/storeRequests';
import { recordOf, text } from '@/core/shapes';
import type { AppThunk } from '@/core/store/types';
import { getCoordinateLocationKey, type Position } from '@/measures/geodesy';
import { ageOf, delay } from '@/measures/time';
import { download, expectList } from '../items/download';
import { findAnswer, type GeocoderCacheEntry, SEARCH_CACHE_TTL } from './geocoderCache';
import { getHaveInputValue, type SearchResultFeature, SearchType } from './searchResult';
import {
  getGeocoderFailure,
  getGeocoderRequest,
  getGeocoderSuccess,
  getIsQuestionOpen,
  getSearchedText,
} from './searchState';

type Answer = Pick<GeocoderCacheEntry, 'query' | 'features'>;

/** Asks for places whose names begin like the text, those around the point first. */
export const callSearch = (text: string, [longitude, latitude]: Position) =>
  networkRequest<Answer>(
    constructEndpoint(`${API.SEARCH}/autocomplete`, {
      text,
      'focus.point.lon': longitude,
      'focus.point.lat': latitude,
      dedup: true,
    }),
    HTTP_METHODS.GET,
    fetchOptsWithToken(HTTP_METHODS.GET),
  );

const FOUND = recordOf(
  {
    geometry: POINT,
    properties: recordOf({ name: text, source: text, adm2: text, adm4: text, category_id: text }),
  },
  'properties',
);
const readable = (features: SearchResultFeature[]) =>
  expectList(features).flatMap((feature) => FOUND(feature) ?? []);

const withoutTwins = (features: readonly SearchResultFeature[]) =>
  features.filter(
    ({ properties: { id } }, index) =>
      id === undefined || features.findIndex(({ properties }) => properties.id === id) === index,
  );

/** Milliseconds. An answer that takes longer may be lost: what is typed then doesn't wait for it. */
const PATIENCE = 15_000;
const SECOND = 1000;

/** Waits until somebody wants something else, but for a while in any case. */
const waitFor = async (
  answer: Promise<Answer>,
  isWanted: () => boolean,
  patience = PATIENCE,
): Promise<Answer> => {
  const come = await Promise.race([answer.then((value) => ({ value })), delay(patience)]);
  if (come) {
    return come.value;
  }
  if (!isWanted()) {
    throw new Error('Something else has been typed meanwhile');
  }
  return waitFor(answer, isWanted, SECOND);
};

/**
 * Asks the geocoder, one request at a time: what has been typed meanwhile is asked next, around the same point. A request that
 * was given up asks for nothing more.
 */
export const getGeocoder =
  (text: string, focus: Position): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const key = getCoordinateLocationKey(focus);
    const known = findAnswer(getState().search.results[key], text);
    if (known && ageOf(known.timeStamp) < SEARCH_CACHE_TTL) {
      return;
    }
    const askedAt = new Date().toISOString();
    await dispatch(
      download({
        request: () => getGeocoderRequest(askedAt),
        fetch: async (): Promise<GeocoderCacheEntry> => {
          const answer = await waitFor(callSearch(text, focus), () => getSearchedText(getState()) === text);
          return {
            ...answer,
            query: { ...answer.query, text },
            features: withoutTwins(readable(answer.features)),
            timeStamp: askedAt,
            searchType: SearchType.geocoder,
          };
        },
        success: (entry) => getGeocoderSuccess(key, text, entry),
        failure: (error) => getGeocoderFailure(error, askedAt),
      }),
    );
    const current = getSearchedText(getState());
    if (getIsQuestionOpen(getState(), askedAt) && current !== text && getHaveInputValue(current)) {
      await dispatch(getGeocoder(current, focus));
    }
  };
