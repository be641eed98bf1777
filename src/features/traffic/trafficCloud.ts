import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { User } from '@/core/session/user';
import { store } from '@/core/store/holder';
import type { RadarKeys } from './trafficState';
import type { VesselMessage } from './vesselMessage';

const { GET, PUT } = HTTP_METHODS;
const authorized = () => ({ token: getUserToken(store().getState()) });

export const callGetRadarKeys = () =>
  networkRequest<RadarKeys>(`${API.API_LIST.REST}/user/radar`, GET, authorized());

export const callGetBoatInfo = async () => {
  const { _id, boat_info } = await networkRequest<User>(API.USER, GET, authorized());
  if (!_id) {
    // Whoever lays a change over nothing takes away the rest.
    throw new Error('The answer holds no user');
  }
  return boat_info;
};

/** What others see of the user's boat, and where it is. */
export const callPutBoatInfo = (boat_info: Record<string, unknown>) =>
  networkRequest<User>(API.USER, PUT, { ...authorized(), body: { boat_info } });

/** The identity comes from others: it must not lead to another address. */
export const callGetRadarBoatInfo = ({ tracking_id }: VesselMessage) =>
  networkRequest<Record<string, unknown>>(
    `${API.API_LIST.REST}/radars/info/${encodeURIComponent(tracking_id)}`,
    GET,
    authorized(),
  );

export const callGetVesselsBatch = (
  [lon, lat]: readonly [lon: number, lat: number],
  kind = 'radars',
  radius = 100,
) =>
  networkRequest<{ items: unknown[] }>(`${API.API_LIST.RADAR}/search/${kind}`, GET, authorized(), {
    lat,
    lon,
    radius,
  });
