import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';

const modelOf = (device: unknown) =>
  isRecord(device) && isRecord(device.properties) ? String(device.properties.model ?? '') : '';

/** The user has a chartplotter of the QZR family. */
export const qzrIsRegistered = ({ registeredDevices: { devices } }: RootState): boolean =>
  Array.isArray(devices) && devices.some((device) => modelOf(device).includes('QZR'));

/** A device on board, as far as anybody reads it yet. */
export interface RegisteredDevice {
  local_id: string;
  device_name?: string;
  device_software_version?: string;
  serial_number?: string;
}

const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** What is stored of the user's devices. */
export const getAllDevices = createSelector(
  (state: RootState) => state.registeredDevices.devices,
  (devices): RegisteredDevice[] =>
    (Array.isArray(devices) ? devices : []).filter(isRecord).map((device) => ({
      local_id: String(device.local_id),
      device_name: textOf(device.device_name),
      device_software_version: textOf(device.device_software_version),
      serial_number: textOf(device.serial_number),
    })),
);
