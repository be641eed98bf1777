import type { PermissionResponse } from 'expo-camera';
import type { PermissionKind, PermissionStatus, Permissions } from './permissions';

const statusOf = ({ granted, canAskAgain }: PermissionResponse): PermissionStatus => {
  if (granted) {
    return 'granted';
  }
  return canAskAgain ? 'denied' : 'blocked';
};

/** Loaded when first asked: a camera package is much to carry through every start. */
const asking = {
  camera: {
    get: async () => (await import('expo-camera')).Camera.getCameraPermissionsAsync(),
    request: async () => (await import('expo-camera')).Camera.requestCameraPermissionsAsync(),
  },
  location: {
    get: async () => (await import('expo-location')).getForegroundPermissionsAsync(),
    request: async () => (await import('expo-location')).requestForegroundPermissionsAsync(),
  },
} satisfies Record<PermissionKind, Record<'get' | 'request', () => Promise<PermissionResponse>>>;

export const permissions: Permissions = {
  status: async (kind) => statusOf(await asking[kind].get()),
  request: async (kind) => statusOf(await asking[kind].request()),
};
