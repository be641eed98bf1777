import { boundsToWKT, type Corners } from '../relayQueries';
import { pollingTelvarCall } from '../relayRequest';
import { one, path, relay } from './call';

/** An area of the chart that is kept on this device. */
export interface Region {
  id: string;
  description: string;
  /** WKT, but for regions of earlier versions. */
  geometry: string;
}

export const callGetRegions = (authToken: string) => relay<Region>(authToken, '/relay/regions');

/** Gives the new region's id. */
export const callCreateRegion = async (authToken: string, description: string, bounds: Corners) =>
  one(
    await relay<string>(authToken, '/relay/regions', 'POST', { geometry: boundsToWKT(bounds), description }),
    `Error creating the region ${description}`,
  );

export const callRenameRegion = (authToken: string, id: string, description: string) =>
  relay(authToken, '/relay/regions/rename', 'POST', { id, description });

export const callDeleteRegion = async (authToken: string, id: string) =>
  one(await relay(authToken, path`/relay/regions/${id}`, 'DELETE'), `Error deleting the region ${id}`);

/** Ends when the region is gone. */
export const callCheckDeleteRegionStatus = (authToken: string, id: string) =>
  pollingTelvarCall(relay, [authToken, path`/relay/result/regions/delete/${id}`]);
