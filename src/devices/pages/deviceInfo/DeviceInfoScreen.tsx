import { useCallback, useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { isPellarDevice } from '../../device/kinds';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { DEVICE_TYPE_QUESSA } from '../../device/vocabulary';
import { useBLEData, useManagedMotor } from '../../link/motors/liveData';
import { bridge } from '../../link/motors/motorBridge';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { getMotorTransfer } from '../../updates/motors/newerMotorUpdate';
import { DeviceInfo } from './DeviceInfo';
import { getReadablePeripherals } from './deviceSections';
import { motorMenus } from './motorMenus';
import { useDeviceUpdater } from './useDeviceUpdater';

const UnitInfo = ({ device }: { device: RegisteredDevice }) => {
  const updateBundle = useDeviceUpdater();
  return (
    <DeviceInfo device={device} sections={getReadablePeripherals({ managedDevice: device, updateBundle })} />
  );
};

/** Of a newer trolling motor, which tells of its batteries and of what is attached to it while it is connected. */
const MotorInfo = ({ device }: { device: RegisteredDevice }) => {
  const dispatch = useAppDispatch();
  const updateBundle = useDeviceUpdater();
  const { managedAddressId = '', isManagedDeviceConnected } = useManagedMotor();
  const { dataSet } = useBLEData({ systemDataFlag: true });
  const sections = getReadablePeripherals({
    connected: isManagedDeviceConnected,
    managedDevice: device,
    peripherals: device.properties.peripherals,
    updateBundle,
    batteryStatus: dataSet.systemData?.systemBatteryStatus,
    menuItems: motorMenus(managedAddressId, dispatch),
  });
  const askForPeripherals = useCallback(() => {
    if (isManagedDeviceConnected && getMotorTransfer().address !== managedAddressId) {
      bridge.getConnectedPeripherals([managedAddressId]);
    }
  }, [isManagedDeviceConnected, managedAddressId]);
  useEffect(askForPeripherals, [askForPeripherals]);
  return (
    <DeviceInfo
      device={device}
      sections={sections}
      hasMenus={isManagedDeviceConnected}
      onRefresh={askForPeripherals}
    />
  );
};

/** Of one of the user's devices. The older trolling motor has its own. */
const DeviceInfoScreen = () => {
  const device = useSelector(getManagedDevice);
  if (!device || isPellarDevice(device.device_type_id)) {
    return null;
  }
  const Info = device.device_type_id === DEVICE_TYPE_QUESSA ? MotorInfo : UnitInfo;
  // Another device must not get the name that was being written for this one.
  return <Info key={device.local_id} device={device} />;
};
export default DeviceInfoScreen;
