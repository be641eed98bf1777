/*
 * Keeps the one update flow of a newer chartplotter in the store: which unit, what update, how far
 * it is and what went wrong. The table STEPS drives the plain transitions by laying an action's
 * payload and then a fixed next state over what is there; those that need more have cases of their
 * own. The download's progress lives in the downloader's state and is found by the id kept here. A
 * restored flow that broke off while working with the unit is set back to the downloaded file, and
 * the Wi-Fi password is split off by a keeper of its own.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';
import { errorMessageOf } from '@/core/errorMessage';
import { laidOver } from '@/core/persistence/laidOver';
import { restored } from '@/core/persistence/restoreAction';
import type { SecretKeeper, Secrets } from '@/core/persistence/secrets';
import type { RootState } from '@/core/store/types';
import { getDownloaderTask } from '@/core/transfers/downloaderState';
import { isRecord } from '@/platform/isRecord';
import type { UnitUpdate } from '../manifest';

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
/**
 * The numbers carry an order: afterRestart takes those from 8 to 12 for work with the unit, so the
 * number of a new state decides whether it is set back.
 */
const S = UpdateState;

/**
 * Finds the key by its number, 4 giving DOWNLOADING; a number that is not in the table gives an
 * empty text.
 */
export const getUpdateStateString = (state: UpdateState) =>
  Object.entries(UpdateState).find(([, value]) => value === state)?.[0] ?? '';

/** How the user has come to it: by the code that a unit shows, or by a device of the own list. */
export const UpdateEntry = { OutsideQrCodeScanning: 'QRCode', DeviceInfoScreen: 'deviceInfoScreen' } as const;

/** The unit. */
export interface ZorvikUpdaterArg {
  model: string;
  /** The one that is installed. */
  version: string;
  serialNumber: string;
  /** Of its own Wi-Fi. */
  ssid: string;
  /**
   * Taken out of the stored state by zorvikABUpdaterSecrets and put back by its join.
   */
  password: string;
  entry?: (typeof UpdateEntry)[keyof typeof UpdateEntry];
}
/** The update that there is for it. */
export interface UpdateVersionInfo {
  model: string;
  /** The one that is installed. */
  version: string;
  newVersion: string;
  /** In bytes. */
  updateSize: number;
  updateUrl: string;
  /** What the makers say of it, and behind it of others for the model. The unit reads all of that. */
  config_ab_content: { MFDs: [UnitUpdate, ...UnitUpdate[]] };
  /** The unit that is to get it. */
  recipientSerialNumber?: string;
  /** What the phone calls the archive, where that has another name than its sum. */
  zipFileName?: string;
}

interface AirState {
  /**
   * Restored as a number, so renumbering UpdateState would give states saved earlier another
   * meaning.
   */
  state: UpdateState;
  initArg?: ZorvikUpdaterArg;
  versionInfo?: UpdateVersionInfo;
  /**
   * Set when a download starts; its success, cancelling and failure drop it.
   */
  downloadTaskId?: string;
  /**
   * Back to 0 when a transfer starts or is cancelled, and when a restart has cut it off.
   */
  updatePercentage?: number;
  error?: { message: string };
  /** For the makers, while they want it. Each entry begins with a line break. */
  debugInfo: string;
}
const initialState: AirState = { state: S.INIT, debugInfo: '' };

const ZorvikUpdaterActionTypes = {
  SET_ARG: 'ZORVIK_UPDATER/SET_ARG',
  UPDATE_DETECTED: 'ZORVIK_UPDATER/UPDATE_DETECTED',
  UPDATE_DETECTED_ERROR: 'ZORVIK_UPDATER/UPDATE_DETECTED_ERROR',
  START_DOWNLOAD: 'ZORVIK_UPDATER/START_DOWNLOAD',
  DOWNLOAD_PAUSED: 'ZORVIK_UPDATER/DOWNLOAD_PAUSED',
  DOWNLOAD_SUCCESS: 'ZORVIK_UPDATER/DOWNLOAD_SUCCESS',
  DOWNLOAD_CANCELED: 'ZORVIK_UPDATER/DOWNLOAD_CANCELED',
  DOWNLOAD_ERROR: 'ZORVIK_UPDATER/DOWNLOAD_ERROR',
  DETECT_DEVICE_ON_CURRENT_NETWORK: 'ZORVIK_UPDATER/DETECT_DEVICE_ON_CURRENT_NETWORK',
  CONNECTING_HOTSPOT: 'ZORVIK_UPDATER/CONNECTING_HOTSPOT',
  CONNECTING_HOTSPOT_ERROR: 'ZORVIK_UPDATER/CONNECTING_HOTSPOT_ERROR',
  MANUALLY_CONNECT_HOTSPOT: 'ZORVIK_UPDATER/MANUALLY_CONNECT_HOTSPOT',
  START_UPDATE: 'ZORVIK_UPDATER/START_UPDATE',
  UPDATE_PERCENTAGE: 'ZORVIK_UPDATER/UPDATE_PERCENTAGE',
  UPDATE_ERROR: 'ZORVIK_UPDATER/UPDATE_ERROR',
  UPDATE_SUCCESS: 'ZORVIK_UPDATER/UPDATE_SUCCESS',
  UPDATE_CANCELED: 'ZORVIK_UPDATER/UPDATE_CANCELED',
  APPEND_DEBUG_INFO: 'ZORVIK_UPDATER/APPEND_DEBUG_INFO',
  FINISH: 'ZORVIK_UPDATER/FINISH',
} as const;
const types = ZorvikUpdaterActionTypes;

/**
 * Keeps just the message, as an Error is not serializable and has no place in actions or state.
 */
const failing = (type: string) =>
  createAction(type, (error: unknown) => ({ payload: { error: { message: errorMessageOf(error) } } }));

export const zorvikUpdaterSetInitArg = createAction(types.SET_ARG, (arg: ZorvikUpdaterArg) => ({
  payload: { arg },
}));
export const zorvikUpdaterUpdateDetected = createAction(
  types.UPDATE_DETECTED,
  (versionInfo: UpdateVersionInfo) => ({ payload: { versionInfo } }),
);
export const zorvikUpdaterDetectedError = failing(types.UPDATE_DETECTED_ERROR);
export const zorvikUpdaterStartDownload = createAction(types.START_DOWNLOAD, (downloadTaskId: string) => ({
  payload: { downloadTaskId },
}));
export const zorvikUpdaterDownloadPaused = createAction(types.DOWNLOAD_PAUSED, (paused: boolean) => ({
  payload: { paused },
}));
export const zorvikUpdaterDownloadSuccess = createAction(types.DOWNLOAD_SUCCESS);
export const zorvikUpdaterDownloadCancelled = createAction(types.DOWNLOAD_CANCELED);
export const zorvikUpdaterDownloadError = failing(types.DOWNLOAD_ERROR);
export const zorvikUpdaterDetectDeviceOnCurrentNetwork = createAction(types.DETECT_DEVICE_ON_CURRENT_NETWORK);
export const zorvikUpdaterConnectingHotSpot = createAction(types.CONNECTING_HOTSPOT);
export const zorvikUpdaterConnectingHotSpotError = createAction(types.CONNECTING_HOTSPOT_ERROR);
export const zorvikUpdaterManuallyConnectingHotSpot = createAction(types.MANUALLY_CONNECT_HOTSPOT);
export const zorvikUpdaterStartUpdate = createAction(types.START_UPDATE);
export const zorvikUpdaterUpdatePercentage = createAction(
  types.UPDATE_PERCENTAGE,
  (updatePercentage: number) => ({ payload: { updatePercentage } }),
);
export const zorvikUpdaterUpdateError = failing(types.UPDATE_ERROR);
export const zorvikUpdaterUpdateSuccess = createAction(types.UPDATE_SUCCESS);
export const zorvikUpdaterUpdateCancelled = createAction(types.UPDATE_CANCELED);
export const zorvikUpdaterAppendDebugInfo = createAction(types.APPEND_DEBUG_INFO, (debugInfo: string) => ({
  payload: { debugInfo },
}));
export const zorvikUpdaterFinish = createAction(types.FINISH);

/**
 * The key has to be there with undefined: left out, the spread would keep the old id.
 */
const noDownload = { downloadTaskId: undefined };
/**
 * For a transfer that starts, is cancelled or was cut off: neither the last error nor the old
 * progress may show in the next one.
 */
const noError = { error: undefined, updatePercentage: 0 };
/** What each action leads to, whatever there was before. */
const STEPS: [action: { type: string }, next: Partial<AirState>][] = [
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

/**
 * A flow restored in UPDATING (12) comes back as READY_TO_UPDATE (7) with 0 percent and no error,
 * while DOWNLOADING (4), UPDATE_FINISH (13) and UPDATE_ERROR (14) stay as they were stored.
 */
export const zorvikABUpdaterReducer = createReducer(initialState, (builder) => {
  for (const [{ type: name }, next] of STEPS) {
    // Payload first, then next, so the table has the last word on the state. The payload's keys
    // have to be names of AirState fields, or they land beside them. A percentage of 40 while
    // UPDATING changes updatePercentage alone, since its next is empty; an action without a
    // payload spreads nothing.
    builder.addCase(name, (state, { payload }: { type: string; payload?: Partial<AirState> }) => ({
      ...state,
      ...payload,
      ...next,
    }));
  }
  // These do not fit the table: arg and paused are no field names, debug text is added rather than
  // replaced, and finishing drops everything. An action belongs in one place alone, as addCase
  // throws on a type that it already has.
  builder
    .addCase(zorvikUpdaterSetInitArg, (state, { payload: { arg } }) => ({
      ...state,
      state: S.READY_TO_DETECT,
      initArg: arg,
      error: undefined,
    }))
    .addCase(zorvikUpdaterDownloadPaused, (state, { payload: { paused } }) => {
      // Writing to the draft is fine here, as Immer makes a new state of it.
      state.state = paused ? S.DOWNLOAD_PAUSED : S.DOWNLOADING;
    })
    .addCase(zorvikUpdaterAppendDebugInfo, (state, { payload }) => {
      state.debugInfo += `\n${payload.debugInfo}`;
    })
    .addCase(zorvikUpdaterFinish, () => initialState)
    .addCase(restored, (state, { payload }) => afterRestart(laidOver(state, payload.zorvikABUpdater)));
});

/**
 * Makes the selector of one field, typed as that field is.
 */
const ofFlow =
  <Name extends keyof AirState>(name: Name) =>
  (state: RootState) =>
    state.zorvikABUpdater[name];
export const getZorvikABUpdaterState = ofFlow('state');
export const getZorvikABUpdaterArg = ofFlow('initArg');
export const getZorvikABUpdaterVersionInfo = ofFlow('versionInfo');
export const getZorvikABUpdaterUpdatePercentage = ofFlow('updatePercentage');
export const getZorvikABUpdaterError = ofFlow('error');
export const getZorvikABUpdaterDebugInfo = ofFlow('debugInfo');

/**
 * Undefined without an id. Progress is held by the downloader, so once the id is dropped the
 * percentage is gone as well.
 */
export const getZorvikABUpdaterDownloadTask = (state: RootState) => {
  const { downloadTaskId } = state.zorvikABUpdater;
  return downloadTaskId ? getDownloaderTask(state, downloadTaskId) : undefined;
};
export const getZorvikABUpdaterDownloadPercentage = (state: RootState) =>
  getZorvikABUpdaterDownloadTask(state)?.percentage;

/**
 * Copies both levels rather than writing into what it was given. Anything without an initArg
 * record comes back as it is.
 */
const withPassword = (stored: unknown, password: string) =>
  isRecord(stored) && isRecord(stored.initArg)
    ? { ...stored, initArg: { ...stored.initArg, password } }
    : stored;

/** The passphrase of the unit's Wi-Fi. */
export const zorvikABUpdaterSecrets: SecretKeeper = {
  // Splits the password from the rest. When there is none, or it is no text, secrets stays empty
  // and join later leaves the state alone.
  cut(stored) {
    const password = isRecord(stored) && isRecord(stored.initArg) ? stored.initArg.password : undefined;
    const secrets: Secrets = typeof password === 'string' && password ? { password } : {};
    return { stored: withPassword(stored, ''), secrets };
  },
  // The reverse of cut, putting the password back into initArg.
  join: (stored, { password }) => (password ? withPassword(stored, password) : stored),
};
