import type { AppThunk, RootState } from '@/core/store/types';
import { type DetectedMfd, isSameSerialNumber } from '../../device/detectedUnit';
import { endConnection, getManagedDevice } from '../../registry/managedDeviceState';
import {
  getMfdMonitorDetectedZorvik,
  mfdMonitorConnected,
  mfdMonitorDisconnected,
} from '../devicesMonitorState';

export const isManaged = (state: RootState, serialNumber?: number | string) =>
  isSameSerialNumber(serialNumber, getManagedDevice(state)?.serial_number);

/** The user waits for the managed unit, and for no other that is found meanwhile. */
export const endAttemptFor =
  (unit: DetectedMfd): AppThunk =>
  (dispatch, getState) => {
    if (isManaged(getState(), unit.SerialNumber)) dispatch(endConnection());
  };

export const listUnit =
  (unit: DetectedMfd): AppThunk =>
  (dispatch) => {
    dispatch(mfdMonitorConnected(unit));
    dispatch(endAttemptFor(unit));
  };

/** Nothing else tells that a unit of the newer platform has gone. */
export const unlistNewerUnits =
  (present: readonly DetectedMfd[] = []): AppThunk =>
  (dispatch, getState) => {
    const gone = getMfdMonitorDetectedZorvik(getState()).filter(
      (unit) => !present.some(({ SerialNumber }) => isSameSerialNumber(SerialNumber, unit.SerialNumber)),
    );
    for (const unit of gone) dispatch(mfdMonitorDisconnected(unit));
  };
