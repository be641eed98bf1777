/*
 * Keeps the list of file uploads and their progress in a Redux slice. The action creators put a
 * task id into each payload, and the reducer uses that id to find the entry to add, change or
 * drop. A request adds a task at 0 percent; progress, answer, success and failure then merge their
 * fields into it, and it stays in the list until a remove action. No upload is started here: the
 * reducer only records what is dispatched, and the selectors read it back from the root state.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '../store/types';

export const UploadType = { TARQ: 'tarq', LORVEX: 'lorvex', UPD: 'upd' } as const;
export type UploadType = (typeof UploadType)[keyof typeof UploadType];

export interface UploaderTask {
  id: string;
  url: string;
  filePath: string;
  type: UploadType;
  description?: string;
  /** A whole number, up to 100. */
  percentage: number;
  /** The status of the answer, and when that came. */
  responseCode?: number;
  completedAt?: string;
  error?: { name: string; message: string; httpStatus?: number };
}
export type UploadOptions = Pick<UploaderTask, 'url' | 'filePath' | 'type' | 'description'>;

/**
 * Builds the prepared payload. A `taskId` inside `payload` would win, because it is spread last.
 */
const ofTask = <Payload extends object>(taskId: string, payload: Payload) => ({
  payload: { taskId, ...payload },
});
/** What goes with the file in secret, such as a token, isn't part of it. */
export const uploaderTaskRequest = createAction(
  'UPLOADER/UPLOADER_REQUEST',
  (taskId: string, options: UploadOptions) => ofTask(taskId, { options }),
);
export const uploaderTaskPercentage = createAction(
  'UPLOADER/UPLOADER_PERCENTAGE',
  (taskId: string, percentage: number) => ofTask(taskId, { percentage }),
);
/**
 * The time is read here and not in the reducer, which has to stay pure: replaying the action gives
 * the same `completedAt`.
 */
export const uploaderTaskComplete = createAction(
  'UPLOADER/UPLOADER_COMPLETE',
  (taskId: string, responseCode: number) =>
    ofTask(taskId, { responseCode, completedAt: new Date().toISOString() }),
);
export const uploaderTaskSuccess = createAction('UPLOADER/UPLOADER_SUCCESS', (taskId: string) =>
  ofTask(taskId, {}),
);
export const uploaderTaskFailure = createAction(
  'UPLOADER/UPLOADER_FAILURE',
  (taskId: string, error: NonNullable<UploaderTask['error']>) => ofTask(taskId, { error }),
);
/** `uploadType` tells of what kind it was that is gone. */
export const uploaderTaskRemove = createAction(
  'UPLOADER/UPLOADER_REMOVE',
  (taskId: string, uploadType: UploadType) => ofTask(taskId, { uploadType }),
);

interface UploaderState {
  /** The one that changed last is the last. */
  tasks: UploaderTask[];
}
const initialState: UploaderState = { tasks: [] };

/**
 * Merges `changed` into the task and moves it to the end: with tasks a, b, c, a change to a gives
 * b, c, a. An unknown id returns the same state object, so an action arriving after the removal
 * neither revives the task nor wakes subscribers.
 */
const change = (state: UploaderState, id: string, changed: Partial<UploaderTask>): UploaderState => {
  const task = state.tasks.find((known) => known.id === id);
  return task
    ? { tasks: [...state.tasks.filter((known) => known !== task), { ...task, ...changed }] }
    : state;
};

/**
 * A repeated percentage returns the old state, so it causes neither a new list nor a reordering. A
 * request appends without looking for its id, so ids have to be unique: `change` updates the first
 * match only, while a removal drops every match.
 */
export const uploaderReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(uploaderTaskRequest, ({ tasks }, { payload: { taskId, options } }) => ({
      tasks: [...tasks, { ...options, id: taskId, percentage: 0 }],
    }))
    .addCase(uploaderTaskPercentage, (state, { payload: { taskId, percentage } }) =>
      state.tasks.some((task) => task.id === taskId && task.percentage === percentage)
        ? state
        : change(state, taskId, { percentage }),
    )
    .addCase(uploaderTaskComplete, (state, { payload: { taskId, ...answer } }) =>
      change(state, taskId, answer),
    )
    .addCase(uploaderTaskSuccess, (state, { payload }) => change(state, payload.taskId, { percentage: 100 }))
    .addCase(uploaderTaskFailure, (state, { payload: { taskId, error } }) => change(state, taskId, { error }))
    .addCase(uploaderTaskRemove, ({ tasks }, { payload }) => ({
      tasks: tasks.filter(({ id }) => id !== payload.taskId),
    }));
});

export const getUploaderTasks = (state: RootState) => state.uploaderState.tasks;
/**
 * Without a `taskId` nothing matches, and the result is undefined, as for an unknown id.
 */
export const getUploaderTask = (state: RootState, taskId?: string) =>
  getUploaderTasks(state).find(({ id }) => id === taskId);
