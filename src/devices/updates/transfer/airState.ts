import { createAction, createReducer } from '@reduxjs/toolkit';
import { laidOver } from '@/core/persistence/laidOver';
import { restored } from '@/core/persistence/restoreAction';
import type { RootState } from '@/core/store/types';

/** How far the update of a newer chartplotter has got, which that fetches from the phone. One at a time. */
export const UpdateState = {
  INIT: 0,
  READY_TO_DETECT: 1,
  UPDATE_DETECTED_ERROR: 2,
  READY_TO_DOWNLOAD: 3,
  DOWNLOADING: 4,
  DOWNLOAD_PAUSED: 5,
  DOWNLOAD_ERROR: 6,
  READY_TO_UPDATE: 7,
  DETECT_DEVICE_ON_CURRENT_NETWORK: 8,
  CONNECT_HOTSPOT: 9,
  CONNECT_HOTSPOT_ERROR: 10,
  MANUALLY_CONNECT_HOTSPOT: 11,
  UPDATING: 12,
  UPDATE_FINISH: 13,
  UPDATE_ERROR: 14,
} as const;
type UpdateState = (typeof UpdateState)[keyof typeof UpdateState];
const S = UpdateState;

export const getUpdateStateString = (state: UpdateState) =>
  Object.entries(UpdateState).find(([, value]) => value === state)?.[0] ?? '';

export const UpdateEntry = { OutsideQrCodeScanning: 'QRCode', DeviceInfoScreen: 'deviceInfoScreen' } as const;

/** The unit. How to enter its Wi-Fi stands in its record, where secrets are kept. */
export interface ZorvikUpdaterArg {
  model: string;
  /** The one that is installed. */
  version: string;
  serialNumber: string;
  entry?: (typeof UpdateEntry)[keyof typeof UpdateEntry];
}
/** The update that there is for it. */
export interface UpdateVersionInfo {
  newVersion: string;
  updateSize: number;
  updateUrl: string;
  sha1: string;
}

interface AirState {
  state: UpdateState;
  initArg?: ZorvikUpdaterArg;
  versionInfo?: UpdateVersionInfo;
  downloadTaskId?: string;
  updatePercentage?: number;
  error?: { message: string };
  /** For the makers, while they want it. Each entry begins with a line break. */
  debugInfo: string;
}
const initialState: AirState = { state: S.INIT, debugInfo: '' };

const type = (name: string) => `ZORVIK_UPDATER/${name}`;
const carrying = <Name extends keyof AirState>(name: string, field: Name) =>
  createAction(type(name), (value: AirState[Name]) => ({ payload: { [field]: value } }));
const failing = (name: string) =>
  createAction(type(name), (message: string) => ({ payload: { error: { message } } }));

export const zorvikUpdaterSetInitArg = carrying('SET_ARG', 'initArg');
export const zorvikUpdaterUpdateDetected = carrying('UPDATE_DETECTED', 'versionInfo');
export const zorvikUpdaterDetectedError = failing('UPDATE_DETECTED_ERROR');
export const zorvikUpdaterStartDownload = carrying('START_DOWNLOAD', 'downloadTaskId');
export const zorvikUpdaterDownloadPaused = createAction<boolean>(type('DOWNLOAD_PAUSED'));
export const zorvikUpdaterDownloadSuccess = createAction(type('DOWNLOAD_SUCCESS'));
export const zorvikUpdaterDownloadCancelled = createAction(type('DOWNLOAD_CANCELED'));
export const zorvikUpdaterDownloadError = failing('DOWNLOAD_ERROR');
export const zorvikUpdaterDetectDeviceOnCurrentNetwork = createAction(
  type('DETECT_DEVICE_ON_CURRENT_NETWORK'),
);
export const zorvikUpdaterConnectingHotSpot = createAction(type('CONNECTING_HOTSPOT'));
export const zorvikUpdaterConnectingHotSpotError = createAction(type('CONNECTING_HOTSPOT_ERROR'));
export const zorvikUpdaterManuallyConnectingHotSpot = createAction(type('MANUALLY_CONNECT_HOTSPOT'));
export const zorvikUpdaterStartUpdate = createAction(type('START_UPDATE'));
export const zorvikUpdaterUpdatePercentage = carrying('UPDATE_PERCENTAGE', 'updatePercentage');
export const zorvikUpdaterUpdateSuccess = createAction(type('UPDATE_SUCCESS'));
export const zorvikUpdaterUpdateError = failing('UPDATE_ERROR');
export const zorvikUpdaterUpdateCancelled = createAction(type('UPDATE_CANCELED'));
export const zorvikUpdaterAppendDebugInfo = createAction<string>(type('APPEND_DEBUG_INFO'));
export const zorvikUpdaterFinish = createAction(type('FINISH'));

const noDownload = { downloadTaskId: undefined };
const noError = { error: undefined, updatePercentage: 0 };
/** What each action leads to, whatever there was before. */
const STEPS: [action: { type: string }, next: Partial<AirState>][] = [
  [zorvikUpdaterSetInitArg, { state: S.READY_TO_DETECT, error: undefined }],
  [zorvikUpdaterUpdateDetected, { state: S.READY_TO_DOWNLOAD }],
  [zorvikUpdaterDetectedError, { state: S.UPDATE_DETECTED_ERROR }],
  [zorvikUpdaterStartDownload, { state: S.DOWNLOADING }],
  [zorvikUpdaterDownloadSuccess, { state: S.READY_TO_UPDATE, ...noDownload }],
  [zorvikUpdaterDownloadCancelled, { state: S.READY_TO_DOWNLOAD, ...noDownload }],
  [zorvikUpdaterDownloadError, { state: S.DOWNLOAD_ERROR, ...noDownload }],
  [zorvikUpdaterDetectDeviceOnCurrentNetwork, { state: S.DETECT_DEVICE_ON_CURRENT_NETWORK }],
  [zorvikUpdaterConnectingHotSpot, { state: S.CONNECT_HOTSPOT }],
  [zorvikUpdaterConnectingHotSpotError, { state: S.CONNECT_HOTSPOT_ERROR }],
  [zorvikUpdaterManuallyConnectingHotSpot, { state: S.MANUALLY_CONNECT_HOTSPOT }],
  [zorvikUpdaterStartUpdate, { state: S.UPDATING, ...noError }],
  [zorvikUpdaterUpdatePercentage, {}],
  [zorvikUpdaterUpdateSuccess, { state: S.UPDATE_FINISH }],
  [zorvikUpdaterUpdateError, { state: S.UPDATE_ERROR }],
  [zorvikUpdaterUpdateCancelled, { state: S.READY_TO_UPDATE, ...noError }],
];

/** Of what was done with the unit nothing goes on after a restart; the file is still there. */
const afterRestart = (stored: AirState): AirState =>
  stored.state >= S.DETECT_DEVICE_ON_CURRENT_NETWORK && stored.state <= S.UPDATING
    ? { ...stored, state: S.READY_TO_UPDATE, ...noError }
    : stored;

export const zorvikABUpdaterReducer = createReducer(initialState, (builder) => {
  for (const [{ type: name }, next] of STEPS) {
    builder.addCase(name, (state, { payload }: { type: string; payload?: Partial<AirState> }) => ({
      ...state,
      ...payload,
      ...next,
    }));
  }
  builder
    .addCase(zorvikUpdaterDownloadPaused, (state, { payload }) => {
      state.state = payload ? S.DOWNLOAD_PAUSED : S.DOWNLOADING;
    })
    .addCase(zorvikUpdaterAppendDebugInfo, (state, { payload }) => {
      state.debugInfo += `\n${payload}`;
    })
    .addCase(zorvikUpdaterFinish, () => initialState)
    .addCase(restored, (state, { payload }) => afterRestart(laidOver(state, payload.zorvikABUpdater)));
});

export const getZorvikABUpdater = (state: RootState) => state.zorvikABUpdater;
export const getZorvikABUpdaterState = (state: RootState) => state.zorvikABUpdater.state;
export const getZorvikABUpdaterUpdatePercentage = (state: RootState) =>
  state.zorvikABUpdater.updatePercentage;
export const getZorvikABUpdaterError = (state: RootState) => state.zorvikABUpdater.error;
