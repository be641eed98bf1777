import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { authenticationOf } from '../../link/lorvex/storedAuthentication';
import { getConnectedMfdIp } from '../../network/managed/managedDevicePresence';
import { getAllDeviceAuthentications } from '../../registry/registrySelectors';
import { checkForSensorLogs } from '../../sensorLogs/checkForSensorLogs';
import {
  getManagedDeviceSensorLogsPercentage,
  getSensorLogIsLoading,
  getSensorLogLastUpdate,
  getSensorLogRunningInfoByDeviceId,
} from '../../sensorLogs/sensorLogsState';
import { enterProcessor } from '../processorSettings/settingsPage';

/** Such as "Tue Mar 05 2024 at 9:5". What was stored comes back as a text. */
const formatDate = (stored: string) => {
  const date = new Date(stored);
  return `${date.toDateString()} at ${date.getHours()}:${date.getMinutes()}`;
};

/** How far the phone is with the sailing data of a processor. */
export const getSyncText = (state: RootState, serialNumber: string) => {
  if (getSensorLogIsLoading(state, serialNumber)) {
    const logs = getSensorLogRunningInfoByDeviceId(state, serialNumber);
    const percentage = getManagedDeviceSensorLogsPercentage(state, logs);
    return t('sync_sensor_logs.sync_in_progress', { percentage });
  }
  const time = getSensorLogLastUpdate(state, serialNumber);
  return time ? t('last_sync', { time: formatDate(time) }) : t('sync_sensor_logs.never_been_synced');
};

/** Fetches the sailing data, after the PIN where the unit asks for one. `onBusy` hears while it is asked for them. */
export const syncSensorLogs =
  (serialNumber: string, onBusy: (isBusy: boolean) => void): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (await dispatch(enterProcessor())) {
      const ip = getConnectedMfdIp(getState());
      const authentication = authenticationOf(getAllDeviceAuthentications(getState()), serialNumber);
      dispatch(checkForSensorLogs(serialNumber, ip, authentication, onBusy)).catch(dispatchCatchError);
    }
  };
