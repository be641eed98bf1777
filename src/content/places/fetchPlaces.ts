/*
 * Downloads the places of the signed-in user and passes each through typeAndValidatePlace.
 * fetchPlaces only returns them, for a caller that has a state at hand, while getPlaces hands the
 * same download to downloadItems together with the actions that report its start, success or
 * failure to the store.
 */
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk, RootState } from '@/core/store/types';
import { DeletionStatus } from '../items/deletionStatus';
import { downloadItems } from '../items/downloadItems';
import { typeAndValidatePlace } from './cloudPlace';
import type { Place } from './place';
import { PLACES_FETCH_LIMIT } from './placeDefaults';
import { getPlacesFailure, getPlacesRequest, getPlacesSuccess } from './placesActions';

/** A limit of null asks for all of them. */
export const callGetPlaces = (
  token: string,
  limit: number | null = PLACES_FETCH_LIMIT,
  deletion_status: DeletionStatus = DeletionStatus.All,
) => networkRequest<Place[]>(API.PLACES, HTTP_METHODS.GET, { token }, { limit, deletion_status });

/**
 * The undefined limit brings in the default, PLACES_FETCH_LIMIT, where null would lift it. A
 * status left out becomes DeletionStatus.All in the same way.
 */
export const fetchPlaces = async (state: RootState, deletionStatus?: DeletionStatus): Promise<Place[]> =>
  (await callGetPlaces(getUserToken(state), undefined, deletionStatus)).map((place) =>
    typeAndValidatePlace(place, true),
  );

/** Replaces the whole list by the cloud's. */
export const getPlaces = (deletionStatus?: DeletionStatus): AppThunk<Promise<void>> =>
  downloadItems({
    name: 'places',
    itemsOf: (state) => state.places.places,
    request: getPlacesRequest,
    fetch: (state) => fetchPlaces(state, deletionStatus),
    success: getPlacesSuccess,
    failure: getPlacesFailure,
  });
