import type { RootState } from '@/core/store/types';
import { i18n, t } from '@/i18n/texts';
import { getTimeAgoString } from '@/measures/readable';
import { getDetectedMfdIp, isMfdDetected, isMfdMonitorScanning } from '../network/devicesMonitorState';
import { getIsConnecting, getManagedDevice } from './managedDeviceState';

// How the managed device gets on with the phone. Nobody can tell while there is none.

export const getIsMonitoredDeviceStored = (state: RootState) => {
  const device = getManagedDevice(state);
  return device && isMfdDetected(device.serial_number, state);
};
export const getIsScanningForMFD = (state: RootState) => {
  const isFound = getIsMonitoredDeviceStored(state);
  return isFound === undefined
    ? undefined
    : !isFound && (isMfdMonitorScanning(state) || getIsConnecting(state));
};
export const getConnectedMfdIp = (state: RootState) =>
  getDetectedMfdIp(getManagedDevice(state)?.serial_number, state);

/** When its waypoints, routes and tracks were brought in line, for the user. */
export const getManagedMfdLastWRnTSyncDate = (state: RootState): string => {
  const device = getManagedDevice(state);
  if (!device) {
    return '';
  }
  const { last_wrnt_sync: time } = device.properties;
  return time
    ? t('last_sync', { time: getTimeAgoString(time, Date.now(), i18n) })
    : t('not_yet_been_sycnhronised');
};
