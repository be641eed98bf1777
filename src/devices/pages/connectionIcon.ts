import { GorlinIcons } from '@/design';
import { isPellarDevice } from '../device/kinds';
import type { RegisteredDevice } from '../device/registeredDevice';
import { DEVICE_CONNECTION_TYPE_BLE } from '../device/vocabulary';

/** How a device is reached, and whether it is. What was added by its sticker has never been reached, but has Wi-Fi. */
export const connectionIcon = (
  { connection_type, device_type_id }: RegisteredDevice,
  isConnected: boolean,
) => {
  if (connection_type === DEVICE_CONNECTION_TYPE_BLE || isPellarDevice(device_type_id)) {
    return isConnected ? GorlinIcons.BluetoothConnected : GorlinIcons.BluetoothOff;
  }
  return isConnected ? GorlinIcons.WifiHigh : GorlinIcons.WifiOff;
};
