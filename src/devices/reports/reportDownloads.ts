import { call, delay, fork, put, race, select, take, takeEvery } from 'typed-redux-saga';
import { DEBUG_USING_MOCK_TARQ } from '@/core/developer/switches';
import { restored } from '@/core/persistence/restoreAction';
import type { AppThunk } from '@/core/store/types';
import { removeDownloadTask, requestDownloadTask } from '@/core/transfers/downloader';
import {
  type DownloaderTask,
  DownloadType,
  downloadTaskFailure,
  downloadTaskPercentage,
  downloadTaskRemove,
  downloadTaskRequest,
  downloadTaskSuccess,
  getDownloaderTask,
  getDownloaderTasks,
} from '@/core/transfers/downloaderState';
import { fileSize } from '@/core/transfers/fileSize';
import { hostOfUnit } from '../link/unitAddress';
import { fromTaskID, type SystemReportFile, toTaskID } from './report';
import { type TransferChange, updateTarqDownloadStatus } from './reportsState';

/** Milliseconds for which a unit may say nothing. Not every system ends such a connection. */
const PATIENCE = 60_000;

/** Where a chartplotter of the operating-system family writes its report, without what support doesn't need. */
export const getTarqDownloadUrl = (ip: string) =>
  `http://${hostOfUnit(ip)}/cgi-bin/report.cgi${DEBUG_USING_MOCK_TARQ ? '' : '?Minimise=true'}`;

/** Fails while the phone still has another report of this unit. */
export const downloadTarqFromMfd =
  ({ download, path, source }: SystemReportFile): AppThunk =>
  (dispatch) => {
    // A sign-out has ended the failed task without a word.
    if (download.error) dispatch(updateTarqDownloadStatus({ id: download.id, status: 'remove' }));
    dispatch(
      requestDownloadTask(toTaskID(download.id), {
        description: `Downloading ${path}`,
        url: getTarqDownloadUrl(source.ip),
        destination: path,
        clientType: DownloadType.TARQ,
      }),
    );
  };

/** What has come stays on the phone. */
export const deleteDownloadTarqTask = ({ download }: SystemReportFile) =>
  removeDownloadTask(toTaskID(download.id));

/** Tells the report what has become of a file of its, and nobody of any other download. */
function* noteChange(taskId: string, type: string | undefined, change: TransferChange) {
  if (type === DownloadType.TARQ) {
    yield* put(updateTarqDownloadStatus({ ...change, id: fromTaskID(taskId) }));
  }
}

/** A unit that says nothing any more has failed. What comes of it after all is taken. */
function* giveUpOnSilence(taskId: string) {
  const isNews = (action: unknown) =>
    [downloadTaskPercentage, downloadTaskRemove].some(
      (kind) => kind.match(action) && action.payload.taskId === taskId,
    );
  const isComing = (task?: DownloaderTask) => task && task.percentage < 100 && !task.error;
  while (isComing(yield* select(getDownloaderTask, taskId))) {
    const { news } = yield* race({ isLate: delay(PATIENCE), news: take(isNews) });
    if (!news && isComing(yield* select(getDownloaderTask, taskId))) {
      yield* put(downloadTaskFailure(taskId, new Error('The unit does not answer')));
    }
  }
}

export function* newTarqDownloadSaga() {
  const typeOf = function* (taskId: string) {
    return (yield* select(getDownloaderTask, taskId))?.type;
  };
  // The platform goes on with them.
  yield* takeEvery(restored, function* () {
    const tasks = yield* select(getDownloaderTasks);
    for (const { id, type } of tasks) if (type === DownloadType.TARQ) yield* fork(giveUpOnSilence, id);
  });
  yield* takeEvery(downloadTaskRequest, function* ({ payload: { taskId } }) {
    const type = yield* typeOf(taskId);
    yield* noteChange(taskId, type, { status: 'start' });
    if (type === DownloadType.TARQ) yield* giveUpOnSilence(taskId);
  });
  yield* takeEvery(downloadTaskPercentage, function* ({ payload: { taskId, percentage } }) {
    yield* noteChange(taskId, yield* typeOf(taskId), { status: 'percentage', percentage });
  });
  yield* takeEvery(downloadTaskFailure, function* ({ payload: { taskId, error } }) {
    yield* noteChange(taskId, yield* typeOf(taskId), { status: 'error', error });
  });
  yield* takeEvery(downloadTaskRemove, function* ({ payload: { taskId, task } }) {
    yield* noteChange(taskId, task.type, { status: 'remove' });
  });
  yield* takeEvery(downloadTaskSuccess, function* ({ payload: { taskId } }) {
    const task = yield* select(getDownloaderTask, taskId);
    const size = task && (yield* call(fileSize, task.destination));
    yield* noteChange(taskId, task?.type, { status: 'complete', size });
  });
}
