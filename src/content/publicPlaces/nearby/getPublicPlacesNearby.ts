import { PLACES_DEFAULT_FETCH_AREA } from '@/core/config';
import { dialog } from '@/core/dialogs/dialog';
import { errorMessageOf } from '@/core/errorMessage';
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import type { AppThunk } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { expectItems } from '../../items/download';
import type { PublicPlace } from '../publicPlace';
import {
  getPublicPlacesNearbyFailure,
  getPublicPlacesNearbyRequest,
  getPublicPlacesNearbySuccess,
  type NearbySearch,
} from './nearbyState';

/** The nearest first. Nobody has to be signed in for it. */
export const callFullReverseGeocode = async (
  [lon, lat]: Position,
  source: string | null,
  category: string,
  limit = 10,
  offset = 0,
  distance = PLACES_DEFAULT_FETCH_AREA,
) =>
  expectItems(
    'publicPlaces',
    await networkRequest<PublicPlace[]>(
      `${API.API_LIST.REST}/public/places`,
      HTTP_METHODS.GET,
      { omitHeaders: true },
      { lon, lat, sort: 'distance', category, distance, limit, offset, source },
    ),
  );

/** Tells of a failure by a dialog, or leaves that to the caller. */
export const getPublicPlacesNearby =
  (search: NearbySearch, rethrow = false): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(getPublicPlacesNearbyRequest(search));
    try {
      const { coordinates, source, category } = search;
      dispatch(getPublicPlacesNearbySuccess(await callFullReverseGeocode(coordinates, source, category)));
    } catch (error) {
      dispatch(getPublicPlacesNearbyFailure(error));
      if (rethrow) {
        throw new Error(errorMessageOf(error), { cause: error });
      }
      dialog(errorMessageOf(error));
    }
  };
