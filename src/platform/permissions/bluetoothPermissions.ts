import type { AskedPermission } from './permissions';

const none: AskedPermission = { status: async () => 'unavailable', request: async () => 'unavailable' };

/** Only Android has them: an iPhone tells by the state of its Bluetooth whether we may use it. */
export const bluetoothPermissions = { bluetoothConnect: none, bluetoothScan: none };
