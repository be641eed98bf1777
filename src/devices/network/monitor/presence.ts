import type { AppThunk, RootState } from '@/core/store/types';
import { type DetectedMfd, isSameSerialNumber } from '../../device/detectedUnit';
import { endConnection, getIsConnecting, getManagedDevice } from '../../registry/managedDeviceState';
import {
  getMfdMonitorDetectedZorvik,
  mfdMonitorConnected,
  mfdMonitorDisconnected,
} from '../devicesMonitorState';
import { leadOverWifi } from '../wifiManager';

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

/** The internet may be elsewhere. A new attempt needs the Wi-Fi, though, where an old link is late to end. */
export const releaseWifi =
  (serialNumber?: number | string): AppThunk =>
  (_dispatch, getState) => {
    if (isManaged(getState(), serialNumber) && !getIsConnecting(getState())) leadOverWifi(false);
  };

/** Nothing else tells that a unit of the newer platform has gone. Gives those that have. */
export const unlistNewerUnits =
  (present: readonly DetectedMfd[] = []): AppThunk<DetectedMfd[]> =>
  (dispatch, getState) => {
    const gone = getMfdMonitorDetectedZorvik(getState()).filter(
      (unit) => !present.some(({ SerialNumber }) => isSameSerialNumber(SerialNumber, unit.SerialNumber)),
    );
    for (const unit of gone) dispatch(mfdMonitorDisconnected(unit));
    return gone;
  };
