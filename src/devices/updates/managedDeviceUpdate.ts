/*
 * Derives from the store what the managed device's page says about its software: the entry offered
 * for it, the download that brings it, the status and the percentage. The status comes first from
 * the device's own update and the versions, and is then corrected by the download while the phone
 * hasn't the file. These selectors only read; nothing here changes the store.
 */
import { createSelector } from '@reduxjs/toolkit';
import { getIsForceUpdateEnabled } from '@/core/remoteFlags/remoteFlags';
import type { RootState } from '@/core/store/types';
import { getDownloaderTasks } from '@/core/transfers/downloaderState';
import { getUpdateId } from '../device/kinds';
import { shouldUpdate } from '../device/versions';
import { getManagedDevice } from '../registry/managedDeviceState';
import { getDownloadOf } from './fetchUpdate';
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

/**
 * A download that still waits is shown like a running one. A finished transfer shows only that
 * verification is pending, as the device has yet to report the new version. The Record type makes
 * the compiler ask for an entry here whenever a status is added.
 */
const SHOWN: Record<SoftwareUpdateStatus, FirmwareUpdateStatus> = {
  [SoftwareUpdateStatus.downloading]: FirmwareUpdateStatus.DownloadingUpdate,
  [SoftwareUpdateStatus.waiting]: FirmwareUpdateStatus.DownloadingUpdate,
  [SoftwareUpdateStatus.briefcased]: FirmwareUpdateStatus.Briefcased,
  [SoftwareUpdateStatus.processing]: FirmwareUpdateStatus.Processing,
  [SoftwareUpdateStatus.transferring]: FirmwareUpdateStatus.Updating,
  [SoftwareUpdateStatus.transferred]: FirmwareUpdateStatus.PendingInstallVerification,
  [SoftwareUpdateStatus.downloadFailed]: FirmwareUpdateStatus.DownloadingUpdateFailed,
};

/** The phone hasn't the file yet. */
const TO_COME: readonly FirmwareUpdateStatus[] = [
  FirmwareUpdateStatus.OutDated,
  FirmwareUpdateStatus.DownloadingUpdate,
  FirmwareUpdateStatus.DownloadingUpdateFailed,
];

/** The newest software for it. */
export const getManagedDeviceUpdate = createSelector(
  [getManagedDevice, getProductsUpdateManifest],
  (device, manifest) => (device && manifest ? getUpdateFor(device, manifest) : undefined),
);

/** What brings its software to the phone, also for another device of its model. */
export const getManagedDeviceDownload = (state: RootState) => {
  const device = getManagedDevice(state);
  const offered = getManagedDeviceUpdate(state);
  // A task under the device's own id goes first; the download of the offered entry is looked up
  // only if there is none.
  return (
    (device && getDownloaderTasks(state).find(isOfDevice(getUpdateId(device)))) ??
    (offered && getDownloadOf(state, offered))
  );
};

/**
 * Recomputed only when one of these five inputs changes. The download tasks are no input; the
 * selector that builds on this one adds them.
 */
const getOwnStatus = createSelector(
  [
    getManagedDevice,
    getManagedDeviceUpdate,
    getSoftwareUpdates,
    getSoftwareUpdatesInstallVerifications,
    getIsForceUpdateEnabled,
  ],
  (device, offered, updates, verifications, isForced): FirmwareUpdateStatus | undefined => {
    if (!device) {
      return undefined;
    }
    const isOfManaged = isOfDevice(getUpdateId(device));
    const update = updates.find(isOfManaged);
    // This has to come before the status: during a verification the update is still marked as
    // transferred, and would show as merely pending.
    if (update && verifications.some(isOfManaged)) {
      return FirmwareUpdateStatus.VerifyingInstall;
    }
    if (update?.status) {
      return SHOWN[update.status];
    }
    const installed = device.device_software_version;
    const available = offered && versionOf(offered);
    // Without an installed version or an offer there is nothing to compare, and the device counts
    // as updated. The force flag skips the comparison, so even a device that has the offered
    // version shows as outdated.
    return installed && available && (isForced || shouldUpdate(installed, available))
      ? FirmwareUpdateStatus.OutDated
      : FirmwareUpdateStatus.Updated;
  },
);

/**
 * The download counts only while the file is still to come: once the own status is Briefcased, a
 * task for the same software changes nothing. For example, an Outdated device turns to Downloading
 * while a task runs, to failed when that task has an error, and stays Outdated while it is paused.
 */
export const getManagedDeviceUpdateStatus = (state: RootState) => {
  const status = getOwnStatus(state);
  const download = getManagedDeviceDownload(state);
  const isToCome = status !== undefined && TO_COME.includes(status);
  if (!isToCome || !download) {
    return status;
  }
  if (download.error) {
    return FirmwareUpdateStatus.DownloadingUpdateFailed;
  }
  // What waits for Wi-Fi its user may want now.
  return download.paused ? FirmwareUpdateStatus.OutDated : FirmwareUpdateStatus.DownloadingUpdate;
};

/**
 * 0 also stands for no download at all, so it doesn't tell whether one is running.
 */
export const getManagedMfdUpdateDownloadPercentage = (state: RootState) =>
  getManagedDeviceDownload(state)?.percentage ?? 0;

export const getManagedDeviceActiveUpdate = (state: RootState) => {
  const device = getManagedDevice(state);
  return device && getSoftwareUpdateById(state, getUpdateId(device));
};
