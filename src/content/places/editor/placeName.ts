import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { i18n } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { getPlaceTitle } from '@/measures/readable';

interface NamesNearby {
  features: { properties?: { name?: string; source?: string } | null }[];
}

/** What lies around a position, the nearest first. Nobody has to be signed in for it. */
export const callPlaceNameReverseGeocode = ([lon, lat]: Position, source?: string) =>
  networkRequest<NamesNearby>(
    `${API.API_LIST.SEARCH}/reverse`,
    HTTP_METHODS.GET,
    { omitHeaders: true },
    { lon, lat, source },
  );

/** Harbors and shops that users have added: a name on the map says better where one is. */
const PUBLIC_PLACES = 'public_places';

export const findNameNearby = async (position: Position) => {
  const { features } = await callPlaceNameReverseGeocode(position);
  return features.find(({ properties }) => properties?.source !== PUBLIC_PLACES);
};

/** "Nearby Nesodden 2026.07.5", or nothing where no name is known. */
export const requestLocationTitle = async (position: Position): Promise<string> => {
  try {
    const nearest = await findNameNearby(position);
    return nearest ? getPlaceTitle(nearest.properties?.name ?? '', new Date(), i18n) : '';
  } catch (error) {
    dispatchCatchError(error);
    return '';
  }
};
