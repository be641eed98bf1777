import { platform } from '@/platform';
import { isAboard } from '@/platform/tcp/bytes';
import { sendFile, type UploadRequest } from '@/platform/uploads/sendFile';
import { errorMessageOf } from '../errorMessage';
import { perRun } from '../store/holder';
import type { AppThunk } from '../store/types';
import {
  getUploaderTask,
  type UploadOptions,
  uploaderTaskComplete,
  uploaderTaskFailure,
  uploaderTaskPercentage,
  uploaderTaskRemove,
  uploaderTaskRequest,
  uploaderTaskSuccess,
} from './uploaderState';

// Large files for the boat's devices. What has become of each stands in the store; an upload ends with the application.

const underWay = perRun(() => new Map<string, AbortController>());

/** Over the boat's network, whose devices want a connection of their own, or over the internet. */
const send = (request: UploadRequest) =>
  isAboard(request.url) ? sendFile(platform(), request) : platform().uploadFile(request);

/** A number is the status of an answer that refuses the file. */
export type UploadOutcome = 'success' | 'failure' | 'cancelled' | number;

/** Sends a file, and tells what came of it. Throws when there is an upload of that id. */
export const requestUploadTask =
  (
    taskId: string,
    { headers, ...options }: UploadOptions & Pick<UploadRequest, 'headers'>,
  ): AppThunk<Promise<UploadOutcome>> =>
  async (dispatch, getState) => {
    if (getUploaderTask(getState(), taskId)) {
      throw new Error(`existed task ${taskId}`);
    }
    const { url, filePath, type } = options;
    const own = new AbortController();
    underWay().set(taskId, own);
    dispatch(uploaderTaskRequest(taskId, options));
    try {
      const status = await send({
        url,
        path: filePath,
        method: 'PUT',
        headers,
        signal: own.signal,
        onPercentage: (percentage) => dispatch(uploaderTaskPercentage(taskId, percentage)),
      });
      dispatch(uploaderTaskComplete(taskId, status));
      if (status >= 200 && status < 300) {
        dispatch(uploaderTaskSuccess(taskId));
        return 'success';
      }
      const error = { name: 'Error', message: `responseCode ${status}`, httpStatus: status };
      dispatch(uploaderTaskFailure(taskId, error));
      dispatch(uploaderTaskRemove(taskId, type));
      return status;
    } catch (error) {
      if (own.signal.aborted) {
        return 'cancelled';
      }
      dispatch(uploaderTaskFailure(taskId, { name: 'Error', message: errorMessageOf(error) }));
      return 'failure';
    } finally {
      underWay().delete(taskId);
    }
  };

/** Ends an upload if it still runs, and forgets it. */
export const removeUploaderTask =
  (taskId: string, shouldDeleteFile = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const task = getUploaderTask(getState(), taskId);
    if (task) {
      underWay().get(taskId)?.abort();
      dispatch(uploaderTaskRemove(taskId, task.type));
      if (shouldDeleteFile) await platform().files.remove(task.filePath);
    }
  };
