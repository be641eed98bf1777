import type { AppThunk } from '@/app/store/types';
import { t } from '@/app/texts';
import { selectSearchedCoordinates } from '@/map/overlay/overlayActions';
import { PINNED_LOCATION_KEY } from '../places/placeDefaults';
import { getSearchedCoordinates } from './searchByCoordinatesState';
import { computeSearchByCoordinatesZoom } from './searchedPosition';

/** Selects the typed position, once it is whole. */
export const submitSearchedCoordinates = (): AppThunk => (dispatch, getState) => {
  const { longitude, latitude, inputAccuracyLongitude, inputAccuracyLatitude } = getSearchedCoordinates(
    getState(),
  );
  if (longitude !== undefined && latitude !== undefined) {
    const zoom = computeSearchByCoordinatesZoom(inputAccuracyLongitude, inputAccuracyLatitude);
    dispatch(selectSearchedCoordinates(t(PINNED_LOCATION_KEY), [longitude, latitude], zoom));
  }
};
