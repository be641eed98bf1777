import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

/** A hub of the boat's displays that offers its service on the phone's Wi-Fi. */
export interface FoundRovaneDevice {
  name: string;
  port: number;
  ipAddress: string;
}

/** How far a search for the hubs is that ends with the watch. */
interface ScanState {
  /** Those of this search, or of the last one. */
  rovaneDevices: FoundRovaneDevice[];
  scanning: boolean;
  /** Why the last one has ended without them on the watch. */
  error?: string;
}

const WATCH_BEGIN_SCAN = 'CONNECT_WATCH_TO_ROVANE/BEGIN_SCAN';
const WATCH_SET_ROVANE_SCAN_RESULT = 'CONNECT_WATCH_TO_ROVANE/SET_ROVANE_SCAN_RESULT';
const WATCH_STOP_SCAN = 'CONNECT_WATCH_TO_ROVANE/STOP_SCAN';
const WATCH_RESET = 'CONNECT_WATCH_TO_ROVANE/RESET';
const WATCH_SET_ERROR = 'CONNECT_WATCH_TO_ROVANE/SET_ERROR';

const plain = () => ({ payload: {} });
export const beginScanForRovaneDevices = createAction(WATCH_BEGIN_SCAN, plain);
export const setRovaneScanResult = createAction(
  WATCH_SET_ROVANE_SCAN_RESULT,
  (rovaneDevices: FoundRovaneDevice[]) => ({ payload: { rovaneDevices } }),
);
export const stopScanForRovaneDevices = createAction(WATCH_STOP_SCAN, plain);
export const reset = createAction(WATCH_RESET, plain);
export const setError = createAction(WATCH_SET_ERROR, (error: string) => ({ payload: { error } }));

const initialState: ScanState = { rovaneDevices: [], scanning: false };

export const connectWatchToRovaneReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(beginScanForRovaneDevices, (state) => ({ ...state, scanning: true }))
    .addCase(setRovaneScanResult, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(stopScanForRovaneDevices, (state) => ({ ...state, scanning: false }))
    .addCase(reset, () => initialState)
    .addCase(setError, (state, { payload }) => ({ ...state, ...payload }));
});

export const isScanningForRovaneDevices = (state: RootState) => state.connectWatchToRovane.scanning;
export const getError = (state: RootState) => state.connectWatchToRovane.error;
