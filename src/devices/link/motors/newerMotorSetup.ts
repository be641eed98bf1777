import { createSelector } from '@reduxjs/toolkit';
import { isAuthorized } from '@/core/location/permission';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import {
  openAndroidBluetoothSettings,
  openAndroidLocationSettings,
  openAppSettings,
  openIPhoneSettings,
} from '@/core/systemLinks/systemLinks';
import type { TextKey } from '@/i18n';
import { t } from '@/i18n/texts';
import { delay } from '@/measures/time';
import { type PermissionStatus, platform } from '@/platform';
import { tell } from '@/ui/modals/tell';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { DEVICE_TYPE_QUESSA } from '../../device/vocabulary';
import { getAllDevices } from '../../registry/registrySelectors';
import { bridge } from './motorBridge';

/** Seconds. */
const SET_UP = {
  scanTimeoutSeconds: 5,
  connectTimeoutSeconds: 5,
  commandTimeoutSeconds: 3,
  connectRetryCount: 3,
  supportedClients: [],
};
/** Milliseconds that the module needs once it is set up. */
const GETTING_READY = 1000;

/** What the account knows of a newer motor's address: another phone of this system may see it so, and needn't. */
const sharedAddress = (device?: RegisteredDevice) =>
  device?.properties.addressId?.[platform().device.os] || undefined;

/** The address under which this phone has met a newer motor. */
export const getOwnAddress = (device: RegisteredDevice | undefined, phoneId: string | null) =>
  device?.properties.paired_mobile_devices?.find(([phone]) => phone === phoneId)?.[1];

/** The address of a newer motor, as well as this phone knows it. */
export const getDeviceBLEAddressId = (device: RegisteredDevice | undefined, phoneId: string | null) =>
  getOwnAddress(device, phoneId) ?? sharedAddress(device);

/** The motor's record with its address on this phone. What other phones have noted stays. */
export const withOwnAddress = (
  motor: RegisteredDevice,
  phoneId: string,
  address: string,
): RegisteredDevice => {
  if (getOwnAddress(motor, phoneId) === address && sharedAddress(motor)) {
    return motor;
  }
  const { addressId, paired_mobile_devices: pairs = [] } = motor.properties;
  const shared = { [platform().device.os]: sharedAddress(motor) ?? address };
  return {
    ...motor,
    properties: {
      ...motor.properties,
      addressId: { android: '', ios: '', ...addressId, ...shared },
      paired_mobile_devices: [...pairs.filter(([phone]) => phone !== phoneId), [phoneId, address]],
    },
  };
};

/** Whether it is a newer motor among those that are connected now. */
export const isLinked = (
  device: RegisteredDevice | undefined,
  phoneId: string | null,
  connected: readonly string[],
) => {
  const address = getDeviceBLEAddressId(device, phoneId);
  return address !== undefined && connected.includes(address);
};

export const getQuessaMotors = createSelector(getAllDevices, (devices) =>
  devices.filter(({ device_type_id }) => device_type_id === DEVICE_TYPE_QUESSA),
);

/** Without a version a motor gives the name of the value. */
export const readMotorVersion = async (address: string) => {
  const version = await bridge.getSoftwareRevision([address]);
  return version && version !== 'Software Revision' ? version : undefined;
};

/** Which motor it is. One that has no number gives the name of the value. */
export const readMotorNumber = async (address: string, onError?: () => void) => {
  const serialNumber = await bridge.getSerialNumber([address], onError);
  return serialNumber && serialNumber !== 'Serial Number' ? serialNumber : undefined;
};

/** Says what has gone wrong with a motor. */
export const showMotorError = (text: string) =>
  tell({
    title: 'something_went_wrong',
    priorityDescription: text,
    primaryActionLabel: 'ok',
  });

const setUp = perRun((): { done?: Promise<void> } => ({}));

/** Makes the maker's module ready, once. */
export const setUpBridge = (): AppThunk<Promise<void>> => (dispatch) => {
  setUp().done ??= (async () => {
    await bridge.setup([SET_UP], ({ message }) =>
      dispatch(showMotorError(t('ble_setup_error', { error: message }))),
    );
    await delay(GETTING_READY);
  })();
  return setUp().done ?? Promise.resolve();
};

type Check = [isFine: () => Promise<boolean>, title: TextKey, description: TextKey, open: () => void];

const openPhoneSettings = (iosPage: string, openAndroidPage: () => void) => () =>
  platform().device.os === 'ios' ? openIPhoneSettings(`App-Prefs:root=${iosPage}`) : openAndroidPage();

/** In the order in which a user can do something about them. */
const CHECKS: readonly Check[] = [
  [
    () => bridge.isBluetoothAuthorized([]),
    'ble_unauthorized_screen_title',
    'ble_unauthorized_screen_info',
    openAppSettings,
  ],
  [
    () => bridge.isBluetoothOn([]),
    'ble_power_off_screen_title',
    'ble_power_off_screen_info',
    openPhoneSettings('Bluetooth', openAndroidBluetoothSettings),
  ],
  [
    () => bridge.isLocationOn([]),
    'ble_permission_title',
    'ble_permission_message',
    openPhoneSettings('Location', openAndroidLocationSettings),
  ],
  [() => bridge.isLocationAuthorized([]), 'ble_permission_title', 'ble_permission_message', openAppSettings],
];

/** Whether motors can be reached. Tells the user the first thing that is in the way, unless nobody has asked for one. */
export const hasAllPermissions =
  (isAsked = true): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    for (const [isFine, title, description, open] of CHECKS) {
      if (!(await isFine())) {
        if (isAsked) {
          dispatch(
            tell({
              title,
              description,
              primaryActionLabel: 'settings',
              onPrimaryAction: open,
              secondaryActionLabel: 'cancel',
            }),
          );
        }
        return false;
      }
    }
    return true;
  };

/** Android asks its user. Answers whether we may look for motors. */
export const requestMotorPermissions = (): AppThunk<Promise<boolean>> => async (dispatch) => {
  const { device, permissions } = platform();
  if (device.os !== 'android') {
    return true;
  }
  const answers: PermissionStatus[] = [];
  for (const kind of ['bluetoothScan', 'bluetoothConnect', 'location'] as const) {
    answers.push(await permissions.request(kind));
  }
  if (answers.every(isAuthorized)) {
    return true;
  }
  dispatch(
    tell({
      title: 'something_went_wrong',
      priorityDescription: t('ble_permissions_needed'),
      primaryActionLabel: 'settings',
      onPrimaryAction: openAppSettings,
      secondaryActionLabel: 'cancel',
    }),
  );
  return false;
};
