import type { TelvarInstance } from '../telvarState';
import { one, path, query, relay } from './call';

// The link to the engine in a chartplotter, and the copying of regions to it.

export interface RegionStates {
  region_states: { region_id: string; intersections: unknown }[];
}

export interface CardSyncProgress {
  sdcard: string;
  /** Absent or 0 while the card is fine. */
  error_code?: number;
  regions: { region_id: string; state: 'to_do' | 'running' | 'done' }[];
}

export const callGetZorvikDevices = (authToken: string) =>
  relay<{ ip: string }>(authToken, '/relay/networks/summary');

export const callAddZorvikDevice = (
  authToken: string,
  { ip, port }: TelvarInstance,
  name: string,
  client_name: string,
) =>
  relay(authToken, `${path`/relay/networks/${ip}`}?${query({ port })}`, 'POST', {
    name,
    bidirectional_link: true,
    client_name,
  });

const SYNC = '/relay/chartsynchronization';

export const callCheckRegionState = async (authToken: string, { ip }: TelvarInstance) =>
  one(
    await relay<RegionStates>(authToken, `${SYNC}/checkregionsstate?${query({ remote_ip: ip })}`),
    'Error getting the region states',
  );

export const callSynchronizationStart = async (
  authToken: string,
  { ip }: TelvarInstance,
  direction = 'local_to_remote',
) => {
  one(
    await relay(authToken, `${SYNC}/start?${query({ remote_ip: ip, direction })}`),
    'Error starting the synchronization',
  );
};

export const callSynchronizationDelete = async (authToken: string, { ip }: TelvarInstance) => {
  one(
    await relay(authToken, `${SYNC}?${query({ remote_ip: ip })}`, 'DELETE'),
    'Error deleting the synchronization',
  );
};

/** Fails with a `TelvarOperationError` that holds the same list while the copying goes on. */
export const callSynchonizationProgress = (authToken: string) =>
  relay<CardSyncProgress>(authToken, '/relay/result/chartsynchronization');
