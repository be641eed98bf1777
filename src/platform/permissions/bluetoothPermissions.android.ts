import { type Permission, PermissionsAndroid, Platform } from 'react-native';
import type { AskedPermission } from './permissions';

/** Android says only when it is asked for a permission that it won't ask its user again. */
const blocked = new Set<Permission>();

/** Before Android 12, whoever had Bluetooth could use it. */
const isKnown = Platform.OS === 'android' && Platform.Version >= 31;

const asked = (permission: Permission): AskedPermission => {
  const status: AskedPermission['status'] = async () => {
    if (!isKnown) {
      return 'unavailable';
    }
    if (await PermissionsAndroid.check(permission)) {
      blocked.delete(permission);
      return 'granted';
    }
    return blocked.has(permission) ? 'blocked' : 'denied';
  };
  return {
    status,
    async request() {
      if (isKnown && (await PermissionsAndroid.request(permission)) === 'never_ask_again') {
        blocked.add(permission);
      }
      return status();
    },
  };
};

export const bluetoothPermissions = {
  bluetoothConnect: asked('android.permission.BLUETOOTH_CONNECT'),
  bluetoothScan: asked('android.permission.BLUETOOTH_SCAN'),
};
