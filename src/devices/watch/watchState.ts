import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

/** A hub of the boat's displays, as the watch was told of it. */
export interface ConnectedRovaneDevice {
  name: string;
  ipAddress: string;
  port: number;
  /** By its own settings, which tell it as they like. */
  serial_number?: unknown;
}

/** The paired watch, and the hubs that it controls. */
interface WatchState {
  /** Also true when no watch was there, once the phone has been asked for one. */
  paired: boolean;
  /** A watch is paired, and has the application. */
  connected: boolean;
  connectedRovaneDevices: ConnectedRovaneDevice[];
  /** The Wi-Fi of these hubs. It stays when they are removed. */
  rovaneNetworkName?: string;
}

const AppleWatchActionTypes = {
  SET_CONNECTION_STATUS: 'APPLE_WATCH/SET_CONNECTION_STATUS',
  SET_CONNECTED_ROVANE_DEVICES: 'APPLE_WATCH/SET_CONNECTED_ROVANE_DEVICES',
  REMOVE_CONNECTED_ROVANE_DEVICES: 'APPLE_WATCH/REMOVE_CONNECTED_ROVANE_DEVICES',
} as const;
const TYPES = AppleWatchActionTypes;

export const setConnectionStatus = createAction(TYPES.SET_CONNECTION_STATUS, (connected: boolean) => ({
  payload: { connected },
}));
export const setConnectedRovaneDevices = createAction(
  TYPES.SET_CONNECTED_ROVANE_DEVICES,
  (connectedRovaneDevices: ConnectedRovaneDevice[], rovaneNetworkName: string) => ({
    payload: { connectedRovaneDevices, rovaneNetworkName },
  }),
);
export const removeConnectedRovaneDevices = createAction(TYPES.REMOVE_CONNECTED_ROVANE_DEVICES, () => ({
  payload: {},
}));

const initialState: WatchState = { paired: false, connected: false, connectedRovaneDevices: [] };

export const appleWatchReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setConnectionStatus, (state, { payload }) => ({ ...state, ...payload, paired: true }))
    .addCase(setConnectedRovaneDevices, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(removeConnectedRovaneDevices, (state) => ({ ...state, connectedRovaneDevices: [] }));
});

export const isPaired = (state: RootState) => state.appleWatch.paired;
export const isConnected = (state: RootState) => state.appleWatch.connected;
export const getConnectedRovaneDevices = (state: RootState) => state.appleWatch.connectedRovaneDevices;
export const getConnectedRovaneNetworkName = (state: RootState) => state.appleWatch.rovaneNetworkName;
