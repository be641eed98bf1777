import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk, RootState } from '@/core/store/types';
import { updateDevice } from '../../registry/deviceOperations';
import { withNetworkToldNow } from '../../registry/knownUnit';
import { getManagedDevice, reset, select } from '../../registry/managedDeviceState';
import { openDevice } from '../../registry/openDevice';
import {
  findMfdByDeviceCodeOnActiveNetwork,
  findMfdBySerialNumberOnActiveNetwork,
} from '../discovery/search';
import { startMFDMonitorService } from '../monitor/monitor';
import { connectToAndDiscoverManagedMfd } from './connectToUnit';

// What the user does with the one device that is being worked with.

/** Opens the page of a device. One that was just registered has no id of the cloud yet. */
export const startManagingDeviceWithId =
  (localId: string, id: string): AppThunk =>
  (dispatch) => {
    dispatch(select(localId || id));
    navigationUtils.navigate('DevicePageScreen');
  };

/** The same from a notice or a code, whatever screen is open: the way back leads to the map. */
export const startManagingAndDeepLinkToDevice =
  (localId: string, id: string): AppThunk =>
  (dispatch) => {
    dispatch(startMFDMonitorService());
    dispatch(openDevice(localId || id));
  };

export const stopManagingDevice = () => reset();

/** From the screen that tells of a failure, which closes. */
export const retryConnectionToManagedMfd = (): AppThunk<Promise<void>> => (dispatch) => {
  navigationUtils.goBack();
  return dispatch(connectToAndDiscoverManagedMfd());
};

export const showManagedMfdNetworkDetailsScreen = () => navigationUtils.navigate('NetworkSetupScreen');

export const updateManagedMfdsNetworkDetails =
  (ssid: string, passphrase: string): AppThunk =>
  (dispatch, getState) => {
    const device = getManagedDevice(getState());
    if (device) {
      const properties = { ...device.properties, ssid, passphrase };
      dispatch(updateDevice(withNetworkToldNow({ ...device, properties }, device)));
    }
  };

/** Nothing if the managed unit isn't heard in that many milliseconds. */
export const findManagedMfdOnActiveNetwork = async (state: RootState, milliseconds = 0) => {
  const { serial_number, properties } = getManagedDevice(state) ?? {};
  const patience = milliseconds || 2000;
  if (serial_number) {
    return findMfdBySerialNumberOnActiveNetwork(serial_number, patience);
  }
  return properties?.deviceId ? findMfdByDeviceCodeOnActiveNetwork(properties.deviceId, patience) : undefined;
};
