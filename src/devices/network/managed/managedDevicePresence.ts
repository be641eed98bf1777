import type { RootState } from '@/core/store/types';
import { getIsConnecting, getManagedDevice } from '../../registry/managedDeviceState';
import { getDetectedMfdIp, isMfdDetected, isMfdMonitorScanning } from '../devicesMonitorState';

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
