/*
 * Compares the firmware versions known for the managed motor with the one on offer and boils that
 * down to one of three states. It only reads the store; nothing is kept or dispatched here.
 */
import type { RootState } from '@/core/store/types';
import { shouldUpdate } from '../../device/versions';
import {
  getManagedConnectedDevice,
  getManagedDeviceId,
  getManagedDeviceState,
  getUpdatingDeviceId,
} from '../../link/motors/trollingMotorSelectors';
import { getTrollingProductsUpdateVersion } from '../manifestState';

export const FirmwareState = { outdated: 'outdated', updating: 'updating', updated: 'updated' } as const;
export type FirmwareState = (typeof FirmwareState)[keyof typeof FirmwareState];

/** How far the managed motor is with its firmware. */
export const getFirmwareStatus = (state: RootState): FirmwareState => {
  if (getUpdatingDeviceId(state) === getManagedDeviceId(state)) {
    return FirmwareState.updating;
  }
  const available = getTrollingProductsUpdateVersion(state);
  const connection = getManagedDeviceState(state);
  const installed = [
    connection?.isConnected ? connection.device.firmwareVersion : undefined,
    getManagedConnectedDevice(state)?.device_software_version,
  ];
  // One version that is behind is enough for outdated. A missing one is skipped, so a motor that
  // has told nothing, or no version on offer, gives updated.
  return available && installed.some((version) => version && shouldUpdate(version, available))
    ? FirmwareState.outdated
    : FirmwareState.updated;
};
