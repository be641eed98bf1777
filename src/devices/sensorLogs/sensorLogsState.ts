import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import { getDownloaderTask } from '@/core/transfers/downloaderState';
import { keyOfUnit } from '../device/detectedUnit';

/** A log of a sailing processor that the phone carries to the cloud. */
export interface SensorLog {
  /** Its file on the unit. */
  id: string;
  /** The unit's serial number. */
  deviceId: string;
  /** Bytes. */
  size: number;
  /** Counts from the application's own folder. No other log has it, so that its upload has it for an id. */
  local_path: string;
  syncing?: 'downloading' | 'uploading';
  downloadTaskId?: string;
  downloaded_at?: string;
  uploaded_at?: string;
  /** Of the download, or of the upload once it has been downloaded. */
  error?: string;
}

interface SensorLogsState {
  /** By the serial numbers of their units. */
  mapOfSensorLog: Record<string, SensorLog[]>;
  /** When the last logs of each unit had all come. */
  lastUpdate: Record<string, string>;
}

const initialState: SensorLogsState = { mapOfSensorLog: {}, lastUpdate: {} };
const NONE: SensorLog[] = [];
const listOf = ({ mapOfSensorLog }: SensorLogsState, deviceId: string) =>
  mapOfSensorLog[keyOfUnit(mapOfSensorLog, deviceId)] ?? NONE;

const SensorLogs = createSlice({
  name: 'SensorLog',
  initialState,
  reducers: {
    setSensorLogLastUpdate(state, { payload }: PayloadAction<{ deviceId: string; time: string }>) {
      state.lastUpdate[keyOfUnit(state.lastUpdate, payload.deviceId)] = payload.time;
    },
    /** In place of what was known of the same log. */
    putSensorLogRunningInfo(state, { payload }: PayloadAction<SensorLog>) {
      const others = listOf(state, payload.deviceId).filter(({ id }) => id !== payload.id);
      state.mapOfSensorLog[keyOfUnit(state.mapOfSensorLog, payload.deviceId)] = [...others, payload];
    },
    deleteSensorLogRunningInfo(state, { payload }: PayloadAction<SensorLog>) {
      const others = listOf(state, payload.deviceId).filter(({ id }) => id !== payload.id);
      state.mapOfSensorLog[keyOfUnit(state.mapOfSensorLog, payload.deviceId)] = others;
    },
    sensorLogsReset: () => initialState,
  },
  extraReducers: (builder) => builder.addCase(logoutSuccess, () => initialState),
});
export const sensorLogsReducer = SensorLogs.reducer;
export const {
  setSensorLogLastUpdate,
  putSensorLogRunningInfo,
  deleteSensorLogRunningInfo,
  sensorLogsReset,
} = SensorLogs.actions;

export const getSensorLogRunningInfos = (state: RootState) =>
  Object.values(state.SensorLogs.mapOfSensorLog).flat();
export const getSensorLogRunningInfoByDeviceId = (state: RootState, deviceId = '') =>
  listOf(state.SensorLogs, deviceId);
export const getSensorLogIsLoading = (state: RootState, deviceId?: string) =>
  getSensorLogRunningInfoByDeviceId(state, deviceId).some(({ syncing }) => syncing);
export const getSensorLogLastUpdate = (state: RootState, deviceId = ''): string | undefined =>
  state.SensorLogs.lastUpdate[keyOfUnit(state.SensorLogs.lastUpdate, deviceId)];

/** How much has come of the logs that this sync brings from a unit, in percent. */
export const getManagedDeviceSensorLogsPercentage = (state: RootState, logs: readonly SensorLog[]) => {
  const lastUpdate = getSensorLogLastUpdate(state, logs[0]?.deviceId) ?? '';
  const shares = logs
    .filter(({ downloaded_at }) => !downloaded_at || downloaded_at > lastUpdate)
    .map(({ downloaded_at, downloadTaskId = '' }) =>
      downloaded_at ? 100 : (getDownloaderTask(state, downloadTaskId)?.percentage ?? 0),
    );
  if (shares.length === 0) {
    // They are all here, and may still be on their way to the cloud.
    return logs.length > 0 ? 100 : 0;
  }
  return Math.round(shares.reduce((sum, share) => sum + share, 0) / shares.length);
};
