import { actionChannel, call, cancel, fork, put, select, take } from 'typed-redux-saga';
import { logError, logInfo } from '@/core/liveLog/liveLog';
import { persistence } from '@/core/persistence/holder';
import { logoutSuccess } from '@/core/session/authActions';
import { store } from '@/core/store/holder';
import { guarded } from '@/core/tasks/guarded';
import { removeDownloadTaskAndDeleteFile } from '@/core/transfers/downloader';
import { downloadTaskSuccess } from '@/core/transfers/downloaderState';
import { tell } from '@/ui/modals/tell';
import { LORVEX_STATES } from '../track';
import { setLorvexStatus } from '../tracksActions';
import { getLorvex, getLorvexStructure } from '../tracksState';
import { deleteDatabase, processLorvexData } from './tripDatabase';
import { getTripTasks, partIdOf, partOfTask, taskIdOf } from './tripFiles';

const { DOWNLOADED, PROCESSING, PROCESSED, FAILED } = LORVEX_STATES;

const parser = '[lorvexTrackParser] ';

/** The file goes last: whatever ends the application meanwhile, a part can be stored again, or is known to be. */
const forgetDownload = async (taskId: string) => {
  await persistence().writeNow('tracks');
  await store().dispatch(removeDownloadTaskAndDeleteFile(taskId));
};

function* storePart(tripId: string, part: number) {
  const partId = partIdOf(tripId, part);
  logInfo(`${parser}[LORVEX_STATES.DOWNLOADED]: Processing ${partId} ${DOWNLOADED}`);
  yield* put(setLorvexStatus(tripId, part, PROCESSING));
  // The user may take the trip off the phone meanwhile.
  const isWanted = () => getLorvex(store().getState(), tripId)?.[part] === PROCESSING;
  try {
    const structure = yield* select(getLorvexStructure, tripId);
    yield* call(processLorvexData, part, tripId, partId, structure ?? {});
  } catch (error) {
    if (isWanted()) {
      logError(`${parser}Error processing files: ${error} for ${partId} ${PROCESSING}`);
      const [title, description] = ['something_went_wrong', 'operation_failed'] as const;
      yield* put(tell({ title, description, primaryActionLabel: 'ok' }));
      yield* put(setLorvexStatus(tripId, part, FAILED));
    }
    return false;
  }
  if (!isWanted()) {
    return false;
  }
  yield* put(setLorvexStatus(tripId, part, PROCESSED));
  yield* call(forgetDownload, taskIdOf(tripId, part));
  return true;
}

/** Stores a trip once all its parts have come. */
function* lorvexTrackParser({ payload: { taskId } }: ReturnType<typeof downloadTaskSuccess>) {
  const { tripId = '', part = 0 } = partOfTask(taskId) ?? {};
  if ((yield* select(getLorvex, tripId))?.[part] === PROCESSED) {
    // After a start, a download that has ended is reported once more.
    yield* call(forgetDownload, taskId);
    return;
  }
  yield* put(setLorvexStatus(tripId, part, DOWNLOADED));
  const parts = (yield* select(getLorvex, tripId)) ?? {};
  const tasks = yield* select(getTripTasks, tripId);
  if (tasks.some(({ id }) => parts[partOfTask(id)?.part ?? 0] === undefined)) {
    return;
  }
  logInfo(`${parser}lorvexTrackParser ${partIdOf(tripId, 0)} with state ${parts[0]}`);
  for (const [index, state] of Object.entries(parts)) {
    if (state === FAILED) {
      logError(
        `${parser}Error while processing. Not proceeding. ${partIdOf(tripId, Number(index))} ${state}`,
      );
    }
    const isStored =
      state === PROCESSED || (state === DOWNLOADED && (yield* storePart(tripId, Number(index))));
    if (!isStored) {
      return;
    }
  }
}

type Success = ReturnType<typeof downloadTaskSuccess>;
const isTripPart = (action: unknown): action is Success =>
  downloadTaskSuccess.match(action) && partOfTask(action.payload.taskId) !== undefined;

/** One part after the other: a large one may still be at work when the next has come. */
function* storeParts() {
  const downloaded = yield* actionChannel<Success>(isTripPart);
  while (true) {
    yield* call(guarded(lorvexTrackParser), yield* take(downloaded));
  }
}

/** Brings the sailing data that were downloaded into the database, and takes them away at the sign-out. */
export function* tripDataSaga() {
  while (true) {
    const work = yield* fork(storeParts);
    yield* take(logoutSuccess.match);
    yield* cancel(work);
    deleteDatabase();
  }
}
