import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { tell } from '@/ui/modals/tell';
import { isPellarDevice } from '../../device/kinds';
import { DEVICE_TYPE_QUESSA } from '../../device/vocabulary';
import { stopConnecting } from '../../network/managed/connectToUnit';
import { useDeviceHeader } from '../../parts/useDeviceHeader';
import { getDevices } from '../../registry/fetchDevices';
import { getManagedDevice, getManagedMfdDeviceId } from '../../registry/managedDeviceState';
import { leaveDevicePages } from '../leaveDevicePages';
import { MotorPage } from './MotorPage';
import { NetworkDevicePage } from './NetworkDevicePage';
import { OlderMotorPage } from './OlderMotorPage';

/** One of the user's devices: how it is, and what can be done with it. */
const DevicePageScreen = () => {
  const dispatch = useAppDispatch();
  const device = useSelector(getManagedDevice);
  /** On another phone the user has taken it out of the account. */
  const isGone = useSelector(getManagedMfdDeviceId) !== undefined && !device;
  useDeviceHeader(device?.device_name ?? '', { description: device?.properties.model });
  useEffect(
    () => () => {
      dispatch(stopConnecting());
      dispatch(getDevices());
    },
    [dispatch],
  );
  useEffect(() => {
    if (isGone) {
      dispatch(leaveDevicePages());
      dispatch(tell({ title: 'device_removed_elsewhere' }));
    }
  }, [dispatch, isGone]);
  if (!device) {
    return null;
  }
  // Another device gets a page of its own: it must not show, or note, what the one before has said.
  if (device.device_type_id === DEVICE_TYPE_QUESSA) {
    return <MotorPage key={device.local_id} device={device} />;
  }
  return isPellarDevice(device.device_type_id) ? (
    <OlderMotorPage key={device.local_id} device={device} />
  ) : (
    <NetworkDevicePage key={device.local_id} device={device} />
  );
};
export default DevicePageScreen;
