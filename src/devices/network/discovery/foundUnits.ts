import isEqual from 'fast-deep-equal';
import type { AppThunk } from '@/core/store/types';
import { type DetectedMfd, isSameSerialNumber } from '../../device/detectedUnit';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { NAMELESS } from '../../device/unitNetworks';
import { normalizeVersionNumber } from '../../device/versions';
import { refreshDevice } from '../../registry/deviceOperations';
import { updateLastSeenOnNetwork } from '../../registry/registration';
import { getAllMFDDevices, getRegisteredDeviceBySerialNumber } from '../../registry/registrySelectors';
import { mfdMonitorCurrentNetwork } from '../devicesMonitorState';
import { withNetworksOfBefore } from '../familiarNetwork';
import { enumerateDevicesOnActiveNetwork } from './announcements';

/** What a unit has told of itself, by whatever way: it may leave something out. */
type DiscoveredDetails = Pick<DetectedMfd, 'SerialNumber'> & Partial<DetectedMfd>;

const withDetails = (
  device: RegisteredDevice,
  { Name, SerialNumber, AppVersion, IP, Brand, Model }: DiscoveredDetails,
): RegisteredDevice => ({
  ...device,
  // The phone keeps under it how far the unit is with its software, and what it knows there.
  ...(!isSameSerialNumber(SerialNumber, device.serial_number) && { serial_number: String(SerialNumber) }),
  ...(Name && !device.properties.named_at && { device_name: Name }),
  ...(AppVersion && { device_software_version: normalizeVersionNumber(AppVersion) }),
  properties: {
    ...device.properties,
    ...(IP && { ip: IP }),
    ...(Brand && { brand: Brand }),
    ...(Model && { model: Model }),
  },
});

/**
 * Brings the record of a device up to date with what the unit itself tells. Units do that every second: only what differs is
 * a change, or this phone's copy would be the newest for ever, and undo what another phone has changed.
 */
export const updateMfdWithDiscoveredDetails =
  (device: RegisteredDevice, details: DiscoveredDetails): AppThunk =>
  (dispatch) => {
    const updated = withDetails(device, details);
    if (!isEqual(device, updated)) dispatch(refreshDevice(updated));
  };

/** The same for whoever is on the network, if the user has it, with the name of that. */
export const updatePairedDeviceState =
  (details: DiscoveredDetails): AppThunk =>
  (dispatch, getState) => {
    const registered = () => getRegisteredDeviceBySerialNumber(getState(), details.SerialNumber);
    const device = registered();
    if (device) dispatch(updateMfdWithDiscoveredDetails(device, details));
    const network = mfdMonitorCurrentNetwork(getState()) ?? NAMELESS;
    const updated = registered();
    if (updated && updated.properties.last_seen_on_network !== network) {
      dispatch(updateLastSeenOnNetwork(withNetworksOfBefore(updated), network));
    }
  };

/** Listens to the user's chartplotters, and brings their records up to date. */
export const scanForAndUpdateMFDDevicesState = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  for (const unit of await enumerateDevicesOnActiveNetwork()) {
    const device = getAllMFDDevices(getState()).find(({ serial_number }) =>
      isSameSerialNumber(serial_number, unit.SerialNumber),
    );
    if (device) dispatch(updateMfdWithDiscoveredDetails(device, unit));
  }
};
