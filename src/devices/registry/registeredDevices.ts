import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';

const modelOf = (device: unknown) =>
  isRecord(device) && isRecord(device.properties) ? String(device.properties.model ?? '') : '';

/** The user has a chartplotter of the QZR family. */
export const qzrIsRegistered = ({ registeredDevices: { devices } }: RootState): boolean =>
  Array.isArray(devices) && devices.some((device) => modelOf(device).includes('QZR'));
