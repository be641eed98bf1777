import type { RootState } from '@/core/store/types';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { CONNECTION_FAILED, connectToNetwork, disconnectFromWifi, isConnectedToWifi } from '../joinWifi';
import { getDeviceNetworkDetails } from '../networkDetails';

export const isConnectedToMfd = async (device: RegisteredDevice) => {
  const network = getDeviceNetworkDetails(device);
  return network !== undefined && isConnectedToWifi(network);
};

const getManagedMfdNetworkDetails = (state: RootState) => {
  const device = getManagedDevice(state);
  return device && getDeviceNetworkDetails(device);
};

/** Whoever asks knows by then that there is such a unit: without one, these fail with nothing to say. */
export const isConnectedToManagedMfdWifi = async (state: RootState) => {
  const network = getManagedMfdNetworkDetails(state);
  return network ? isConnectedToWifi(network) : Promise.reject();
};
export const disconnectFromManagedMfdWifi = async (state: RootState) => {
  const network = getManagedMfdNetworkDetails(state);
  return network ? disconnectFromWifi(network) : Promise.reject();
};
export const connectToManagedMfdWifi = async (state: RootState) => {
  const network = getManagedMfdNetworkDetails(state);
  return network ? connectToNetwork(network) : Promise.reject(CONNECTION_FAILED);
};
