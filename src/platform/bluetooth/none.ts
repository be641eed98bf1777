import { type Bluetooth, BluetoothState } from './bluetooth';

const refuse = async (): Promise<never> => {
  throw new Error('This device has no Bluetooth');
};
const hearNothing = () => () => {};

/** Of a device that has none, or doesn't let us use it. */
export const noBluetooth: Bluetooth = {
  state: async () => BluetoothState.Unsupported,
  watchState: ({ onValue }) => {
    onValue(BluetoothState.Unsupported);
    return () => {};
  },
  scan: hearNothing,
  connected: async () => [],
  connect: refuse,
  isConnected: async () => false,
  disconnect: async () => {},
  onDisconnect: hearNothing,
  hurry: refuse,
  read: refuse,
  write: refuse,
  writeUnacknowledged: refuse,
  monitor: hearNothing,
};
