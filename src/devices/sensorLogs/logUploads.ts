import { call, put, select } from 'typed-redux-saga';
import { SENSOR_LOG_SERVICE } from '@/core/config';
import { getIsInternetReachable, setConnection } from '@/core/deviceState/connectivity';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { restored } from '@/core/persistence/restoreAction';
import { saveUserTokens } from '@/core/rest/userTokens';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { freshAccountToken } from '@/core/session/accountToken';
import { logoutSuccess } from '@/core/session/authActions';
import { perRun, store } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { takeEvery } from '@/core/tasks/guarded';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { endDownloads } from '@/core/transfers/downloader';
import { getDownloaderTask } from '@/core/transfers/downloaderState';
import { showTransfer } from '@/core/transfers/transferNotice';
import { removeUploaderTask, requestUploadTask } from '@/core/transfers/uploader';
import {
  getUploaderTask,
  getUploaderTasks,
  UploadType,
  uploaderTaskFailure,
  uploaderTaskSuccess,
} from '@/core/transfers/uploaderState';
import { t } from '@/i18n/texts';
import { delay } from '@/measures/time';
import { platform } from '@/platform';
import { tell } from '@/ui/modals/tell';
import { showToast } from '@/ui/toasts/toastState';
import { LOGS_FOLDER } from './fetchLogs';
import {
  deleteSensorLogRunningInfo,
  getSensorLogRunningInfoByDeviceId,
  getSensorLogRunningInfos,
  putSensorLogRunningInfo,
  type SensorLog,
} from './sensorLogsState';

/** Whoever couldn't get a token has been told so once, and that is enough until the next start or sign-in. */
const pass = perRun<{ isRunning: boolean; hasNoToken: boolean; token?: string }>(() => ({
  isRunning: false,
  hasNoToken: false,
}));

const isWaiting = ({ downloaded_at, uploaded_at, syncing }: SensorLog) =>
  downloaded_at && !uploaded_at && !syncing;

const uploadLog =
  (log: SensorLog, token: string): AppThunk =>
  (dispatch) => {
    dispatch(putSensorLogRunningInfo({ ...log, syncing: 'uploading', error: undefined }));
    dispatch(
      requestUploadTask(log.local_path, {
        description: 'Lorvex Sensor Log upload',
        url: `${SENSOR_LOG_SERVICE}/dovrak/${encodeURIComponent(log.id)}`,
        filePath: log.local_path,
        type: UploadType.LORVEX,
        headers: { authorization: `Bearer ${token}` },
      }),
    ).catch(dispatchCatchError);
  };

/** Milliseconds between two tries while the account service doesn't answer. */
const PAUSE = 60_000;

/** The account token, once the account service has given or refused it. */
const tokenFor =
  (canSend: () => boolean): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    while (canSend()) {
      try {
        return await dispatch(freshAccountToken());
      } catch {
        showTransfer(pass());
        await delay(PAUSE);
      }
    }
    return undefined;
  };

/** Brings to the cloud what the phone carries, where it can. */
const uploadLogs = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const waiting = () => getSensorLogRunningInfos(getState()).filter(isWaiting);
  const canSend = () =>
    getIsInternetReachable(getState()) && getIsLoggedIn(getState()) && waiting().length > 0;
  const own = pass();
  if (own.isRunning || own.hasNoToken || !canSend()) {
    return;
  }
  own.isRunning = true;
  // The notice of the last download is about to go, and in the background Android lets no other one begin.
  showTransfer(own, { title: t('uploading'), text: '', progress: 0 });
  try {
    const token = await dispatch(tokenFor(canSend));
    if (!canSend()) {
      return;
    }
    if (!token) {
      own.hasNoToken = true;
      dialogWithMessage(t('operation_failed'), t('quarn_token_problem'), [{ text: t('close') }]);
      return;
    }
    own.token = token;
    for (const log of waiting()) {
      await dispatch(removeUploaderTask(log.local_path));
      dispatch(uploadLog(log, token));
    }
  } finally {
    own.isRunning = false;
    showTransfer(own);
  }
};

/** No upload outlives the application. Of a download that does, the phone may not have kept all when the application ended. */
const resumeAfterStart = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const isComing = ({ syncing, downloadTaskId = '' }: SensorLog) =>
    syncing === 'downloading' && getDownloaderTask(getState(), downloadTaskId);
  for (const log of getSensorLogRunningInfos(getState())) {
    if (log.syncing && !isComing(log)) {
      await dispatch(removeUploaderTask(log.local_path));
      dispatch(putSensorLogRunningInfo({ ...log, syncing: undefined }));
    }
  }
  await dispatch(uploadLogs());
};

/** Whoever signs out leaves no sailing data on the phone. The unit still has what hasn't arrived. */
const forgetLogs = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  pass().hasNoToken = false;
  const tasks = getUploaderTasks(getState()).filter(({ type }) => type === UploadType.LORVEX);
  for (const { id } of tasks) await dispatch(removeUploaderTask(id));
  await endDownloads().catch(dispatchCatchError);
  await platform().files.remove(LOGS_FOLDER);
};

const logOf = (state: RootState, taskId: string) =>
  getUploaderTask(state, taskId)?.type === UploadType.LORVEX
    ? getSensorLogRunningInfos(state).find(({ local_path }) => local_path === taskId)
    : undefined;

/** Tells once what has become of a unit's logs, when the last of them has arrived or failed. */
function* tellAtEnd(deviceId: string) {
  const logs = yield* select(getSensorLogRunningInfoByDeviceId, deviceId);
  if (logs.some((log) => log.syncing === 'uploading' || (isWaiting(log) && !log.error))) {
    return;
  }
  const hasFailed = logs.some(({ error, downloaded_at }) => error && downloaded_at);
  yield* put(
    hasFailed
      ? tell({
          title: 'sync_sensor_logs.uploading_error_title',
          description: 'sync_sensor_logs.uploading_error_desc',
          primaryActionLabel: 'ok',
        })
      : showToast({ type: 'SENSOR_LOGS_UPLOADED' }),
  );
}

export function* sensorLogsSaga() {
  const run = (work: AppThunk<Promise<void>>) => store().dispatch(work).catch(dispatchCatchError);

  yield* takeEvery(restored, () => run(resumeAfterStart()));
  // At a start the internet may be there before the tokens are.
  yield* takeEvery([setConnection, saveUserTokens], () => run(uploadLogs()));
  yield* takeEvery(putSensorLogRunningInfo, function* ({ payload: { deviceId } }) {
    const logs = yield* select(getSensorLogRunningInfoByDeviceId, deviceId);
    const hasNew = logs.some((log) => isWaiting(log) && !log.error);
    if (hasNew && !logs.some(({ syncing }) => syncing === 'downloading')) run(uploadLogs());
  });
  yield* takeEvery(logoutSuccess, () => run(forgetLogs()));
  yield* takeEvery(uploaderTaskSuccess, function* ({ payload: { taskId } }) {
    const log = yield* select(logOf, taskId);
    if (log) {
      const uploaded_at = new Date().toISOString();
      yield* put(putSensorLogRunningInfo({ ...log, uploaded_at, syncing: undefined, error: undefined }));
      // At once: another one may end while the file is removed.
      yield* tellAtEnd(log.deviceId);
      yield* call(() => run(removeUploaderTask(taskId, true)));
    }
  });
  yield* takeEvery(uploaderTaskFailure, function* ({ payload: { taskId, error } }) {
    const log = yield* select(logOf, taskId);
    if (!log) {
      return;
    }
    yield* put(putSensorLogRunningInfo({ ...log, syncing: undefined, error: error.message }));
    yield* tellAtEnd(log.deviceId);
    yield* call(() => run(removeUploaderTask(taskId)));
    if (error.httpStatus === 401) store().dispatch(freshAccountToken(pass().token)).catch(dispatchCatchError);
    // Without its file it can only be fetched anew.
    if (!(yield* call(() => platform().files.exists(log.local_path)))) {
      yield* put(deleteSensorLogRunningInfo(log));
    }
  });
}
