import { type ComponentType, useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { tell } from '@/ui/modals/tell';
import { ofKind } from '../../device/kinds';
import type { RegisteredDevice } from '../../device/registeredDevice';
import {
  DEVICE_TYPE_APPLE_WATCH,
  DEVICE_TYPE_LORVEX,
  DEVICE_TYPE_MFD,
  DEVICE_TYPE_PELLAR,
  DEVICE_TYPE_QUESSA,
  type DeviceKind,
} from '../../device/vocabulary';
import { stopConnecting } from '../../network/managed/connectToUnit';
import { useDeviceHeader } from '../../parts/useDeviceHeader';
import { getDevices } from '../../registry/fetchDevices';
import { getManagedDevice, getManagedMfdDeviceId } from '../../registry/managedDeviceState';
import { leaveDevicePages } from '../leaveDevicePages';
import { MotorPage } from './MotorPage';
import { NetworkDevicePage } from './NetworkDevicePage';
import { OlderMotorPage } from './OlderMotorPage';

const PAGES: Record<DeviceKind, ComponentType<{ device: RegisteredDevice }>> = {
  [DEVICE_TYPE_MFD]: NetworkDevicePage,
  [DEVICE_TYPE_LORVEX]: NetworkDevicePage,
  [DEVICE_TYPE_PELLAR]: OlderMotorPage,
  [DEVICE_TYPE_QUESSA]: MotorPage,
  [DEVICE_TYPE_APPLE_WATCH]: NetworkDevicePage,
};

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
  const Page = ofKind(PAGES, device.device_type_id) ?? NetworkDevicePage;
  return <Page key={device.local_id} device={device} />;
};
export default DevicePageScreen;
