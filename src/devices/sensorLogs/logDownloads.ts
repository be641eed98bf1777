import { call, put, select } from 'typed-redux-saga';
import { writeLog } from '@/core/developer/debugLog';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { errorMessageOf } from '@/core/errorMessage';
import { store } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { takeEvery } from '@/core/tasks/guarded';
import { removeDownloadTask } from '@/core/transfers/downloader';
import {
  type DownloaderTask,
  DownloadType,
  downloadTaskFailure,
  downloadTaskRemove,
  downloadTaskRequest,
  downloadTaskSuccess,
  getDownloaderTask,
} from '@/core/transfers/downloaderState';
import { t } from '@/i18n/texts';
import { showToast } from '@/ui/toasts/toastState';
import {
  getSensorLogRunningInfoByDeviceId,
  getSensorLogRunningInfos,
  putSensorLogRunningInfo,
  type SensorLog,
  setSensorLogLastUpdate,
} from './sensorLogsState';

const logOf = (state: RootState, taskId: string) =>
  getSensorLogRunningInfos(state).find(({ downloadTaskId }) => downloadTaskId === taskId);
const isOfLog = (task?: DownloaderTask) => task?.type === DownloadType.SENSOR_LOG;

/** Tells once what has become of a unit's logs, when the last of them has come or failed. */
function* tellAtEnd(deviceId: string, lastError?: string) {
  const logs = yield* select(getSensorLogRunningInfoByDeviceId, deviceId);
  if (logs.some(({ syncing }) => syncing === 'downloading')) {
    return;
  }
  const error = lastError ?? logs.find((log) => log.error && !log.downloaded_at)?.error;
  if (error) {
    dialogWithMessage(t('operation_failed'), t('sync_sensor_logs.failed_to_download', { error }));
  } else {
    yield* put(setSensorLogLastUpdate({ deviceId, time: new Date().toISOString() }));
    yield* put(showToast({ type: 'SENSOR_LOGS_DOWNLOADED' }));
  }
}

/** Notes at each log what becomes of its download, and for the makers what becomes of any. */
export function* sensorLogDownloadSaga() {
  const noteStep = (step: string, task?: DownloaderTask) => {
    if (isOfLog(task)) writeLog(`Sensor log ${task?.url}, download ${task?.id}: ${step}`);
  };
  const change = function* (taskId: string, changed: (log: SensorLog) => SensorLog) {
    const log = yield* select(logOf, taskId);
    if (log) yield* put(putSensorLogRunningInfo(changed(log)));
    return log;
  };
  yield* takeEvery(downloadTaskRequest, function* ({ payload: { taskId } }) {
    noteStep('requested', yield* select(getDownloaderTask, taskId));
    yield* change(taskId, (log) => ({ ...log, syncing: 'downloading', error: undefined }));
  });
  yield* takeEvery(downloadTaskSuccess, function* ({ payload: { taskId } }) {
    const task = yield* select(getDownloaderTask, taskId);
    if (!isOfLog(task)) {
      return;
    }
    noteStep('done', task);
    const downloaded_at = new Date().toISOString();
    const log = yield* change(taskId, (known) => ({
      ...known,
      downloaded_at,
      syncing: undefined,
      downloadTaskId: undefined,
    }));
    if (!log) {
      return;
    }
    // At once: another one may end while the task is removed.
    yield* tellAtEnd(log.deviceId);
    yield* call(() => store().dispatch(removeDownloadTask(taskId)));
  });
  yield* takeEvery(downloadTaskFailure, function* ({ payload: { taskId, error } }) {
    const text = typeof error === 'string' ? error : errorMessageOf(error);
    noteStep(`failed, ${text}`, yield* select(getDownloaderTask, taskId));
    const log = yield* change(taskId, (known) => ({ ...known, syncing: undefined, error: text }));
    if (log) yield* tellAtEnd(log.deviceId, text);
  });
  // The user no longer wants it.
  yield* takeEvery(downloadTaskRemove, function* ({ payload: { taskId, task } }) {
    noteStep('removed', task);
    yield* change(taskId, (log) => ({ ...log, syncing: undefined, downloadTaskId: undefined }));
  });
}
