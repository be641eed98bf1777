/*
 * Builds the addresses for a trip's structure, edges and samples. The first two are requested here
 * with the account's token; for the samples only the address is made, as the downloader fetches
 * them.
 */
import { API, constructEndpoint, HTTP_METHODS, networkRequest } from '@/core/rest';
import { fetchOptsWithToken } from '@/core/rest/storeRequests';

// Sensor data that a sailing processor has recorded along with a track.

const { GET } = HTTP_METHODS;

/**
 * Both ids are encoded, so a slash in one can't change the path.
 */
const tripAddress = (deviceId: string, tripId: string) =>
  `${API.API_LIST.QUARN_REST}/lorvex/dovrak/${encodeURIComponent(deviceId)}/trips/${encodeURIComponent(tripId)}`;

const asAccount = () => fetchOptsWithToken(GET, undefined, false, true);

export const callGetLorvexStructure = (deviceId: string, tripId: string) =>
  networkRequest<Record<string, unknown>>(`${tripAddress(deviceId, tripId)}/structure`, GET, asAccount());

/**
 * All fields are optional because nothing is checked here; getEdges refuses an answer without
 * startTime or finishTime.
 */
export interface TripEdges {
  startTime?: string;
  finishTime?: string;
  trackStartTime?: string;
  trackFinishTime?: string;
}
export const callGetLorvexTrackEdges = (deviceId: string, tripId: string) =>
  networkRequest<TripEdges>(tripAddress(deviceId, tripId), GET, asAccount());

export const buildGetLorvexDataUrl = (
  address: string,
  from: string | number,
  to: string | number,
  limit: number,
) => constructEndpoint(address, { from, to, limit, type: 'value' });
