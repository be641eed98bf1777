import { modelIsZorvikMFD } from '../device/models';
import type { RegisteredDevice } from '../device/registeredDevice';
import { compareVersion } from '../device/versions';

/** The first software of the older family that can be synced with. */
const FIRST_VERSION = '64.3.0';

const isWRnTSyncSupportedForVYXVersion = (version?: string) => compareVersion(version, FIRST_VERSION) >= 0;

/** `isNewerSupported`: whether those of the newer platform can be synced with at all. */
export const isWRnTSyncSupportedForDevice = (
  { properties, device_software_version }: RegisteredDevice,
  isNewerSupported: boolean,
) =>
  modelIsZorvikMFD(properties.model) && isNewerSupported
    ? true
    : isWRnTSyncSupportedForVYXVersion(device_software_version);
