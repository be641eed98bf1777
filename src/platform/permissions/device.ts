import type { PermissionResponse } from 'expo-camera';
import type { LocationPermissionResponse } from 'expo-location';
import { Platform } from 'react-native';
import { loadAtLast } from '../loadAtLast';
import type { NearbyServices } from '../nearbyServices/nearbyServices';
import { bluetoothPermissions } from './bluetoothPermissions';
import { findsItself } from './localNetwork';
import type { AskedPermission, PermissionKind, PermissionStatus, Permissions } from './permissions';

type Response = PermissionResponse & Partial<Pick<LocationPermissionResponse, 'android' | 'ios'>>;

const statusOf = ({ status, canAskAgain, android, ios }: Response): PermissionStatus => {
  const answer: string = status;
  if (answer === 'granted') {
    return android?.accuracy === 'coarse' || ios?.accuracy === 'reduced' ? 'limited' : 'granted';
  }
  return canAskAgain ? 'denied' : 'blocked';
};

/** The first chart asks at once. Without an answer it would show no boat, so a browser waits for the line. */
const loadLocation = () => loadAtLast(() => import('expo-location'));

/** Loaded when first asked: a camera package is much to carry through every start. */
const asking = {
  camera: {
    get: async () => (await import('expo-camera')).Camera.getCameraPermissionsAsync(),
    request: async () => (await import('expo-camera')).Camera.requestCameraPermissionsAsync(),
  },
  location: {
    get: async () => (await loadLocation()).getForegroundPermissionsAsync(),
    request: async () => (await loadLocation()).requestForegroundPermissionsAsync(),
  },
  locationAlways: {
    get: async () => {
      const { getBackgroundPermissionsAsync, getForegroundPermissionsAsync } = await loadLocation();
      return Platform.OS === 'ios' ? getBackgroundPermissionsAsync() : getForegroundPermissionsAsync();
    },
    request: async () => {
      const { requestBackgroundPermissionsAsync, requestForegroundPermissionsAsync } = await loadLocation();
      const inFront = await requestForegroundPermissionsAsync();
      return Platform.OS === 'ios' && inFront.granted ? requestBackgroundPermissionsAsync() : inFront;
    },
  },
} satisfies Record<string, Record<'get' | 'request', () => Promise<PermissionResponse>>>;

const inWords = ({ get, request }: (typeof asking)[keyof typeof asking]): AskedPermission => ({
  status: async () => statusOf(await get()),
  request: async () => statusOf(await request()),
});

const KINDS: Record<PermissionKind, AskedPermission> = {
  camera: inWords(asking.camera),
  location: inWords(asking.location),
  locationAlways: inWords(asking.locationAlways),
  ...bluetoothPermissions,
};

export const createPermissions = (nearbyServices: NearbyServices): Permissions => ({
  status: (kind) => KINDS[kind].status(),
  request: (kind) => KINDS[kind].request(),
  mayUseLocalNetwork: async (patience) => Platform.OS !== 'ios' || findsItself(nearbyServices, patience),
});
