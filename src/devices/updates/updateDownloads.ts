/*
 * Ties the downloader's tasks to the updates they serve. The middleware watches the task actions,
 * tells by type whether a task is for an update or for a newer chartplotter's archive, and hands
 * it to the matching handler before the action reaches the reducers. One task may serve several
 * devices of a model, so handlers look updates up by task id or by address and not by id alone. A
 * finished file is then shared with the other devices that need it.
 */
import { errorMessageOf } from '@/core/errorMessage';
import { devWarn } from '@/core/liveLog/developmentLog';
import type { AppMiddleware, AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { removeDownloadTask, WrongFile } from '@/core/transfers/downloader';
import {
  DownloadType,
  downloadTaskFailure,
  downloadTaskPaused,
  downloadTaskRemove,
  downloadTaskRequest,
  downloadTaskSuccess,
  downloadTypeOf,
  getDownloaderTask,
} from '@/core/transfers/downloaderState';
import { getUpdateId } from '../device/kinds';
import { fetchUpdate } from './fetchUpdate';
import {
  isArchiveDownload,
  onZorvikUpdaterDownloadError,
  onZorvikUpdaterDownloadPaused,
  onZorvikUpdaterDownloadSuccess,
} from './newerChartplotter/archive';
import { showDownloadComplete } from './notices';
import { getNeedUpdatingDevicesInfo } from './outdatedDevices';
import {
  countWrongFile,
  downloadFailed,
  downloadStart,
  downloadSucceeded,
  getSoftwareUpdateById,
  getUpdatesToCome,
  isOfDevice,
  removeUpdate,
  type SoftwareUpdate,
  SoftwareUpdateStatus,
  updateState,
} from './softwareUpdates';
import { getHttpsUrl } from './updateFiles';

/**
 * Just these two types belong to this flow; archives are told apart by isArchiveDownload.
 */
const isOfUpdate = (type?: string) => type === DownloadType.UPD || type === DownloadType.SWUP;

/** For what a download is. The device that it was begun for may need it no more, and another of its model still. */
const updateOf = (state: RootState, taskId: string, url = getDownloaderTask(state, taskId)?.url) =>
  getSoftwareUpdateById(state, taskId) ?? getUpdatesToCome(state, url)[0];

/** One file is for all devices of a model: whoever has two finds both updates aboard. */
const shareFile =
  ({ id, remoteUrl }: SoftwareUpdate): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    for (const { device, update } of getNeedUpdatingDevicesInfo(getState())) {
      // Skips the device that the file was fetched for. The manifest's address is brought to https
      // first, since remoteUrl is compared with it as plain text.
      if (!isOfDevice(id)({ id: getUpdateId(device) }) && getHttpsUrl(update.File) === remoteUrl) {
        // One after the other, so each device's fetch has ended before the next begins.
        await dispatch(fetchUpdate(device, update));
      }
    }
  };

const onSuccess =
  (taskId: string): AppThunk =>
  (dispatch, getState) => {
    const update = updateOf(getState(), taskId);
    if (update) {
      // Every update that waits for this address is done, not just the one that began the
      // download.
      for (const { id } of getUpdatesToCome(getState(), update.remoteUrl)) {
        dispatch(updateState(id, SoftwareUpdateStatus.briefcased));
      }
      // Comes after the loop on purpose: onRemoved drops updates that are still downloading, and
      // by now these are briefcased.
      dispatch(removeDownloadTask(taskId)).catch(dispatchCatchError);
      dispatch(downloadSucceeded(update.id));
      dispatch(showDownloadComplete(update));
      // Runs on by itself; a failure is reported and leaves the finished update as it is.
      dispatch(shareFile(update)).catch(dispatchCatchError);
    }
  };

const onFailure =
  (taskId: string, error: unknown): AppThunk =>
  (dispatch, getState) => {
    // A task that no update belongs to any more fails silently.
    const id = updateOf(getState(), taskId)?.id;
    if (id !== undefined) {
      // Only a file with the wrong content is counted, not a broken connection or the like.
      if (error instanceof WrongFile) dispatch(countWrongFile(id));
      dispatch(updateState(id, SoftwareUpdateStatus.downloadFailed));
      // The message is preferred; an error that yields none is passed on as it is.
      dispatch(downloadFailed(id, errorMessageOf(error) || error));
    }
  };

/** The user has ended it, for all devices that it was for, as where another one wants the same file. */
const onRemoved =
  (taskId: string): AppThunk =>
  (dispatch, getState) => {
    for (const { id, status } of getUpdatesToCome(getState(), getDownloaderTask(getState(), taskId)?.url)) {
      // The address may also belong to updates in another state, such as a failed one, and those
      // stay.
      if (status === SoftwareUpdateStatus.downloading) dispatch(removeUpdate(id));
    }
  };

/** What becomes of a download is what becomes of the update that it is for. */
export const updateDownloadsMiddleware: AppMiddleware =
  ({ dispatch, getState }) =>
  (next) =>
  (action) => {
    // Reads the type from the stored task, so it works only for tasks that the store already
    // knows.
    const isForUpdate = (id: string) => isOfUpdate(getDownloaderTask(getState(), id)?.type);
    const isArchive = (id: string) => isArchiveDownload(getState(), id);
    if (downloadTaskRequest.match(action)) {
      const { taskId, options } = action.payload;
      // A new task isn't in the store yet, because the action has not been passed on. Type and
      // address therefore come from the action's own options.
      if (isOfUpdate(downloadTypeOf(options))) {
        // If another device's update waits for the same address, its id is used; with no update at
        // all the task id stands in.
        const id = updateOf(getState(), taskId, options.url)?.id ?? taskId;
        dispatch(downloadStart(id));
        // Before anything can have failed.
        dispatch(updateState(id, SoftwareUpdateStatus.downloading));
      }
    } else if (downloadTaskSuccess.match(action) && isForUpdate(action.payload.taskId)) {
      dispatch(onSuccess(action.payload.taskId));
    } else if (downloadTaskFailure.match(action) && isForUpdate(action.payload.taskId)) {
      devWarn('The download of an update failed', action.payload.error);
      dispatch(onFailure(action.payload.taskId, action.payload.error));
    } else if (downloadTaskRemove.match(action) && isForUpdate(action.payload.taskId)) {
      // The removed task must still be in the store here, as onRemoved takes the address from it.
      dispatch(onRemoved(action.payload.taskId));
    } else if (downloadTaskSuccess.match(action) && isArchive(action.payload.taskId)) {
      dispatch(onZorvikUpdaterDownloadSuccess()).catch(dispatchCatchError);
    } else if (downloadTaskFailure.match(action) && isArchive(action.payload.taskId)) {
      dispatch(onZorvikUpdaterDownloadError(new Error('download failed'))).catch(dispatchCatchError);
    } else if (downloadTaskPaused.match(action) && isArchive(action.payload.taskId)) {
      dispatch(onZorvikUpdaterDownloadPaused(action.payload.paused));
    }
    // Last, so the handlers above see the state from before the action. Each action is passed on,
    // whether or not it was handled.
    return next(action);
  };
