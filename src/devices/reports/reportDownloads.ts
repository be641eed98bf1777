import { call, put, select } from 'typed-redux-saga';
import { DEBUG_USING_MOCK_TARQ } from '@/core/developer/switches';
import { perRun, store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { takeEvery } from '@/core/tasks/guarded';
import { dispatchCatchError } from '@/core/telemetry/reports';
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
} from '@/core/transfers/downloaderState';
import { fileSize } from '@/core/transfers/fileSize';
import { platform } from '@/platform';
import { isSameSerialNumber } from '../device/detectedUnit';
import { hostOfUnit } from '../link/unitAddress';
import { whoAnswers } from '../link/whoAnswers';
import { getDetectedMfdIp } from '../network/devicesMonitorState';
import { scanNetworkTopology } from '../network/discovery/topology';
import { fromTaskID, type SystemReportFile, toTaskID } from './report';
import { getReportFile, type TransferChange, updateTarqDownloadStatus } from './reportsState';

/** Milliseconds for a unit to say who it is. */
const TIME_TO_ANSWER = 5000;

/** Where a chartplotter of the operating-system family writes its report, without what support doesn't need. */
export const getTarqDownloadUrl = (ip: string) =>
  `http://${hostOfUnit(ip)}/cgi-bin/report.cgi${DEBUG_USING_MOCK_TARQ ? '' : '?Minimise=true'}`;

/** Fails while the phone still has another report of this unit. */
export const downloadTarqFromMfd =
  ({ download, path, source }: SystemReportFile, found?: string): AppThunk =>
  (dispatch, getState) => {
    const address = found ?? getDetectedMfdIp(source.serial_number, getState()) ?? source.ip;
    // A sign-out has ended the failed task without a word.
    if (download.error) dispatch(updateTarqDownloadStatus({ id: download.id, status: 'remove' }));
    dispatch(
      requestDownloadTask(toTaskID(download.id), {
        description: `Downloading ${path}`,
        url: getTarqDownloadUrl(address),
        destination: path,
        clientType: DownloadType.TARQ,
      }),
    );
  };

/** What has come stays on the phone. */
export const deleteDownloadTarqTask = ({ download }: SystemReportFile) =>
  removeDownloadTask(toTaskID(download.id));

const search = perRun<{ units?: ReturnType<typeof scanNetworkTopology> }>(() => ({}));

/** Where a unit is now. One search serves all that have failed together. */
const findUnit = async ({ serial_number }: SystemReportFile['source']) => {
  const own = search();
  own.units ??= scanNetworkTopology();
  try {
    return (await own.units).find(({ Serial }) => isSameSerialNumber(Serial, serial_number))?.IP;
  } catch {
    // The phone has left the boat's network.
    return undefined;
  } finally {
    own.units = undefined;
  }
};

/** A unit that has failed may have got another address from its network since the report was begun. */
const askElsewhere =
  (taskId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const fileId = fromTaskID(taskId);
    const source = getReportFile(getState(), fileId)?.source;
    const address = source && (await findUnit(source));
    // Meanwhile the user may have tried again, or deleted the report.
    const task = getDownloaderTask(getState(), taskId);
    const file = getReportFile(getState(), fileId);
    if (address && file && task?.error && getTarqDownloadUrl(address) !== task.url) {
      await dispatch(deleteDownloadTarqTask(file));
      dispatch(downloadTarqFromMfd(file, address));
    }
  };

/** Another unit may have got the address meanwhile. */
const isFromOther = async ({ url }: DownloaderTask, { serial_number }: SystemReportFile['source']) =>
  (await whoAnswers(new URL(url).hostname, serial_number, TIME_TO_ANSWER)) === 'another';

/** Tells the report what has become of a file of its, and nobody of any other download. */
function* noteChange(taskId: string, type: string | undefined, change: TransferChange) {
  if (type === DownloadType.TARQ) {
    yield* put(updateTarqDownloadStatus({ ...change, id: fromTaskID(taskId) }));
  }
}

export function* newTarqDownloadSaga() {
  const typeOf = function* (taskId: string) {
    return (yield* select(getDownloaderTask, taskId))?.type;
  };
  yield* takeEvery(downloadTaskRequest, function* ({ payload: { taskId } }) {
    yield* noteChange(taskId, yield* typeOf(taskId), { status: 'start' });
  });
  yield* takeEvery(downloadTaskPercentage, function* ({ payload: { taskId, percentage } }) {
    yield* noteChange(taskId, yield* typeOf(taskId), { status: 'percentage', percentage });
  });
  yield* takeEvery(downloadTaskFailure, function* ({ payload: { taskId, error } }) {
    const type = yield* typeOf(taskId);
    yield* noteChange(taskId, type, { status: 'error', error });
    if (type === DownloadType.TARQ) store().dispatch(askElsewhere(taskId)).catch(dispatchCatchError);
  });
  yield* takeEvery(downloadTaskRemove, function* ({ payload: { taskId, task } }) {
    yield* noteChange(taskId, task.type, { status: 'remove' });
  });
  yield* takeEvery(downloadTaskSuccess, function* ({ payload: { taskId } }) {
    const task = yield* select(getDownloaderTask, taskId);
    const file = yield* select(getReportFile, fromTaskID(taskId));
    if (task && file && (yield* call(isFromOther, task, file.source))) {
      yield* put(downloadTaskFailure(taskId, new Error('Another unit has answered')));
      yield* call(() => platform().files.remove(task.destination));
      return;
    }
    const size = task && (yield* call(fileSize, task.destination));
    yield* noteChange(taskId, task?.type, { status: 'complete', size });
  });
}
