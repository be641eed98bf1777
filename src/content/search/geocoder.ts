import { API, constructEndpoint, HTTP_METHODS, networkRequest } from '@/core/rest';
import { fetchOptsWithToken } from '@/core/rest/storeRequests';
import type { AppThunk } from '@/core/store/types';
import { getCoordinateLocationKey, type Position } from '@/measures/geodesy';
import { ageOf } from '@/measures/time';
import { download } from '../items/download';
import { findAnswer, type GeocoderCacheEntry, SEARCH_CACHE_TTL } from './geocoderCache';
import { getHaveInputValue, type SearchResultFeature, SearchType } from './searchResult';
import { getGeocoderFailure, getGeocoderRequest, getGeocoderSuccess, getSearchedText } from './searchState';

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

const withoutTwins = (features: readonly SearchResultFeature[]) =>
  features.filter(
    ({ properties: { id } }, index) =>
      id === undefined || features.findIndex(({ properties }) => properties.id === id) === index,
  );

/** Asks the geocoder, one request at a time: what has been typed meanwhile is asked next, around the same point. */
export const getGeocoder =
  (text: string, focus: Position): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const key = getCoordinateLocationKey(focus);
    const now = Date.now();
    const known = findAnswer(getState().search.results[key], text);
    if (known && ageOf(known.timeStamp) < SEARCH_CACHE_TTL) {
      return;
    }
    await dispatch(
      download({
        request: getGeocoderRequest,
        fetch: async (): Promise<GeocoderCacheEntry> => {
          const answer = await callSearch(text, focus);
          return {
            ...answer,
            query: { ...answer.query, text },
            features: withoutTwins(answer.features),
            timeStamp: new Date(now).toISOString(),
            searchType: SearchType.geocoder,
          };
        },
        success: (entry) => getGeocoderSuccess(key, text, entry),
        failure: getGeocoderFailure,
      }),
    );
    const current = getSearchedText(getState());
    if (current !== text && getHaveInputValue(current)) {
      await dispatch(getGeocoder(current, focus));
    }
  };
