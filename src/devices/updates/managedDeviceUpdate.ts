import { createSelector } from '@reduxjs/toolkit';
import { getIsForceUpdateEnabled } from '@/core/remoteFlags/remoteFlags';
import type { RootState } from '@/core/store/types';
import { getDownloaderTasks } from '@/core/transfers/downloaderState';
import { getDeviceSerialNumber } from '../device/kinds';
import { shouldUpdate } from '../device/versions';
import { getManagedDevice } from '../registry/managedDeviceState';
import { getUpdateFor, versionOf } from './manifest';
import { getProductsUpdateManifest } from './manifestState';
import {
  getSoftwareUpdateById,
  getSoftwareUpdates,
  getSoftwareUpdatesInstallVerifications,
  isOfDevice,
  SoftwareUpdateStatus,
} from './softwareUpdates';

/** How a device's page shows what goes on with its software. */
export const FirmwareUpdateStatus = {
  Updated: 'Updated',
  Processing: 'Processing',
  Updating: 'Updating',
  OutDated: 'Outdated',
  DownloadingUpdate: 'Downloading',
  UpdateLater: 'Waiting',
  Briefcased: 'Briefcased',
  DownloadingUpdateFailed: 'failed',
  PendingInstallVerification: 'pendingInstallVerification',
  VerifyingInstall: 'verifyingInstall',
} as const;
export type FirmwareUpdateStatus = (typeof FirmwareUpdateStatus)[keyof typeof FirmwareUpdateStatus];

const SHOWN: Record<SoftwareUpdateStatus, FirmwareUpdateStatus> = {
  [SoftwareUpdateStatus.downloading]: FirmwareUpdateStatus.DownloadingUpdate,
  [SoftwareUpdateStatus.waiting]: FirmwareUpdateStatus.DownloadingUpdate,
  [SoftwareUpdateStatus.briefcased]: FirmwareUpdateStatus.Briefcased,
  [SoftwareUpdateStatus.processing]: FirmwareUpdateStatus.Processing,
  [SoftwareUpdateStatus.transferring]: FirmwareUpdateStatus.Updating,
  [SoftwareUpdateStatus.transferred]: FirmwareUpdateStatus.PendingInstallVerification,
  [SoftwareUpdateStatus.downloadFailed]: FirmwareUpdateStatus.DownloadingUpdateFailed,
};

/** The newest software for it. */
export const getManagedDeviceUpdate = createSelector(
  [getManagedDevice, getProductsUpdateManifest],
  (device, manifest) => (device && manifest ? getUpdateFor(device, manifest) : undefined),
);

const getDownload = (state: RootState) => {
  const device = getManagedDevice(state);
  return device && getDownloaderTasks(state).find(isOfDevice(getDeviceSerialNumber(device)));
};
/** It waits for Wi-Fi, unless its user wants it now. */
const getIsDownloadWaiting = (state: RootState) => getDownload(state)?.paused;

export const getManagedDeviceUpdateStatus = createSelector(
  [
    getManagedDevice,
    getManagedDeviceUpdate,
    getSoftwareUpdates,
    getSoftwareUpdatesInstallVerifications,
    getIsForceUpdateEnabled,
    getIsDownloadWaiting,
  ],
  (device, offered, updates, verifications, isForced, isWaiting): FirmwareUpdateStatus | undefined => {
    if (!device) {
      return undefined;
    }
    const isOfManaged = isOfDevice(getDeviceSerialNumber(device));
    const update = updates.find(isOfManaged);
    if (update && verifications.some(isOfManaged)) {
      return FirmwareUpdateStatus.VerifyingInstall;
    }
    if (update?.status) {
      return isWaiting ? FirmwareUpdateStatus.OutDated : SHOWN[update.status];
    }
    const installed = device.device_software_version;
    const available = offered && versionOf(offered);
    return installed && available && (isForced || shouldUpdate(installed, available))
      ? FirmwareUpdateStatus.OutDated
      : FirmwareUpdateStatus.Updated;
  },
);

export const getManagedMfdUpdateDownloadPercentage = (state: RootState) =>
  getDownload(state)?.percentage ?? 0;

export const getManagedDeviceActiveUpdate = (state: RootState) => {
  const serialNumber = getManagedDevice(state)?.serial_number;
  return serialNumber ? getSoftwareUpdateById(state, serialNumber) : undefined;
};
