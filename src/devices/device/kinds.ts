import { isSameSerialNumber } from './detectedUnit';
import { extractDetailsFromZorvikDeviceCode } from './deviceCode';
import { modelIsZorvikMFD } from './models';
import type { RegisteredDevice } from './registeredDevice';
import {
  DEVICE_CONNECTION_TYPE_BLE,
  DEVICE_TROLLING_MOTOR_PROPERTY_TYPE,
  DEVICE_TYPE_MFD,
  DEVICE_TYPE_PELLAR,
  type DeviceKind,
} from './vocabulary';

/** What a record says of a device's kind. Nothing for one that this version doesn't know. */
export const ofKind = <Value>(
  record: Readonly<Record<DeviceKind, Value>>,
  deviceTypeId: string,
): Value | undefined => new Map<string, Value>(Object.entries(record)).get(deviceTypeId);

export const isMFDDevice = (deviceTypeId: string) => deviceTypeId === DEVICE_TYPE_MFD;
export const isPellarDevice = (deviceTypeId: string) => deviceTypeId === DEVICE_TYPE_PELLAR;
export const isDeviceTrollingMotor = ({ device_type_id, properties }: RegisteredDevice) =>
  device_type_id.includes(DEVICE_TROLLING_MOTOR_PROPERTY_TYPE) ||
  (properties.type?.includes(DEVICE_TROLLING_MOTOR_PROPERTY_TYPE) ?? false);

/** A sticker tells no model: until the unit itself does, its code shows of which platform a chartplotter is. */
export const isNewerChartplotter = ({ local_id, properties }: RegisteredDevice) =>
  modelIsZorvikMFD(properties.model) || extractDetailsFromZorvikDeviceCode(local_id) !== undefined;

/** Of a motor reached by Bluetooth: its address as each phone sees it that was paired with it. */
const addressesByPhone = ({ connection_type, properties }: RegisteredDevice): Map<string, string> =>
  connection_type === DEVICE_CONNECTION_TYPE_BLE && properties.type === DEVICE_TROLLING_MOTOR_PROPERTY_TYPE
    ? new Map(properties.paired_mobile_devices)
    : new Map();

export const getPellarDeviceId = (device: RegisteredDevice, phoneId: string) =>
  addressesByPhone(device).get(phoneId);
export const getPellarDeviceIds = (device: RegisteredDevice) => [...addressesByPhone(device).values()];

/** Tells of a device whether it is among the units that are on the network now. */
export const appendIsConnectedFlag = (
  device: RegisteredDevice,
  units: readonly { SerialNumber: number | string }[],
) => ({
  ...device,
  isConnected: units.some(({ SerialNumber }) => isSameSerialNumber(SerialNumber, device.serial_number)),
});

export const getDeviceSerialNumber = ({
  serial_number,
  properties,
}: Partial<Pick<RegisteredDevice, 'serial_number' | 'properties'>>) =>
  serial_number || properties?.serial_number || '';

/** By it a device's software, its download and its installation are known: its number, unless it has told none. */
export const getUpdateId = (device: RegisteredDevice) => getDeviceSerialNumber(device) || device.local_id;
