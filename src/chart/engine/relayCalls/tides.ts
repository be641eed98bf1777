import { type Corners, getDateQueryParams, getQueryParamsFromBounds } from '../relayQueries';
import { path, relay } from './call';

export interface TideStation {
  tide_id: string;
  name: string;
  position: unknown;
}

export interface TideStationData {
  station_id: string;
  events: { height: number }[];
  prediction: { height: number }[];
}

/** Without an answer there are no stations to show; nobody has asked for them. */
export const callGetTideStations = async (authToken: string, bounds: Corners): Promise<TideStation[]> => {
  try {
    return await relay<TideStation>(authToken, `/plugin/t_c/tides?${getQueryParamsFromBounds(bounds)}`);
  } catch {
    return [];
  }
};

export const callGetTideStationData = async (authToken: string, id: string, time?: number) =>
  (
    await relay<TideStationData>(authToken, `${path`/plugin/t_c/tides/${id}`}?${getDateQueryParams(time)}`)
  )[0];
