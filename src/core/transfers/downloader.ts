import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import type { Download, DownloadRequest } from '@/platform/downloads/downloads';
import { DEBUG_BACKGROUND_DOWNLOADER_SIMULATOR } from '../developer/switches';
import { errorMessageOf } from '../errorMessage';
import { devError, devLog, devWarn } from '../liveLog/developmentLog';
import { perRun } from '../store/holder';
import type { AppMiddleware, AppThunk } from '../store/types';
import { dispatchCatchError } from '../telemetry/reports';
import {
  type DownloaderTask,
  type DownloadOptions,
  downloadTaskFailure,
  downloadTaskPaused,
  downloadTaskPercentage,
  downloadTaskRemove,
  downloadTaskRequest,
  downloadTaskSuccess,
  downloadTaskWished,
  downloadWanted,
  getDownloaderTask,
  getDownloaderTasks,
} from './downloaderState';
import { createSimulatedDownloads } from './simulatedDownloads';
import { showTransfer } from './transferNotice';

// Large files for and from the boat's devices. The platform brings them while the user does something else; what has
// become of each stands in the store, also after a restart.

const simulated = perRun(createSimulatedDownloads);
const downloads = () => (DEBUG_BACKGROUND_DOWNLOADER_SIMULATOR ? simulated() : platform().downloads);

/** Of each id the last one that was followed. */
const newest = perRun(() => new Map<string, Download>());

/** Those that the platform still holds, also of an earlier run. */
export const checkForExistingDownloads = () => downloads().existing();

/** A sign-out forgets all tasks: nobody would hear of their downloads any more. */
export const endDownloads = async () => {
  for (const download of await checkForExistingDownloads()) await download.stop();
};

/** That of an earlier run is read from the phone's storage, which may refuse. */
const heldBy = async (taskId: string): Promise<Download | undefined> => {
  const known = newest().get(taskId);
  if (!known) {
    return (await checkForExistingDownloads()).find(({ id }) => id === taskId);
  }
  return known.state === 'DOWNLOADING' || known.state === 'PAUSED' ? known : undefined;
};

const showNotice =
  (id: string, progress: number): AppThunk =>
  (_dispatch, getState) =>
    showTransfer(id, {
      title: t('downloading'),
      text: getDownloaderTask(getState(), id)?.description ?? '',
      progress,
    });

const follow =
  (download: Download): AppThunk =>
  (dispatch) => {
    const { id } = download;
    newest().set(id, download);
    download.listen({
      onBegin: () => {
        devLog('Task started');
        dispatch(showNotice(id, 0));
      },
      onProgress: (part) => {
        const percentage = Math.floor(100 * part);
        dispatch(showNotice(id, percentage / 100));
        dispatch(downloadTaskPercentage(id, percentage));
      },
      onDone: () => {
        // Whoever carries the file on does so before the notice goes: in the background Android lets no other one begin.
        const endNotice = () => newest().get(id) === download && showTransfer(id);
        dispatch(onDownloadComplete(id)).catch(dispatchCatchError).finally(endNotice);
      },
      onError: (error) => {
        devWarn('nativeTask error ', error);
        showTransfer(id);
        dispatch(downloadTaskFailure(id, error));
      },
    });
  };

/** A bearer token. It goes with this one request, and is kept nowhere. */
type Request = DownloadOptions & { authorization?: string };

const begin =
  (taskId: string, { authorization, ...options }: Request): AppThunk =>
  (dispatch) => {
    dispatch(downloadTaskRequest(taskId, options));
    const request: DownloadRequest = {
      id: taskId,
      url: options.url.replaceAll(' ', '%20'),
      destination: options.destination,
      headers: authorization ? { Authorization: `Bearer ${authorization}` } : undefined,
      // By its sum the same file is known, however often its download broke off.
      isLasting: options.sha1sum !== undefined,
    };
    try {
      dispatch(follow(downloads().start(request)));
    } catch (error) {
      devError('requestDownloadTask catch:', error);
      dispatch(downloadTaskFailure(taskId, error));
    }
  };

/** Throws when the file is on its way already. Everything that happens later is told by actions. */
export const requestDownloadTask =
  (taskId: string, request: Request): AppThunk =>
  (dispatch, getState) => {
    const known = getDownloaderTask(getState(), taskId);
    if (known && !known.error) {
      throw new Error(`existed task ${taskId}`);
    }
    const same = getDownloaderTasks(getState()).find((task) => task !== known && task.url === request.url);
    if (same) {
      const error = new Error(`Duplicated task ${request.url}, please check before request`);
      devWarn(error.message);
      dispatch(downloadWanted(same.id));
      throw error;
    }
    // At once: another request for it may come before the phone has answered anything.
    if (known) dispatch(downloadTaskRemove(taskId, known));
    dispatch(begin(taskId, request));
  };

export const pauseDownloadTask =
  (taskId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await (await heldBy(taskId))?.pause();
    showTransfer(taskId);
    dispatch(downloadTaskPaused(taskId, true));
  };

export const resumeDownloadTask =
  (taskId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    (await heldBy(taskId))?.resume();
    dispatch(downloadTaskPaused(taskId, false));
  };

/** The user wants it now, whatever it costs. */
export const wishForDownloadTask =
  (taskId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(downloadTaskWished(taskId));
    await dispatch(resumeDownloadTask(taskId));
  };

/** A whole file stays, and so does what has come of one whose download has failed: the next try may go on with it. */
export const removeDownloadTask =
  (taskId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    await (await heldBy(taskId))?.stop();
    showTransfer(taskId);
    const task = getDownloaderTask(getState(), taskId);
    if (task) {
      dispatch(downloadTaskRemove(taskId, task));
    }
  };

/** Nobody will want the rest of it. A whole file stays. */
export const discardDownloadTask =
  (taskId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(removeDownloadTask(taskId));
    await downloads().discard(taskId);
  };

export const removeDownloadTaskAndDeleteFile =
  (taskId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const destination = getDownloaderTask(getState(), taskId)?.destination;
    if (destination) {
      await platform().files.remove(destination);
    }
    await dispatch(discardDownloadTask(taskId));
  };

/** A file is whole, and yet not the one that was wanted. */
export class WrongFile extends Error {}

const isAsWanted = async ({ destination, sha1sum }: DownloaderTask) =>
  !sha1sum || (await platform().files.sha1sum(destination)) === sha1sum.toLowerCase();

export const onDownloadComplete =
  (taskId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const task = getDownloaderTask(getState(), taskId);
    if (!task) {
      devError(`can not find downloadTask when task ${taskId} finish`);
      return;
    }
    const download = newest().get(taskId);
    const isRight = await isAsWanted(task).catch(
      (error) => new Error(`Download ${taskId} failed to validate with error\n:${errorMessageOf(error)}`),
    );
    if (newest().get(taskId) !== download) {
      // A large file takes a while. It was given up meanwhile, and begun anew.
      return;
    }
    if (isRight === true) {
      dispatch(downloadTaskSuccess(taskId));
      return;
    }
    dispatch(
      downloadTaskFailure(taskId, isRight || new WrongFile(`Download ${taskId} does not match sha1sum!`)),
    );
    if (!isRight) {
      // Whoever has heard of it may have removed the task already.
      await platform().files.remove(task.destination);
      await dispatch(removeDownloadTask(taskId));
    }
  };

/** After a start: follows the downloads that go on, and settles those that have ended meanwhile. */
export const syncBackgroundDownloadTasks = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const held = await checkForExistingDownloads();
  const tasks = getDownloaderTasks(getState());
  const heldFor = (id: string) => held.find((download) => download.id === id);
  // All at once: one may end while a file of another is being checked.
  for (const { id, paused, isAutomatic } of tasks) {
    const download = heldFor(id);
    if (download) {
      dispatch(follow(download));
      // Whoever has begun an automatic one says whether it may go on.
      if (!paused && !isAutomatic) download.resume();
      const isPaused = download.state === 'PAUSED' || download.state === 'STOPPED';
      if (isPaused !== paused) dispatch(downloadTaskPaused(id, isPaused));
      if (download.state === 'DOWNLOADING') {
        dispatch(downloadTaskPercentage(id, Math.floor(100 * download.percent)));
      }
    }
  }
  for (const task of tasks.filter(({ id }) => !heldFor(id))) {
    const { id, destination } = task;
    const isThere = await platform().files.exists(destination);
    if (getDownloaderTask(getState(), id) !== task) {
      // It was begun anew meanwhile.
      continue;
    }
    if (isThere) await dispatch(onDownloadComplete(id));
    else dispatch(downloadTaskFailure(id, 'File failed to download'));
  }
};

const ABOUT_A_TASK = [downloadTaskSuccess, downloadTaskFailure, downloadTaskPaused];

/** Nobody hears of a download that was removed, or that somebody else began who has signed out. */
export const downloaderMiddleware: AppMiddleware =
  ({ getState }) =>
  (next) =>
  (action) => {
    const about = ABOUT_A_TASK.find((kind) => kind.match(action));
    if (about?.match(action) && !getDownloaderTask(getState(), action.payload.taskId)) {
      devWarn('downloaderMiddleware download does not exist: ', action.payload.taskId);
      return undefined;
    }
    return next(action);
  };
