import { createSelector } from '@reduxjs/toolkit';
import { perRun } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { ageOf } from '@/measures/time';
import { getRegisteredDeviceBySerialNumber } from '../registry/registrySelectors';
import { isPellarTrollingMotor, isSupportedTrollingMotor, type ProductsUpdateManifest } from './manifest';

// Which software there is, and how far each device has got with it. A device's serial number names its update, its
// download and the check after the installation alike. Their slices come with their owners and are empty until then.

export interface ProductsUpdateState {
  productsUpdateManifest?: ProductsUpdateManifest;
  /** When it was fetched. Nothing while a newer one is on its way, or didn't come. */
  lastUpdatedDate?: Date | string;
  error?: unknown;
  loading?: boolean;
}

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
  sha1sum: string;
  /** Nothing until it has begun. */
  status?: SoftwareUpdateStatus;
  /** Of the upload to the device. */
  taskId?: string;
  mfdFtpUrl?: string;
}
export interface SoftwareUpdatesState {
  updates?: SoftwareUpdate[];
}
/** The devices whose new version is being checked. */
export interface InstallVerificationsState {
  verifications?: { id: string }[];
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
  SHOW: 'SOFTWARE_UPDATE/SHOW',
  SHOW_DEVICE_LIST: 'SOFTWARE_UPDATE/SHOW_DEVICE_LIST',
} as const;

export const getProductsUpdateManifest = (state: RootState) => state.productsUpdate.productsUpdateManifest;
export const getProductsUpdateManifestUpdateDate = (state: RootState) => state.productsUpdate.lastUpdatedDate;
export const getProductsUpdateError = (state: RootState) => state.productsUpdate.error;
export const getMFDProductsUpdates = (state: RootState) => getProductsUpdateManifest(state)?.MFDs;
export const getTrollingMotorProductsUpdates = (state: RootState) => getProductsUpdateManifest(state)?.N2K;
export const getTrollingProductsUpdate = createSelector(getTrollingMotorProductsUpdates, (updates) =>
  updates?.find(isSupportedTrollingMotor),
);
export const getPellarTrollingProductsUpdate = createSelector(getTrollingMotorProductsUpdates, (updates) =>
  updates?.find(isPellarTrollingMotor),
);
export const getTrollingProductsUpdateVersion = (state: RootState) =>
  getPellarTrollingProductsUpdate(state)?.SWVersion;

const checkInterval = perRun(() => ({ minutes: 1440 }));
export const GET_UPDATE_CHECK_INTERVAL_IN_MINUTES = () => checkInterval().minutes;
export const SET_UPDATE_CHECK_INTERVAL_IN_MINUTES = (minutes: number) => {
  checkInterval().minutes = minutes;
};

const MINUTE = 60_000;
/** The makers are to be asked again. */
export const getIfProductIsExpired = (state: RootState) => {
  const fetched = getProductsUpdateManifestUpdateDate(state);
  return !(
    getProductsUpdateManifest(state) &&
    fetched &&
    ageOf(fetched) < GET_UPDATE_CHECK_INTERVAL_IN_MINUTES() * MINUTE
  );
};

const NO_UPDATES: SoftwareUpdate[] = [];
export const getSoftwareUpdates = (state: RootState) => state.softwareUpdateState.updates ?? NO_UPDATES;
export const getSoftwareUpdateById = (state: RootState, id: string) =>
  getSoftwareUpdates(state).find((update) => update.id === id);
export const getSoftwareUpdateByTaskId = (state: RootState, taskId: string) =>
  getSoftwareUpdates(state).find((update) => update.taskId === taskId);
export const getConnectedDeviceForUpdate = (serialNumber: string, state: RootState) =>
  getRegisteredDeviceBySerialNumber(state, serialNumber);

const NO_VERIFICATIONS: { id: string }[] = [];
export const getSoftwareUpdatesInstallVerifications = (state: RootState) =>
  state.softwareUpdateInstallVerificationState.verifications ?? NO_VERIFICATIONS;
export const getSoftwareUpdatesInstallVerificationById = (state: RootState, id: string) =>
  getSoftwareUpdatesInstallVerifications(state).find((verification) => verification.id === id);
