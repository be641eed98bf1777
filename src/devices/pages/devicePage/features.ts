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

type Feature = 'sync' | 'disconnect' | 'settings';

/** What can be done with a device from its page. Chartplotters may show their screen too, by their model. */
const FEATURES: Record<DeviceKind, readonly Feature[]> = {
  [DEVICE_TYPE_MFD]: ['sync', 'disconnect'],
  [DEVICE_TYPE_LORVEX]: ['sync', 'settings', 'disconnect'],
  [DEVICE_TYPE_PELLAR]: [],
  [DEVICE_TYPE_QUESSA]: ['settings'],
  [DEVICE_TYPE_APPLE_WATCH]: ['settings'],
};

export const can = ({ device_type_id }: RegisteredDevice, feature: Feature) =>
  ofKind(FEATURES, device_type_id)?.includes(feature) ?? false;
