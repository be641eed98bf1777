/*
 * Narrows the units of the last scan step by step: first by the type and brand they tell, then by
 * leaving out those whose serial number is already registered, and at last the one being added.
 * The selectors build on one another and are memoized, so a filter runs again only when one of its
 * inputs has changed.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import {
  type DetectedMfd,
  isSameSerialNumber,
  MFDBrands,
  MulticastDiscoveryDeviceTypes,
} from '../device/detectedUnit';
import type { RegisteredDevice } from '../device/registeredDevice';
import { getConnectableMFDDevicesOnNetwork, getDeviceDetails } from '../registry/addingState';
import { getAllLorvexDevices, getAllMFDDevices } from '../registry/registrySelectors';

// Of the units that the last scan has found, those that can be added.

/** The maker of engines has chartplotters of its own. */
export const getSupportedMFDDevicesOnNetwork = createSelector(getConnectableMFDDevicesOnNetwork, (units) =>
  units.filter(
    ({ DeviceType, Brand }) => DeviceType === MulticastDiscoveryDeviceTypes.MFD && Brand !== MFDBrands.Pashar,
  ),
);
/**
 * A sailing processor tells `CPU` as its type. A unit that tells no type is in neither this list
 * nor the one above.
 */
export const getLorvexDevicesOnNetwork = createSelector(getConnectableMFDDevicesOnNetwork, (units) =>
  units.filter(({ DeviceType }) => DeviceType === MulticastDiscoveryDeviceTypes.LORVEX),
);

/**
 * Leading zeros don't count: a unit that tells 12004611 is left out when a record holds
 * '012004611'. A device without a serial number matches no unit and so hides none.
 */
const unregistered = (units: readonly DetectedMfd[], devices: readonly RegisteredDevice[]) =>
  units.filter(
    ({ SerialNumber }) =>
      !devices.some(({ serial_number }) => isSameSerialNumber(SerialNumber, serial_number)),
  );
export const getSupportedNonRegisteredDevicesOnNetwork = createSelector(
  [getSupportedMFDDevicesOnNetwork, getAllMFDDevices],
  unregistered,
);
export const getSupportedNonRegisteredLorvexsOnNetwork = createSelector(
  [getLorvexDevicesOnNetwork, getAllLorvexDevices],
  unregistered,
);

/** Beside the one that is being added. */
export const getOtherSupportedMfdDevices = createSelector(
  [getSupportedNonRegisteredDevicesOnNetwork, (state: RootState) => getDeviceDetails(state).serial_number],
  (units, own) => units.filter(({ SerialNumber }) => !isSameSerialNumber(SerialNumber, own)),
);
