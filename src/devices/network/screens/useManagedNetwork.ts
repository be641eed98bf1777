import { useSelector } from 'react-redux';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { extractNetworkDetailFromDevice } from '../networkDetails';

/** What the application knows of the managed unit's Wi-Fi. */
export const useManagedNetwork = () =>
  extractNetworkDetailFromDevice(useSelector(getManagedDevice)?.properties ?? {});
