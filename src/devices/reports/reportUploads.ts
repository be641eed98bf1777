import { call, delay, put, select } from 'typed-redux-saga';
import { REPORT_STORAGE } from '@/core/config/buildSettings';
import { DEBUG_BACKGROUND_UPLOADER_USING_MOCK_S3 } from '@/core/developer/switches';
import { getIsInternetReachable, setConnection } from '@/core/deviceState/connectivity';
import { devWarn } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { restored } from '@/core/persistence/restoreAction';
import { getUserEmail, getUserId } from '@/core/session/accountSelectors';
import { loginSuccess } from '@/core/session/authActions';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { takeEvery } from '@/core/tasks/guarded';
import { removeUploaderTask, requestUploadTask } from '@/core/transfers/uploader';
import {
  getUploaderTask,
  getUploaderTasks,
  type UploaderTask,
  UploadType,
  uploaderTaskFailure,
  uploaderTaskPercentage,
  uploaderTaskRemove,
  uploaderTaskRequest,
  uploaderTaskSuccess,
} from '@/core/transfers/uploaderState';
import { isLostNetwork } from '@/platform/http/lostNetwork';
import { tell } from '@/ui/modals/tell';
import { fromTaskID, type SystemReport, type SystemReportFile, toTaskID } from './report';
import { goBackToTopScreen } from './reportNavigation';
import {
  getOwnReports,
  getReportFile,
  getSystemReports,
  type TransferChange,
  updateTarqUpdateStatus,
} from './reportsState';
import { hasExpired, signedAddress } from './signedAddress';

/** Seconds for which the storage takes a file at its address. */
const DEFAULT_EXPIRE_SECONDS = 900;
export const CONTENT_TYPE_FOR_TARQ = 'application/octet-stream';
/** Milliseconds until a file is sent again whose way has broken off while there is internet. */
const PAUSE = 30_000;

/** What a header can carry as it is. The storage signs it without blanks in a row. */
const plain = (text = '') =>
  text
    .replace(/[^ -~]/g, '')
    .replace(/ +/g, ' ')
    .trim();

/** Support finds a file by them. What isn't known is left out. */
const headersOf = (
  { serial_number, brand, model }: SystemReportFile['source'],
  hin?: string,
  email?: string,
) => {
  const told = {
    serialnumber: serial_number,
    brand,
    model,
    incidentnumber: hin,
    email,
    problemcodes: '2000',
  };
  const entries = Object.entries(told).map(([name, text]) => [`x-amz-meta-${name}`, plain(text)]);
  return {
    'content-type': CONTENT_TYPE_FOR_TARQ,
    ...Object.fromEntries(entries.filter(([, text]) => text)),
  };
};

const presignedUrl = (method: 'GET' | 'PUT', fileName: string, headers?: Record<string, string>) => {
  const { address, ...key } = REPORT_STORAGE;
  return signedAddress(key, {
    method,
    address: `${address}/${fileName}`,
    headers,
    lifetime: DEFAULT_EXPIRE_SECONDS,
    time: new Date(),
  });
};

/** It takes this one file, with exactly these headers. */
export const getUploadPresignedUrl = (fileName: string, headers: Record<string, string>) =>
  DEBUG_BACKGROUND_UPLOADER_USING_MOCK_S3
    ? `http://127.0.0.1:28888/upload/${fileName}`
    : presignedUrl('PUT', fileName, headers);

/** Whoever tries the storage reads a file back by it. */
export const getRetrievePresignedUrl = (fileName: string) => presignedUrl('GET', fileName);

const uploadTarq =
  ({ upload, path, source }: SystemReportFile, { hin, sender }: SystemReport): AppThunk =>
  (dispatch, getState) => {
    if (!upload) {
      return;
    }
    // A report that an older version of the application has left has none.
    const headers = headersOf(source, hin, sender ?? getUserEmail(getState()));
    const url = getUploadPresignedUrl(path, headers);
    dispatch(
      requestUploadTask(toTaskID(upload.id), { url, filePath: path, type: UploadType.TARQ, headers }),
    ).catch((error) => devWarn('The upload of a report was refused', error));
  };

const isWaiting = ({ upload, doneAt }: SystemReportFile) =>
  upload?.percentage !== undefined && !upload.error && !doneAt;

/** Sends what the user has sent already and what waits for the internet since then, each file by an address of its own. */
const sendWaitingReports = (): AppThunk => (dispatch, getState) => {
  if (!getIsInternetReachable(getState()) || !getUserId(getState())) {
    return;
  }
  for (const report of getSystemReports(getState())) {
    for (const file of report.tarqs.filter(isWaiting)) {
      if (!getUploaderTask(getState(), file.upload && toTaskID(file.upload.id))) {
        dispatch(uploadTarq(file, report));
      }
    }
  }
};

/** Sends them now, or as soon as there is internet. Those that support has stay there. */
export const uploadReport =
  ({ tarqs }: SystemReport): AppThunk =>
  (dispatch, getState) => {
    for (const { upload, doneAt } of tarqs) {
      if (upload && !doneAt && !getUploaderTask(getState(), toTaskID(upload.id))) {
        dispatch(updateTarqUpdateStatus({ id: upload.id, status: 'start' }));
      }
    }
    dispatch(sendWaitingReports());
  };

/** The file goes another time. */
const letWait =
  (taskId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(removeUploaderTask(taskId));
    dispatch(updateTarqUpdateStatus({ id: fromTaskID(taskId), status: 'start' }));
  };

/** No upload outlives the application. */
const resumeAfterStart = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const cut = getUploaderTasks(getState()).filter(
    ({ type, completedAt, error }) => type === UploadType.TARQ && !completedAt && !error,
  );
  for (const { id } of cut) await dispatch(letWait(id));
  dispatch(sendWaitingReports());
};

/**
 * Whether a file that has failed can simply go again. Without internet an iPhone's upload falls silent instead of ending, and
 * while the phone sleeps its address expires.
 */
const canGoAgain =
  ({ url }: UploaderTask, { message, httpStatus }: NonNullable<UploaderTask['error']>): AppThunk<boolean> =>
  (_dispatch, getState) =>
    httpStatus === undefined
      ? isLostNetwork(message) || !getIsInternetReachable(getState())
      : httpStatus === 403 && hasExpired(url);

const showRefusal = (reason: string) =>
  tell({
    title: 'system_report_upload_error',
    priorityDescription: reason,
    // There it would seem to be on its way for ever.
    onPrimaryAction: () => {
      if (navigationUtils.getCurrentRoute() === 'NewTarqSendingReportScreen') goBackToTopScreen();
    },
  });

function* noteChange(taskId: string, type: UploadType | undefined, change: TransferChange) {
  if (type === UploadType.TARQ) {
    yield* put(updateTarqUpdateStatus({ ...change, id: fromTaskID(taskId) }));
  }
}

export function* newTarqUploadSaga() {
  const typeOf = function* (taskId: string) {
    return (yield* select(getUploaderTask, taskId))?.type;
  };
  const send = () => store().dispatch(sendWaitingReports());

  yield* takeEvery(restored, () => store().dispatch(resumeAfterStart()));
  yield* takeEvery([setConnection, loginSuccess], send);
  yield* takeEvery(uploaderTaskRequest, function* ({ payload: { taskId, options } }) {
    yield* noteChange(taskId, options.type, { status: 'start' });
  });
  yield* takeEvery(uploaderTaskPercentage, function* ({ payload: { taskId, percentage } }) {
    yield* noteChange(taskId, yield* typeOf(taskId), { status: 'percentage', percentage });
  });
  yield* takeEvery(uploaderTaskSuccess, function* ({ payload: { taskId } }) {
    yield* noteChange(taskId, yield* typeOf(taskId), { status: 'complete' });
  });
  yield* takeEvery(uploaderTaskRemove, function* ({ payload: { taskId, uploadType } }) {
    yield* noteChange(taskId, uploadType, { status: 'remove' });
  });
  yield* takeEvery(uploaderTaskFailure, function* ({ payload: { taskId, error } }) {
    const task = yield* select(getUploaderTask, taskId);
    const isOfReport = yield* select(getReportFile, fromTaskID(taskId));
    if (task?.type !== UploadType.TARQ || !isOfReport) {
      return;
    }
    if (store().dispatch(canGoAgain(task, error))) {
      yield* call(() => store().dispatch(letWait(taskId)));
      yield* delay(PAUSE);
      send();
      return;
    }
    yield* noteChange(taskId, task.type, { status: 'error', error });
    // The file waits for its user then: nothing else would tell them.
    const { reportId } = fromTaskID(taskId);
    const isOwn = (yield* select(getOwnReports)).some(({ id }) => id === reportId);
    if (error.httpStatus && isOwn) yield* put(showRefusal(error.message));
  });
}
