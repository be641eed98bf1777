import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import type { TextKey } from '@/i18n';
import { isSameSerialNumber } from '../device/detectedUnit';
import { isSameProcessor } from '../device/lorvexCode';
import { OMBREL, QZR } from '../device/models';
import type { PinChallengeStatus, RegisteredDevice } from '../device/registeredDevice';
import {
  DEVICE_LORVEX_PROPERTY_TYPE,
  DEVICE_MFD_PROPERTY_TYPE,
  DEVICE_TROLLING_MOTOR_PROPERTY_TYPE,
  HTTP_BAD_REQUEST,
  PinChallengeDeviceStatuses,
} from '../device/vocabulary';

export const getAllDevices = (state: RootState) => state.registeredDevices.devices;
export const getAllDeviceAuthentications = (state: RootState) => state.registeredDevices.authentications;
const getAllDevicesPinChallengeStatus = (state: RootState) => state.registeredDevices.pinChallengeStatuses;
export const getError = (state: RootState) => state.registeredDevices.error;
export const getIsDevicesLoading = (state: RootState) => state.registeredDevices.loading;

const ofType = (type: string) =>
  createSelector(getAllDevices, (devices) => devices.filter(({ properties }) => properties.type === type));
export const getAllMFDDevices = ofType(DEVICE_MFD_PROPERTY_TYPE);
export const getAllLorvexDevices = ofType(DEVICE_LORVEX_PROPERTY_TYPE);
/** Trolling motors of both families. */
export const getAllPellarDevices = ofType(DEVICE_TROLLING_MOTOR_PROPERTY_TYPE);

/** By the cloud's id, or by the one that never changes. */
export const getDeviceById = createSelector(
  [getAllDevices, (_state: RootState, id?: string) => id],
  (devices, id): RegisteredDevice | undefined =>
    id ? devices.find(({ _id, local_id }) => _id === id || local_id === id) : undefined,
);
export const getRegisteredDeviceBySerialNumber = (
  state: RootState,
  serialNumber?: number | string,
): RegisteredDevice | undefined =>
  getAllDevices(state).find(({ serial_number, properties }) =>
    [serial_number, properties.serial_number].some((own) => isSameSerialNumber(own, serialNumber)),
  );

/** Why the cloud didn't take a device, as a text's key. */
export const getDeviceError = (state: RootState, localId: string): TextKey | '' => {
  const error = getAllDevices(state).find(({ local_id }) => local_id === localId)?.error;
  if (!error) {
    return '';
  }
  return error.httpStatus === HTTP_BAD_REQUEST ? 'already_paired_pairing_problem' : 'generic_pairing_problem';
};

export const getAuthenticationStatusForDevice = (state: RootState, id: string) =>
  getAllDeviceAuthentications(state).find(({ registeredDeviceID }) => registeredDeviceID === id);
export const isAuthenticatedWithDevice = (state: RootState, id: string) =>
  getAuthenticationStatusForDevice(state, id)?.authenticated ?? false;

export const getPinChallengeDataByDeviceId = (state: RootState, id = ''): PinChallengeStatus | undefined =>
  getAllDevicesPinChallengeStatus(state).find(({ registeredDeviceID }) =>
    isSameProcessor(registeredDeviceID, id),
  );
export const getPinChallengeStatusByDeviceId = (state: RootState, id?: string) =>
  getPinChallengeDataByDeviceId(state, id)?.status ?? PinChallengeDeviceStatuses.NoPin;

const hasModel = (fragment: string) =>
  createSelector(getAllDevices, (devices) =>
    devices.some(({ properties }) => properties.model?.includes(fragment)),
  );
export const qzrIsRegistered = hasModel(QZR);
const ombrelIsRegistered = hasModel(OMBREL);
/** The user has a chartplotter of the newer platform. */
export const zorvikIsRegistered = createSelector(
  [qzrIsRegistered, ombrelIsRegistered],
  (hasQzr, hasOmbrel) => hasQzr || hasOmbrel,
);
