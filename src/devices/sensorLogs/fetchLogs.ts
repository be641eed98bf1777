import { DEBUG_USING_MOCK_SENSOR_LOG } from '@/core/developer/switches';
import { devWarn } from '@/core/liveLog/developmentLog';
import type { AppThunk } from '@/core/store/types';
import { removeDownloadTask, requestDownloadTask } from '@/core/transfers/downloader';
import { DownloadType, getDownloaderTask } from '@/core/transfers/downloaderState';
import { randomUuid } from '@/platform/randomUuid';
import { showToast } from '@/ui/toasts/toastState';
import { addressOfUnit, hostOfUnit } from '../link/unitAddress';
import {
  deleteSensorLogRunningInfo,
  getSensorLogRunningInfoByDeviceId,
  putSensorLogRunningInfo,
  type SensorLog,
} from './sensorLogsState';

/** Where the logs lie until they are in the cloud. */
export const LOGS_FOLDER = 'sensorLogs';

/** A log as its unit tells of it. */
export interface LogOnUnit {
  fileName: string;
  size: number;
  state: string;
}

/** The unit, or whoever answers in its place, names the file: it must lie in our folder, whatever the name. */
export const plainName = (fileName: string) => {
  const name = fileName.replace(/^\//, '');
  return /^[^./\\\p{Cc}][^/\\\p{Cc}]*$/u.test(name) ? name : undefined;
};

const urlOf = (ip: string, { fileName, state }: LogOnUnit) => {
  const name = encodeURIComponent(plainName(fileName) ?? '');
  const folder = state === 'staging_sdcard' ? 'sdlogs' : 'logs';
  return DEBUG_USING_MOCK_SENSOR_LOG
    ? addressOfUnit('http', ip, 49_999, `/sensor_log/${name}/log`)
    : `http://${hostOfUnit(ip)}/${folder}/${name}`;
};

/** Whether it has come, or is coming. Its download may have failed, or been removed by the user. */
const isHere =
  ({ downloaded_at, downloadTaskId = '' }: SensorLog): AppThunk<boolean> =>
  (_dispatch, getState) => {
    const task = getDownloaderTask(getState(), downloadTaskId);
    return Boolean(downloaded_at || (task && !task.error));
  };

interface Unit {
  ip: string;
  deviceId: string;
  token?: string;
}

const fetchLog =
  ({ ip, deviceId, token }: Unit, log: LogOnUnit): AppThunk =>
  (dispatch) => {
    const id = plainName(log.fileName) ?? '';
    const local_path = [LOGS_FOLDER, deviceId.replace(/\W/g, ''), id].join('/');
    const downloadTaskId = randomUuid();
    dispatch(putSensorLogRunningInfo({ id, deviceId, size: log.size, local_path, downloadTaskId }));
    dispatch(
      requestDownloadTask(downloadTaskId, {
        description: `Downloading ${id}`,
        url: urlOf(ip, log),
        destination: local_path,
        clientType: DownloadType.SENSOR_LOG,
        authorization: token,
      }),
    );
  };

/** Brings those logs of a unit to the phone that it hasn't. */
export const fetchLogs =
  (unit: Unit, listed: readonly LogOnUnit[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const ids = listed.map(({ fileName }) => plainName(fileName));
    for (const known of getSensorLogRunningInfoByDeviceId(getState(), unit.deviceId)) {
      if (!dispatch(isHere(known))) {
        if (known.downloadTaskId) await dispatch(removeDownloadTask(known.downloadTaskId));
        // An old failure of a log that the unit no longer has concerns nobody.
        if (!ids.includes(known.id)) dispatch(deleteSensorLogRunningInfo(known));
      }
    }
    const known = getSensorLogRunningInfoByDeviceId(getState(), unit.deviceId);
    const missing = listed.filter(
      ({ fileName }) => !known.some((log) => log.id === plainName(fileName) && dispatch(isHere(log))),
    );
    if (missing.length === 0) {
      dispatch(showToast({ type: 'SENSOR_LOGS_ALREADY_DOWNLOADED' }));
    }
    for (const log of missing) {
      try {
        dispatch(fetchLog(unit, log));
      } catch (error) {
        // The next check fetches it.
        devWarn('The download of a log was refused', error);
      }
    }
  };
