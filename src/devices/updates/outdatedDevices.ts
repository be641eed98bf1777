import { createSelector } from '@reduxjs/toolkit';
import { isDeviceTrollingMotor } from '../device/kinds';
import type { RegisteredDevice } from '../device/registeredDevice';
import { shouldUpdate } from '../device/versions';
import { getAllDevices } from '../registry/registrySelectors';
import {
  getUpdateFor,
  isPellarTrollingMotor,
  isTrollingUpdate,
  type ManifestEntry,
  versionOf,
} from './manifest';
import { getProductsUpdateManifest } from './manifestState';

interface OutOfDateInfo {
  device: RegisteredDevice;
  update: ManifestEntry;
}

/** The devices that run older software than there is, motors last. The older motor takes its own in its own way. */
export const getNeedUpdatingDevicesInfo = createSelector(
  [getAllDevices, getProductsUpdateManifest],
  (devices, manifest): OutOfDateInfo[] => {
    const isMotor = (device: RegisteredDevice) => Number(isDeviceTrollingMotor(device));
    return [...devices]
      .sort((one, other) => isMotor(one) - isMotor(other))
      .flatMap((device) => {
        const update = manifest && getUpdateFor(device, manifest);
        const isOlderMotor = update && isTrollingUpdate(update) && isPellarTrollingMotor(update);
        return update && !isOlderMotor && shouldUpdate(device.device_software_version, versionOf(update))
          ? [{ device, update }]
          : [];
      });
  },
);
