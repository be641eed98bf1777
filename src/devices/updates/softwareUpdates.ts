import { createAction, createReducer } from '@reduxjs/toolkit';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import { isSameSerialNumber } from '../device/detectedUnit';
import { getDeviceById, getRegisteredDeviceBySerialNumber } from '../registry/registrySelectors';

// How far each device has got with its software. One id, which is its serial number where it has one, names its update, its
// download and the check after the installation alike.

export const SoftwareUpdateStatus = {
  downloading: 'downloading',
  /** On the phone, for when the device is in reach. */
  briefcased: 'briefcased',
  processing: 'processing',
  transferring: 'transferring',
  transferred: 'transferred',
  waiting: 'waiting',
  downloadFailed: 'downloadFailed',
} as const;
export type SoftwareUpdateStatus = (typeof SoftwareUpdateStatus)[keyof typeof SoftwareUpdateStatus];

export interface SoftwareUpdate {
  id: string;
  version: string;
  remoteUrl: string;
  localUrl: string;
  size: number;
  sha1sum?: string;
  /** Nothing until it has begun. */
  status?: SoftwareUpdateStatus;
  /** When the device had all of it. */
  transferredAt?: number;
  /** How often another file has come than the makers offer. */
  wrongFiles?: number;
  /** Of the upload to the device. */
  taskId?: string;
  mfdFtpUrl?: string;
}
export interface SoftwareUpdatesState {
  /** One for each device; the one that changed last is the last. */
  updates: SoftwareUpdate[];
}
/** The devices whose new version is being checked. */
export interface InstallVerificationsState {
  verifications: { id: string }[];
}

export const SoftwareUpdateActionTypes = {
  START: 'SOFTWARE_UPDATE/START',
  UPDATE_STATE: 'SOFTWARE_UPDATE/UPDATE_STATE',
  SET_UPLOAD_ID: 'SOFTWARE_UPDATE/SET_UPLOAD_ID',
  REMOVE: 'SOFTWARE_UPDATE/REMOVE',
  REMOVE_ALL: 'SOFTWARE_UPDATE/REMOVE_ALL',
  SET_MFD_FTP_URL: 'SOFTWARE_UPDATE/SET_MFD_FTP_URL',
  COMPLETE: 'SOFTWARE_UPDATE/COMPLETE',
  CANCEL: 'SOFTWARE_UPDATE/CANCEL',
  DOWNLOAD_START: 'SOFTWARE_UPDATE/DOWNLOAD_START',
  DOWNLOAD_SUCCEEDED: 'SOFTWARE_UPDATE/DOWNLOAD_SUCCEEDED',
  DOWNLOAD_FAILED: 'SOFTWARE_UPDATE/DOWNLOAD_FAILED',
  /** The two that a snackbar's button dispatches. */
  SHOW: 'SOFTWARE_UPDATE/SHOW',
  SHOW_DEVICE_LIST: 'SOFTWARE_UPDATE/SHOW_DEVICE_LIST',
} as const;

const types = SoftwareUpdateActionTypes;

export const startUpdate = createAction(types.START, (update: Omit<SoftwareUpdate, 'status'>) => ({
  payload: update,
}));
export const updateState = createAction(types.UPDATE_STATE, (id: string, status: SoftwareUpdateStatus) => ({
  payload: { id, status },
  meta: { time: Date.now() },
}));
/** `uploadId` is the id of the update. Without a task the update has none any more. */
export const setUploadId = createAction(types.SET_UPLOAD_ID, (uploadId: string, taskId?: string) => ({
  payload: { uploadId, taskId },
}));
export const setMfdFtpUrl = createAction(types.SET_MFD_FTP_URL, (id: string, mfdFtpUrl: string) => ({
  payload: { id, mfdFtpUrl },
}));
const ofUpdate = (id: string) => ({ payload: { id } });
export const removeUpdate = createAction(types.REMOVE, ofUpdate);
export const countWrongFile = createAction('SOFTWARE_UPDATE/WRONG_FILE', ofUpdate);

// These change nothing here. Analytics hear them.
export const updateCompleted = createAction(types.COMPLETE, ofUpdate);
export const updateCancelled = createAction(types.CANCEL, (id: string, reason: string) => ({
  payload: { id, reason },
}));
export const downloadStart = createAction(types.DOWNLOAD_START, ofUpdate);
export const downloadSucceeded = createAction(types.DOWNLOAD_SUCCEEDED, ofUpdate);
export const downloadFailed = createAction(types.DOWNLOAD_FAILED, (id: string, error: unknown) => ({
  payload: { id, error },
}));

/** Its number may have been written otherwise when it began. */
export const isOfDevice =
  (id: string) =>
  (known: { id: string }): boolean =>
    known.id === id || isSameSerialNumber(known.id, id);

/** Nobody sees a change of an update that isn't there. */
const change = (
  state: SoftwareUpdatesState,
  id: string,
  changed: Partial<SoftwareUpdate>,
): SoftwareUpdatesState => {
  const update = state.updates.find(isOfDevice(id));
  return update
    ? { updates: [...state.updates.filter((known) => known !== update), { ...update, ...changed }] }
    : state;
};
const wrongFilesOf = ({ updates }: SoftwareUpdatesState, id: string) =>
  updates.find(isOfDevice(id))?.wrongFiles ?? 0;

const noUpdates: SoftwareUpdatesState = { updates: [] };
export const softwareUpdatesReducer = createReducer(noUpdates, (builder) => {
  builder
    .addCase(startUpdate, (state, { payload }) =>
      state.updates.some(isOfDevice(payload.id)) ? state : { updates: [...state.updates, payload] },
    )
    .addCase(updateState, (state, { payload: { id, status }, meta: { time } }) =>
      change(state, id, {
        status,
        transferredAt: status === SoftwareUpdateStatus.transferred ? time : undefined,
      }),
    )
    .addCase(setUploadId, (state, { payload: { uploadId, taskId } }) => change(state, uploadId, { taskId }))
    .addCase(countWrongFile, (state, { payload: { id } }) =>
      change(state, id, { wrongFiles: wrongFilesOf(state, id) + 1 }),
    )
    .addCase(setMfdFtpUrl, (state, { payload: { id, mfdFtpUrl } }) => change(state, id, { mfdFtpUrl }))
    .addCase(removeUpdate, (state, { payload }) =>
      state.updates.some(isOfDevice(payload.id))
        ? { updates: state.updates.filter((update) => !isOfDevice(payload.id)(update)) }
        : state,
    )
    .addCase(logoutSuccess, () => noUpdates);
});

export const getSoftwareUpdates = (state: RootState) => state.softwareUpdateState.updates;
export const getSoftwareUpdateById = (state: RootState, id: string) =>
  getSoftwareUpdates(state).find(isOfDevice(id));

const TO_COME: readonly (SoftwareUpdateStatus | undefined)[] = [
  undefined,
  SoftwareUpdateStatus.waiting,
  SoftwareUpdateStatus.downloading,
  SoftwareUpdateStatus.downloadFailed,
];
/** Those whose file isn't on the phone yet, and comes from there. */
export const getUpdatesToCome = (state: RootState, url?: string) =>
  getSoftwareUpdates(state).filter(({ remoteUrl, status }) => remoteUrl === url && TO_COME.includes(status));

export const getConnectedDeviceForUpdate = (id: string, state: RootState) =>
  getRegisteredDeviceBySerialNumber(state, id) ?? getDeviceById(state, id);

export const startInstallVerification = createAction('SOFTWARE_UPDATE_VERIFICATION/START', ofUpdate);
export const removeInstallVerification = createAction('SOFTWARE_UPDATE_VERIFICATION/REMOVE', ofUpdate);

const noVerifications: InstallVerificationsState = { verifications: [] };
export const installVerificationsReducer = createReducer(noVerifications, (builder) => {
  builder
    .addCase(startInstallVerification, ({ verifications }, { payload: { id } }) => {
      if (!verifications.some(isOfDevice(id))) verifications.push({ id });
    })
    .addCase(removeInstallVerification, (state, { payload: { id } }) => {
      state.verifications = state.verifications.filter((known) => !isOfDevice(id)(known));
    })
    .addCase(logoutSuccess, () => noVerifications);
});

export const getSoftwareUpdatesInstallVerifications = (state: RootState) =>
  state.softwareUpdateInstallVerificationState.verifications;
export const getSoftwareUpdatesInstallVerificationById = (state: RootState, id: string) =>
  getSoftwareUpdatesInstallVerifications(state).find(isOfDevice(id));
