import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { type DetectedMfd, isSameSerialNumber } from '../device/detectedUnit';
import { modelIsZorvikMFD } from '../device/models';
import type { RegisteredDevice } from '../device/registeredDevice';

/** A service that a unit of the newer platform offers on the network. */
interface ZeroconfService {
  name: string;
  addresses: string[];
  txt: Record<string, string>;
}

/** The units that are on the network now. */
interface DevicesMonitorState {
  /** The network that was searched last. */
  ssid: string | null;
  isRunning: boolean;
  mfds: DetectedMfd[];
  isScanning: boolean;
  /** Of the scan that began last. */
  errors: unknown[];
  zeroconfServices: ZeroconfService[];
}

const DevicesMonitorActionTypes = {
  START_DEVICES_MONITOR: 'DEVICES_MONITOR/START_DEVICES_MONITOR',
  DEVICES_MONITOR_CONNECTED_TO_SSID: 'DEVICES_MONITOR/DEVICES_MONITOR_CONNECTED_TO_SSID',
  DEVICES_MONITOR_DISCONNECTED_FROM_SSID: 'DEVICES_MONITOR/DEVICES_MONITOR_DISCONNECTED_FROM_SSID',
  DEVICES_MONITOR_BEGIN_SCAN: 'DEVICES_MONITOR/DEVICES_MONITOR_BEGIN_SCAN',
  DEVICES_MONITOR_END_SCAN: 'DEVICES_MONITOR/DEVICES_MONITOR_END_SCAN',
  DEVICES_MONITOR_DETECTED_FAILURE: 'DEVICES_MONITOR/DEVICES_MONITOR_DETECTED_FAILURE',
  STOP_MFD_MONITOR: 'DEVICES_MONITOR/STOP_MFD_MONITOR',
  MFD_MONITOR_CONNECTED: 'DEVICES_MONITOR/MFD_MONITOR_CONNECTED',
  MFD_MONITOR_DISCONNECTED: 'DEVICES_MONITOR/MFD_MONITOR_DISCONNECTED',
  MFD_SET_SCANNED_ZEROCONF_SERVICES: 'DEVICES_MONITOR/MFD_SET_SCANNED_ZEROCONF_SERVICES',
} as const;
const TYPES = DevicesMonitorActionTypes;

/** A unit as it was found, or as it is registered. */
type Unit = Pick<DetectedMfd, 'SerialNumber'> | { serial_number?: string };

export const startDeviceMonitor = createAction(TYPES.START_DEVICES_MONITOR);
export const stopDeviceMonitor = createAction(TYPES.STOP_MFD_MONITOR);
export const deviceMonitorConnectedToSsid = createAction(
  TYPES.DEVICES_MONITOR_CONNECTED_TO_SSID,
  (ssid: string) => ({ payload: { ssid } }),
);
export const deviceMonitorDisconnectedFromSsid = createAction(TYPES.DEVICES_MONITOR_DISCONNECTED_FROM_SSID);
export const deviceMonitorBeginScan = createAction(TYPES.DEVICES_MONITOR_BEGIN_SCAN);
export const deviceMonitorEndScan = createAction(TYPES.DEVICES_MONITOR_END_SCAN);
const mfdMonitorAddDetectionError = createAction(
  TYPES.DEVICES_MONITOR_DETECTED_FAILURE,
  (error: unknown) => ({ payload: { error } }),
);
export const mfdMonitorConnected = createAction(TYPES.MFD_MONITOR_CONNECTED, (mfd: DetectedMfd) => ({
  payload: { mfd },
}));
export const mfdMonitorDisconnected = createAction(TYPES.MFD_MONITOR_DISCONNECTED, (mfd: Unit) => ({
  payload: { mfd },
}));
export const setScannedZeroconfServices = createAction(
  TYPES.MFD_SET_SCANNED_ZEROCONF_SERVICES,
  (zeroconfServices: ZeroconfService[]) => ({ payload: { zeroconfServices } }),
);

const initialState: DevicesMonitorState = {
  ssid: null,
  isRunning: false,
  mfds: [],
  isScanning: false,
  errors: [],
  zeroconfServices: [],
};

const serialNumberOf = (unit: Unit) => ('SerialNumber' in unit ? unit.SerialNumber : unit.serial_number);
const without = (mfds: readonly DetectedMfd[], unit: Unit) =>
  mfds.filter(({ SerialNumber }) => !isSameSerialNumber(SerialNumber, serialNumberOf(unit)));

export const devicesMonitorReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(startDeviceMonitor, () => ({ ...initialState, isRunning: true }))
    .addCase(stopDeviceMonitor, (state) => ({ ...state, isRunning: false }))
    .addCase(deviceMonitorConnectedToSsid, (state, { payload }) => ({ ...state, ssid: payload.ssid }))
    .addCase(deviceMonitorDisconnectedFromSsid, (state) => ({ ...state, ssid: null }))
    .addCase(deviceMonitorBeginScan, (state) => ({ ...state, isScanning: true, errors: [] }))
    .addCase(deviceMonitorEndScan, (state) => ({ ...state, isScanning: false }))
    .addCase(mfdMonitorAddDetectionError, (state, { payload }) => ({
      ...state,
      errors: [...state.errors, payload.error],
    }))
    .addCase(mfdMonitorConnected, (state, { payload: { mfd } }) => ({
      ...state,
      mfds: [...without(state.mfds, mfd), mfd],
    }))
    .addCase(mfdMonitorDisconnected, (state, { payload: { mfd } }) => ({
      ...state,
      mfds: without(state.mfds, mfd),
    }))
    .addCase(setScannedZeroconfServices, (state, { payload }) => ({ ...state, ...payload }));
});

export const isMfdMonitorRunning = (state: RootState) => state.devicesMonitor.isRunning;
export const isMfdMonitorScanning = (state: RootState) => state.devicesMonitor.isScanning;
export const getMfdMonitorDetectedMfds = (state: RootState) => state.devicesMonitor.mfds;
export const mfdMonitorCurrentNetwork = (state: RootState) => state.devicesMonitor.ssid;
/** Chartplotters of the newer platform. */
export const getMfdMonitorDetectedZorvik = createSelector(getMfdMonitorDetectedMfds, (mfds) =>
  mfds.filter(({ Model }) => modelIsZorvikMFD(Model)),
);

export const getMfdForSerialNumber = (
  serialNumber: DetectedMfd['SerialNumber'] | undefined,
  state: RootState,
) =>
  getMfdMonitorDetectedMfds(state).find(({ SerialNumber }) => isSameSerialNumber(SerialNumber, serialNumber));
export const isMfdDetected = (serialNumber: DetectedMfd['SerialNumber'] | undefined, state: RootState) =>
  getMfdForSerialNumber(serialNumber, state) !== undefined;
export const getDetectedMfdIp = (serialNumber: DetectedMfd['SerialNumber'] | undefined, state: RootState) =>
  getMfdForSerialNumber(serialNumber, state)?.IP;

/** Where a registered unit is. Its network may have given it another address since it was registered. */
export const getUnitIp = ({ serial_number, properties }: RegisteredDevice, state: RootState) =>
  getDetectedMfdIp(serial_number, state) ?? properties.ip;
