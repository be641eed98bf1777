import { devLog } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk, RootState } from '@/core/store/types';
import { removeDownloadTask, requestDownloadTask, resumeDownloadTask } from '@/core/transfers/downloader';
import { DownloadType, getDownloaderTask } from '@/core/transfers/downloaderState';
import { customLocalNotification } from '@/notifications/localNotification';
import { platform } from '@/platform';
import { deleteFileUnlessShared } from '../fetchUpdate';
import { UPDATE_NOTIFICATIONS } from '../notificationEvents';
import { getZorvikUpdateRelativePath, isFileWhole } from '../updateFiles';
import {
  getZorvikABUpdaterDownloadTask,
  getZorvikABUpdaterVersionInfo,
  type UpdateVersionInfo,
  zorvikUpdaterDownloadCancelled,
  zorvikUpdaterDownloadError,
  zorvikUpdaterDownloadPaused,
  zorvikUpdaterDownloadSuccess,
  zorvikUpdaterStartDownload,
} from './airState';

// The archive with which a unit of the newer platform updates itself, on its way to the phone.

/** On these the user follows the update. */
const SCREENS = ['ZorvikUpdaterScreen', 'ZorvikUpdaterDebugScreen'];
export const isUpdaterInFront = () => SCREENS.includes(navigationUtils.getCurrentRoute() ?? '');

export const sumOf = ({ config_ab_content: { MFDs } }: UpdateVersionInfo) => MFDs[0].sha1;
export const archiveNameOf = (info: UpdateVersionInfo) => info.zipFileName ?? `${sumOf(info)}.zip`;
export const archivePathOf = (info: UpdateVersionInfo) => getZorvikUpdateRelativePath(archiveNameOf(info));
export const isArchiveCached = (info: UpdateVersionInfo) => isFileWhole(archivePathOf(info), sumOf(info));

const taskIdOf = ({ model, version, newVersion }: UpdateVersionInfo) => `${model}-${version}-${newVersion}`;
const getTaskId = (state: RootState) => {
  const info = getZorvikABUpdaterVersionInfo(state);
  return getZorvikABUpdaterDownloadTask(state)?.id ?? (info && taskIdOf(info));
};

/** That of an earlier update may still be under way when the next one has begun. */
export const isArchiveDownload = (state: RootState, taskId: string) =>
  getDownloaderTask(state, taskId)?.type === DownloadType.ZORVIK_ZIP && getTaskId(state) === taskId;

export const removeArchiveDownload = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const taskId = getTaskId(getState());
  if (taskId) await dispatch(removeDownloadTask(taskId));
};

export const downloadUpdate =
  (info: UpdateVersionInfo): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (await isArchiveCached(info)) {
      dispatch(zorvikUpdaterDownloadSuccess());
      return;
    }
    const taskId = taskIdOf(info);
    // Before anything can have failed.
    dispatch(zorvikUpdaterStartDownload(taskId));
    try {
      dispatch(
        requestDownloadTask(taskId, {
          url: info.updateUrl,
          destination: archivePathOf(info),
          clientType: DownloadType.ZORVIK_ZIP,
          sha1sum: sumOf(info),
        }),
      );
    } catch (error) {
      await dispatch(onZorvikUpdaterDownloadError(error));
    }
  };

export const downloadCancel = (): AppThunk<Promise<void>> => async (dispatch) => {
  await dispatch(removeArchiveDownload());
  dispatch(zorvikUpdaterDownloadCancelled());
};

export const downloadResume = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const taskId = getTaskId(getState());
  if (!taskId) {
    throw new Error('no taskId');
  }
  await dispatch(resumeDownloadTask(taskId));
  dispatch(zorvikUpdaterDownloadPaused(false));
};

export const onZorvikUpdaterDownloadPaused = zorvikUpdaterDownloadPaused;

export const onZorvikUpdaterDownloadError =
  (error: unknown): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(removeArchiveDownload());
    dispatch(zorvikUpdaterDownloadError(error));
  };

export const onZorvikUpdaterDownloadSuccess = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const info = getZorvikABUpdaterVersionInfo(getState());
  if (!info) {
    return;
  }
  if (platform().appState.isActive() && isUpdaterInFront()) {
    const name = `${info.model}-${info.newVersion}`;
    customLocalNotification(
      UPDATE_NOTIFICATIONS.downloaded,
      `${name} downloaded`,
      `The update of ${name} download successful`,
      {},
    );
  }
  await dispatch(removeArchiveDownload());
  dispatch(zorvikUpdaterDownloadSuccess());
};

/** The update of a device on the user's list may be the same file. */
export const deleteUpdateZipFile = (): AppThunk<Promise<void>> => async (_dispatch, getState) => {
  const info = getZorvikABUpdaterVersionInfo(getState());
  if (info) {
    await deleteFileUnlessShared(getState(), archivePathOf(info)).catch((error) =>
      devLog('The archive was kept', error),
    );
  }
};
