import { getSearchedCoordinates } from '@/chart/coordinateSearch/searchByCoordinatesState';
import { computeSearchByCoordinatesZoom } from '@/chart/coordinateSearch/searchedPosition';
import { selectSearchedCoordinates } from '@/chart/modes/overlayActions';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { PINNED_LOCATION_KEY } from '../places/placeDefaults';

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
