import type { DeviceProperties, RegisteredDevice } from '../device/registeredDevice';
import { DEVICE_LORVEX_PROPERTY_TYPE, DEVICE_MFD_PROPERTY_TYPE } from '../device/vocabulary';

/** A unit's own Wi-Fi, and where it was last on a network. */
export interface NetworkDetails {
  ssid: string;
  passphrase: string;
  model?: string;
  ip?: string;
}

/** Some stored records have this spelling. */
type StoredProperties = DeviceProperties & { passhprase?: string };

export const extractNetworkDetailFromDevice = ({
  ssid = '',
  passphrase,
  passhprase,
  model,
  ip,
}: StoredProperties): NetworkDetails => ({ ssid, passphrase: passphrase || passhprase || '', model, ip });

/** Nothing for a device that is reached in another way. */
export const getDeviceNetworkDetails = ({ properties }: RegisteredDevice): NetworkDetails | undefined =>
  properties.type === DEVICE_MFD_PROPERTY_TYPE || properties.type === DEVICE_LORVEX_PROPERTY_TYPE
    ? extractNetworkDetailFromDevice(properties)
    : undefined;
