import type { RootState } from '@/core/store/types';

/** The paired watch, and the hubs of the boat's displays that it controls. Empty until its link is built. */
export interface WatchState {
  paired?: boolean;
  connected?: boolean;
  name?: string;
  connectedRovaneDevices?: Record<string, unknown>[];
  /** The Wi-Fi of these hubs. */
  rovaneNetworkName?: string;
}

const NONE: Record<string, unknown>[] = [];
export const isPaired = (state: RootState) => state.appleWatch.paired ?? false;
export const isConnected = (state: RootState) => state.appleWatch.connected ?? false;
export const getName = (state: RootState) => state.appleWatch.name;
export const getConnectedRovaneDevices = (state: RootState) =>
  state.appleWatch.connectedRovaneDevices ?? NONE;
export const getConnectedRovaneNetworkName = (state: RootState) => state.appleWatch.rovaneNetworkName;
