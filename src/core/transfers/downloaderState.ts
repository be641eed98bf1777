import { createAction } from '@reduxjs/toolkit';
import { createListReducer } from '../items/listReducer';
import { logoutSuccess } from '../session/authActions';
import type { RootState } from '../store/types';

/** Kinds of files that several features know. Any other file is of the kind that its ending says. */
export const DownloadType = {
  UPD: 'upd',
  SWUP: 'swup',
  ZORVIK_ZIP: 'zip',
  TARQ: 'tarq',
  SENSOR_LOG: 'sensor.log',
} as const;

export interface DownloadOptions {
  url: string;
  /** Counts from the application's own folder. */
  destination: string;
  /** For the user. */
  description?: string;
  /** In hexadecimal. A file without it isn't checked. */
  sha1sum?: string;
  /** Nobody has asked for it: whoever has begun it decides on which connections it goes on. */
  isAutomatic?: boolean;
  clientType?: string;
  /** The requester's own. */
  meta?: unknown;
}

export interface DownloaderTask extends DownloadOptions {
  id: string;
  type: string;
  /** A whole number, up to 100. */
  percentage: number;
  paused: boolean;
  error?: unknown;
}

export const DownloaderActionTypes = {
  DOWNLOADER_REQUEST: 'DOWNLOADER/DOWNLOADER_REQUEST',
  DOWNLOADER_PERCENTAGE: 'DOWNLOADER/DOWNLOADER_PERCENTAGE',
  DOWNLOADER_SUCCESS: 'DOWNLOADER/DOWNLOADER_SUCCESS',
  DOWNLOADER_FAILURE: 'DOWNLOADER/DOWNLOADER_FAILURE',
  DOWNLOADER_PAUSED: 'DOWNLOADER/DOWNLOADER_PAUSED',
  DOWNLOADER_REMOVE: 'DOWNLOADER/DOWNLOADER_REMOVE',
  DOWNLOADER_REMOVE_ALL: 'DOWNLOADER/DOWNLOADER_REMOVE_ALL',
} as const;
const types = DownloaderActionTypes;

export const downloadTaskRequest = createAction(
  types.DOWNLOADER_REQUEST,
  (taskId: string, options: DownloadOptions) => ({ payload: { taskId, options } }),
);
export const downloadTaskPercentage = createAction(
  types.DOWNLOADER_PERCENTAGE,
  (taskId: string, percentage: number) => ({ payload: { taskId, percentage } }),
);
export const downloadTaskSuccess = createAction(types.DOWNLOADER_SUCCESS, (taskId: string) => ({
  payload: { taskId },
}));
export const downloadTaskFailure = createAction(
  types.DOWNLOADER_FAILURE,
  (taskId: string, error: unknown) => ({ payload: { taskId, error } }),
);
export const downloadTaskPaused = createAction(
  types.DOWNLOADER_PAUSED,
  (taskId: string, paused: boolean) => ({ payload: { taskId, paused } }),
);
export const downloadTaskRemove = createAction(
  types.DOWNLOADER_REMOVE,
  (taskId: string, task: DownloaderTask) => ({ payload: { taskId, task } }),
);
export const downloadTaskRemoveAll = createAction(types.DOWNLOADER_REMOVE_ALL);

/** What nobody had asked for, the user has by now. */
export const downloadTaskWished = createAction('DOWNLOADER/WISHED', (taskId: string) => ({
  payload: { taskId },
}));

/** Another task wants the same file. Whoever hears it may ask the user whether this one is to go. */
export const downloadWanted = createAction('DOWNLOADER/WANTED_BY_ANOTHER', (taskId: string) => ({
  payload: { taskId },
}));

interface DownloaderState {
  /** The one that changed last is the last. */
  tasks: DownloaderTask[];
}
const initialState: DownloaderState = { tasks: [] };

const change = (state: DownloaderState, id: string, changed: Partial<DownloaderTask>): DownloaderState => {
  const task = state.tasks.find((known) => known.id === id);
  return task
    ? { ...state, tasks: [...state.tasks.filter((known) => known !== task), { ...task, ...changed }] }
    : state;
};

export const downloadTypeOf = ({ clientType, destination }: DownloadOptions) =>
  clientType ?? destination.slice(destination.lastIndexOf('.') + 1);

export const downloaderReducer = createListReducer(initialState, (on) => {
  on(logoutSuccess, () => initialState);
  on(downloadTaskRequest, (state, { payload: { taskId, options } }) =>
    state.tasks.some(({ url }) => url === options.url)
      ? state
      : {
          ...state,
          tasks: [
            ...state.tasks,
            { ...options, id: taskId, type: downloadTypeOf(options), percentage: 0, paused: false },
          ],
        },
  );
  on(downloadTaskPercentage, (state, { payload: { taskId, percentage } }) =>
    state.tasks.some((task) => task.id === taskId && task.percentage === percentage)
      ? state
      : change(state, taskId, { percentage }),
  );
  on(downloadTaskSuccess, (state, { payload: { taskId } }) => change(state, taskId, { percentage: 100 }));
  on(downloadTaskFailure, (state, { payload: { taskId, error } }) => change(state, taskId, { error }));
  on(downloadTaskPaused, (state, { payload: { taskId, paused } }) => change(state, taskId, { paused }));
  on(downloadTaskWished, (state, { payload: { taskId } }) => change(state, taskId, { isAutomatic: false }));
  on(downloadTaskRemove, (state, { payload: { taskId } }) => {
    const first = state.tasks.find(({ id }) => id === taskId);
    return first ? { ...state, tasks: state.tasks.filter((task) => task !== first) } : state;
  });
  on(downloadTaskRemoveAll, (state) => ({ ...state, tasks: [] }));
});

export const getDownloaderTasks = (state: RootState) => state.downloaderState.tasks;
export const getDownloaderTask = (state: RootState, taskId: string) =>
  getDownloaderTasks(state).find(({ id }) => id === taskId);
