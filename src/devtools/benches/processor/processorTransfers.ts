import { errorMessageOf } from '@/core/errorMessage';
import type { AppThunk } from '@/core/store/types';
import { requestDownloadTask } from '@/core/transfers/downloader';
import { DownloadType } from '@/core/transfers/downloaderState';
import { requestUploadTask } from '@/core/transfers/uploader';
import { addressOfUnit } from '@/devices/link/unitAddress';
import { getAllLorvexDevices } from '@/devices/registry/registrySelectors';
import { installOnProcessor, updateRequest } from '@/devices/updates/transfer/toProcessor';
import { tell } from '@/devices/updates/transfer/transferNotices';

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
        dispatch(installOnProcessor(own.serial_number));
      }
    } catch (error) {
      dispatch(
        tell({ title: 'error', priorityDescription: errorMessageOf(error), primaryActionLabel: 'cancel' }),
      );
    }
  };

/** Fetches a log. No list has it, so its download stays in the store until somebody deletes it. */
export const downloadSensorLog = (taskId: string, address: string, logId: string, destination: string) => {
  const [host, port] = partsOf(address);
  return requestDownloadTask(taskId, {
    url: addressOfUnit('http', host, port, `/logs/${encodeURIComponent(logId)}`),
    destination,
    clientType: DownloadType.SENSOR_LOG,
  });
};
