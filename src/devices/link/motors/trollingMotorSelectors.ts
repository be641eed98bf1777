/*
 * Reads the trolling motor's part of the store, so that callers needn't know how it is laid out.
 * Plain selectors hand out a field as it stands. Others join it with the registry of devices: the
 * `local_id` of the open motor leads to its registered device, and that together with this phone's
 * id to its address. `isGood` and `hasTakenFirmware` condense the outcome of a firmware transfer
 * to a yes or no.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { getPellarDeviceId } from '../../device/kinds';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { DEVICE_TROLLING_MOTOR_PROPERTY_TYPE } from '../../device/vocabulary';
import { getDeviceById } from '../../registry/registrySelectors';
import type { Verdict } from './trollingMotorState';

export const getPhoneId = (state: RootState) => state.trollingMotor.phoneId;

export const isListeningAdapterState = (state: RootState) => state.trollingMotor.isListeningAdapterState;
export const getAdapterState = (state: RootState) => state.trollingMotor.bluetoothAdapterState;

export const getPellarLocalIdNeedToPair = (state: RootState) => state.trollingMotor.pellarLocalIdNeedToPaired;
export const findingTrollingMotorResult = (state: RootState) => state.trollingMotor.newTrollingMotor;
/**
 * Gives null alike while a search runs, after it was stopped and when it has failed. Who must tell
 * a failure apart reads `findingTrollingMotorResult`.
 */
export const findingTrollingMotor = (state: RootState) => {
  const result = findingTrollingMotorResult(state);
  return result?.success ? result.device : null;
};

export const getManagedDeviceLocalId = (state: RootState) => state.trollingMotor.manageDeviceLocalId;
export const getManagedDeviceState = (state: RootState) => state.trollingMotor.manageDeviceState;
export const isConnectingManageDevice = (state: RootState) => state.trollingMotor.isConnectingManagedDevice;
/** The user's motor whose pages are open. */
export const getManagedConnectedDevice = (state: RootState) =>
  getDeviceById(state, getManagedDeviceLocalId(state) ?? undefined);
/** Its address, if this phone was paired with it. */
export const getManagedDeviceId = createSelector(
  [getManagedConnectedDevice, getPhoneId],
  (device, phoneId) => (device && phoneId ? getPellarDeviceId(device, phoneId) : undefined),
);

/**
 * No verdict counts as a bad one, and one good flag isn't enough: a right checksum with firmware
 * that isn't valid gives false.
 */
export const isGood = (verdict: Verdict | null) => Boolean(verdict?.isChecksumOK && verdict.isFirmwareValid);
export const getTransferPercentage = (state: RootState) => state.trollingMotor.transferFirmwarePercentage;
export const getTransferError = (state: RootState) => state.trollingMotor.transferFirmwareError;
export const isDownloadingFirmware = (state: RootState) => state.trollingMotor.isDownloadingFirmware;
/**
 * Compared with null, because 0 milliseconds is a time too.
 */
export const isFirmwareChecksumCalculated = (state: RootState) =>
  state.trollingMotor.transferFirmwareCalculateCheckSumTime !== null;
/** The motor has got all of its new firmware, and will install it. */
export const hasTakenFirmware = ({ trollingMotor }: RootState) => {
  // Neither the sent bytes nor a good verdict is enough alone. `waitingFirmwareUpdatingRequest`
  // clears both fields, so this turns false again once the wait for the installation starts.
  const { transferFirmwareResult, transferFirmwareVerifyResult: verdict } = trollingMotor;
  return transferFirmwareResult !== null && isGood(verdict);
};
export const getUpdatingDeviceId = (state: RootState) => state.trollingMotor.updatingDeviceId;

/** Whether this phone has yet to be paired with the motor. */
export const isPellarNeedToPair = (phoneId: string, { properties }: RegisteredDevice) =>
  properties.type === DEVICE_TROLLING_MOTOR_PROPERTY_TYPE &&
  !properties.paired_mobile_devices?.some(([phone]) => phone === phoneId);
