import type { AppThunk, RootState } from '@/core/store/types';
import { discardDownloadTask, requestDownloadTask, wishForDownloadTask } from '@/core/transfers/downloader';
import {
  type DownloaderTask,
  type DownloadOptions,
  DownloadType,
  getDownloaderTask,
  getDownloaderTasks,
} from '@/core/transfers/downloaderState';
import { platform } from '@/platform';
import { getUpdateId, isDeviceTrollingMotor } from '../device/kinds';
import type { RegisteredDevice } from '../device/registeredDevice';
import { type ManifestEntry, versionOf } from './manifest';
import { OTAUpdateDownloadInitiated } from './notificationEvents';
import { getNeedUpdatingDevicesInfo } from './outdatedDevices';
import {
  getSoftwareUpdateById,
  getSoftwareUpdates,
  getUpdatesToCome,
  isOfDevice,
  removeInstallVerification,
  removeUpdate,
  SoftwareUpdateStatus,
  startUpdate,
  updateCancelled,
  updateState,
} from './softwareUpdates';
import {
  getBasenameFromUrl,
  getHttpsUrl,
  getTrollingUpdateLocalPathFromUrl,
  getUpdateLocalPathFromUrl,
  isFileWhole,
} from './updateFiles';

// New software comes to the phone here, and goes from it.

/** Two devices of one model share a file. */
export const deleteFileUnlessShared = async (state: RootState, path?: string) => {
  if (path && !getSoftwareUpdates(state).some(({ localUrl }) => localUrl === path)) {
    await platform().files.remove(path);
  }
};

const isForUpdate = ({ type }: DownloaderTask) => type !== DownloadType.ZORVIK_ZIP;

/** What brings this file to the phone. One is for all devices of a model, unless a unit that isn't registered asks for it. */
export const getDownloadOf = (state: RootState, { File }: ManifestEntry) =>
  getDownloaderTasks(state).find((task) => task.url === getHttpsUrl(File) && isForUpdate(task));

const forgetUpdate =
  (id: string, reason = ''): AppThunk =>
  (dispatch) => {
    dispatch(updateCancelled(id, reason));
    dispatch(removeUpdate(id));
    dispatch(removeInstallVerification(id));
  };

/** Gives an update up, with what is downloading or has come of it, also where another device wants that. */
export const cancelUpdateAndDeleteFile =
  (id: string, reason?: string, download?: DownloaderTask): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const update = getSoftwareUpdateById(getState(), id);
    // Its number may have been written otherwise when it began.
    const taskId = download?.id ?? update?.id ?? id;
    const path = update?.localUrl ?? getDownloaderTask(getState(), taskId)?.destination;
    await dispatch(discardDownloadTask(taskId));
    if (update) dispatch(forgetUpdate(id, reason));
    await deleteFileUnlessShared(getState(), path).catch(() => {});
  };

const WITH_UNIT: readonly (SoftwareUpdateStatus | undefined)[] = [
  SoftwareUpdateStatus.processing,
  SoftwareUpdateStatus.transferring,
  SoftwareUpdateStatus.transferred,
];
/** The device is getting its update, or has it and will install it: nothing newer may come in between. */
export const isWithUnit = (state: RootState, device: RegisteredDevice) =>
  WITH_UNIT.includes(getSoftwareUpdateById(state, getUpdateId(device))?.status);

const recordOf = (device: RegisteredDevice, update: ManifestEntry) => {
  const remoteUrl = getHttpsUrl(update.File);
  const pathOf = isDeviceTrollingMotor(device)
    ? getTrollingUpdateLocalPathFromUrl
    : getUpdateLocalPathFromUrl;
  return {
    id: getUpdateId(device),
    version: versionOf(update),
    remoteUrl,
    localUrl: pathOf(remoteUrl),
    size: Number(update.Size),
    sha1sum: update.sha1,
  };
};

/** The update of another device for which the file is coming too. What nobody has asked for comes for all of a model. */
const heirOf = (state: RootState, id: string, { url, isAutomatic }: DownloaderTask) => {
  const isOther = (other: string) => !isOfDevice(id)({ id: other });
  const awaited = getUpdatesToCome(state, url).find((update) => isOther(update.id));
  if (awaited || !isAutomatic) {
    return awaited;
  }
  const next = getNeedUpdatingDevicesInfo(state).find(
    ({ device, update }) =>
      getHttpsUrl(update.File) === url &&
      isOther(getUpdateId(device)) &&
      !getSoftwareUpdateById(state, getUpdateId(device)),
  );
  return next && recordOf(next.device, next.update);
};

/**
 * A device needs its update no more: it was removed, or has got it elsewhere. What is coming of it goes on for the next one of its
 * model, and ends with the last.
 */
export const leaveUpdate =
  (id: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const update = getSoftwareUpdateById(getState(), id);
    const coming = getDownloaderTasks(getState()).find(
      (task) => isForUpdate(task) && (isOfDevice(id)(task) || task.url === update?.remoteUrl),
    );
    const heir = coming && heirOf(getState(), id, coming);
    if (!heir) {
      await dispatch(cancelUpdateAndDeleteFile(id, undefined, coming));
      return;
    }
    if (update) dispatch(forgetUpdate(id));
    dispatch(startUpdate(heir));
    const { downloading, downloadFailed } = SoftwareUpdateStatus;
    dispatch(updateState(heir.id, coming.error ? downloadFailed : downloading));
  };

/** Brings a file to the phone. Throws when that is on its way for a unit that isn't registered. */
const downloadUpdateForDevice =
  (
    id: string,
    device: RegisteredDevice,
    file: Pick<DownloadOptions, 'url' | 'destination' | 'sha1sum' | 'isAutomatic'>,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { url, destination } = file;
    await platform().files.makeFolder(destination.slice(0, destination.lastIndexOf('/')));
    const description = `Downloading ${getBasenameFromUrl(url)}`;
    dispatch(requestDownloadTask(id, { description, ...file }));
    dispatch(OTAUpdateDownloadInitiated({ names: [device.device_name ?? ''], urls: [url] }));
  };

/** Begins the update of a device. An older one that still lies on the phone makes room. No user has asked for an automatic one. */
export const fetchUpdate =
  (device: RegisteredDevice, update: ManifestEntry, isAutomatic = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (isWithUnit(getState(), device)) {
      return;
    }
    const known = getSoftwareUpdateById(getState(), getUpdateId(device));
    const id = known?.id ?? getUpdateId(device);
    const offered = recordOf(device, update);
    const { version, remoteUrl, localUrl, sha1sum } = offered;
    const task = getDownloaderTask(getState(), id);
    const isSame = known?.version === version && known.sha1sum === sha1sum && known.localUrl === localUrl;
    if (isSame && task && !task.error) {
      if (!isAutomatic) await dispatch(wishForDownloadTask(id));
      return;
    }
    // What it had begun before it was removed may be coming for another device by now.
    const isOther = task !== undefined && task.url !== remoteUrl;
    if (!isSame && (known || isOther)) await dispatch(cancelUpdateAndDeleteFile(id));
    dispatch(startUpdate({ ...offered, id }));
    // Another device of the same model may have brought it.
    if (await isFileWhole(localUrl, sha1sum)) {
      dispatch(updateState(id, SoftwareUpdateStatus.briefcased));
      return;
    }
    const coming = getDownloadOf(getState(), update);
    if (coming && !coming.error) {
      // Once the file is here, it is for all of them.
      if (!isAutomatic) await dispatch(wishForDownloadTask(coming.id));
      return;
    }
    // What has come of it lies under the id of whoever has begun it.
    const file = { url: remoteUrl, destination: localUrl, sha1sum, isAutomatic };
    await dispatch(downloadUpdateForDevice(coming?.id ?? id, device, file));
  };
