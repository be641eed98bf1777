import { call, put, select, takeEvery } from 'typed-redux-saga';
import type { AppThunk } from '@/core/store/types';
import { removeDownloadTask, requestDownloadTask } from '@/core/transfers/downloader';
import {
  DownloadType,
  downloadTaskFailure,
  downloadTaskPercentage,
  downloadTaskRemove,
  downloadTaskRequest,
  downloadTaskSuccess,
  getDownloaderTask,
} from '@/core/transfers/downloaderState';
import { fileSize } from '@/core/transfers/fileSize';
import { hostOfUnit } from '../link/unitAddress';
import { fromTaskID, type SystemReportFile, toTaskID } from './report';
import { type TransferChange, updateTarqDownloadStatus } from './reportsState';

/** Where a chartplotter of the operating-system family writes its report, without what support doesn't need. */
export const getTarqDownloadUrl = (ip: string) => `http://${hostOfUnit(ip)}/cgi-bin/report.cgi?Minimise=true`;

/** Fails while the phone still has another report of this unit. */
export const downloadTarqFromMfd =
  ({ download, path, source }: SystemReportFile): AppThunk =>
  (dispatch) =>
    dispatch(
      requestDownloadTask(toTaskID(download.id), {
        description: `Downloading ${path}`,
        url: getTarqDownloadUrl(source.ip),
        destination: path,
        clientType: DownloadType.TARQ,
      }),
    );

/** What has come stays on the phone. */
export const deleteDownloadTarqTask = ({ download }: SystemReportFile) =>
  removeDownloadTask(toTaskID(download.id));

/** Tells the report what has become of a file of its, and nobody of any other download. */
function* tell(taskId: string, type: string | undefined, change: TransferChange) {
  if (type === DownloadType.TARQ) {
    yield* put(updateTarqDownloadStatus({ ...change, id: fromTaskID(taskId) }));
  }
}

export function* newTarqDownloadSaga() {
  const typeOf = function* (taskId: string) {
    return (yield* select(getDownloaderTask, taskId))?.type;
  };
  yield* takeEvery(downloadTaskRequest, function* ({ payload: { taskId } }) {
    yield* tell(taskId, yield* typeOf(taskId), { status: 'start' });
  });
  yield* takeEvery(downloadTaskPercentage, function* ({ payload: { taskId, percentage } }) {
    yield* tell(taskId, yield* typeOf(taskId), { status: 'percentage', percentage });
  });
  yield* takeEvery(downloadTaskFailure, function* ({ payload: { taskId, error } }) {
    yield* tell(taskId, yield* typeOf(taskId), { status: 'error', error });
  });
  yield* takeEvery(downloadTaskRemove, function* ({ payload: { taskId, task } }) {
    yield* tell(taskId, task.type, { status: 'remove' });
  });
  yield* takeEvery(downloadTaskSuccess, function* ({ payload: { taskId } }) {
    const task = yield* select(getDownloaderTask, taskId);
    const size = task && (yield* call(fileSize, task.destination));
    yield* tell(taskId, task?.type, { status: 'complete', size });
  });
}
