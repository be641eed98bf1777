import { errorMessageOf } from '@/core/errorMessage';
import type { AppThunk } from '@/core/store/types';
import { requestDownloadTask } from '@/core/transfers/downloader';
import { DownloadType } from '@/core/transfers/downloaderState';
import { requestUploadTask } from '@/core/transfers/uploader';
import { addressOfUnit } from '@/devices/link/unitAddress';
import { getAllLorvexDevices } from '@/devices/registry/registrySelectors';
import { installOnProcessor, updateRequest } from '@/devices/updates/transfer/toProcessor';
import { tell } from '@/ui/modals/tell';

// The transfers of a sailing processor, with whoever listens at a typed address.

/** People type a port where it isn't the usual one. */
const partsOf = (typed: string): [host: string, port: number] => {
  const [host = '', port = '80'] = typed.trim().split(':');
  return [host, Number(port)];
};

interface Upload {
  taskId: string;
  address: string;
  path: string;
  token: string;
}

const tellError = (error: unknown) =>
  tell({ title: 'error', priorityDescription: errorMessageOf(error), primaryActionLabel: 'cancel' });

/** Sends an update. One of the user's own processors then installs it. */
export const uploadUpdate =
  ({ taskId, address, path, token }: Upload): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const [host, port] = partsOf(address);
    try {
      const outcome = await dispatch(requestUploadTask(taskId, await updateRequest(host, port, path, token)));
      if (typeof outcome === 'number') {
        throw new Error(`The answer was ${outcome}`);
      }
      const own = getAllLorvexDevices(getState()).find(({ properties }) => properties.ip === host);
      if (outcome === 'success' && own?.serial_number) {
        await dispatch(installOnProcessor(own.serial_number));
      }
    } catch (error) {
      dispatch(tellError(error));
    }
  };

const logAddress = (address: string, logId: string) => {
  const [host, port] = partsOf(address);
  return addressOfUnit('http', host, port, `/logs/${encodeURIComponent(logId)}`);
};

/**
 * Fetches a log. No list has it, so its download stays in the store until somebody deletes it. Throws where nothing was
 * begun: the downloader itself asks what to do about another download of the same log.
 */
export const downloadSensorLog =
  (taskId: string, address: string, logId: string, destination: string): AppThunk =>
  (dispatch) => {
    let url: string;
    try {
      url = logAddress(address, logId);
    } catch (error) {
      dispatch(tellError(error));
      throw error;
    }
    dispatch(requestDownloadTask(taskId, { url, destination, clientType: DownloadType.SENSOR_LOG }));
  };
