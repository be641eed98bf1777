import { createAction, createReducer } from '@reduxjs/toolkit';
import { logoutSuccess } from '@/core/session/authActions';
import type { AppThunk, RootState } from '@/core/store/types';
import type { DetectedMfd } from '../device/detectedUnit';

/** What a registration link, a code or the unit itself says of a device that is being added. */
export interface RegistrationLinkDetails {
  lang?: string;
  devicecode?: string;
  name?: string;
  /** Where the link comes from. */
  origin?: string;
  /** The unit's own Wi-Fi, and the unit's address on it. */
  ssid?: string;
  passphrase?: string;
  ip?: string;
  swversion?: string;
  model?: string;
  brand?: string;
  reg?: string;
  publicIdentityMD5?: string;
  os_family?: string;
  serial_number?: string;
  /** As a device code of the newer platform says it. */
  brand_name?: string;
  device_type?: string;
  /** The letter with which the link begins. */
  mfdBrand?: string;
  registrationContext?: string;
}

const AddConnectedDeviceActionTypes = {
  START: 'ADD_CONNECTED_DEVICE/START',
  SET_DETAILS: 'ADD_CONNECTED_DEVICE/SET_DETAILS',
  SET_GIVEN_DEVICE_NAME: 'ADD_CONNECTED_DEVICE/SET_GIVEN_DEVICE_NAME',
  ADD_SUCCESS: 'ADD_CONNECTED_DEVICE/ADD_SUCCESS',
  ADD_FAILURE: 'ADD_CONNECTED_DEVICE/ADD_FAILURE',
  CANCEL: 'ADD_CONNECTED_DEVICE/CANCEL',
  RESET: 'ADD_CONNECTED_DEVICE/RESET',
  ERROR: 'ADD_CONNECTED_DEVICE/ERROR',
  SET_CONNECTABLE_MFD_DEVICES_ON_NETWORK: 'ADD_CONNECTED_DEVICE/SET_CONNECTABLE_MFD_DEVICES_ON_NETWORK',
  SET_NETWORK_DETAILS: 'ADD_CONNECTED_DEVICE/SET_NETWORK_DETAILS',
  SET_SCAN_START: 'ADD_CONNECTED_DEVICE/SET_SCAN_START',
  SET_SCAN_END: 'ADD_CONNECTED_DEVICE/SET_SCAN_END',
  SET_SCAN_ERROR: 'ADD_CONNECTED_DEVICE/SET_SCAN_ERROR',
} as const;
const TYPES = AddConnectedDeviceActionTypes;

/** Analytics knows them by these texts. */
export const CANCEL_REASON_MFD_IN_APP_QR_CODE_SCAN_FAILED = 'QR code scan failed';
export const CANCEL_REASON_MFD_USER_ABANDONED_IN_APP_QR_CONNECTION_PRIMING = 'Abandoned find QR code priming';
export const CANCEL_REASON_MFD_USER_ABANDONED_MK1_REGISTRATION_CONFIRMATION =
  'Denied registration confirmation';
export const CANCEL_REASON_MFD_USER_ABANDONED_DEFERRED_LINK_ACCOUNT_CREATION =
  'Abandoned deferred link account creation';
export const CANCEL_REASON_MFD_USER_ABANDONED_DEEPLINK_REGISTRATION_LOGIN = 'Abandoned required login';
export const CANCEL_REASON_MFD_USER_ABANDONED_NO_QR_CODE_MANUALL_CONNECTION =
  'Abandoned manual network connection from No QR Code flow';
export const CANCEL_REASON_MFD_USER_ABANDONED_ADDING_FOUND_DEVICES_FROM_NO_QR_CODE_FLOW =
  'Abandoned adding found device from No QR Code flow  ';
export const CANCEL_REASON_MFD_WIFI_CONNECT_QR_CODE_FAILED =
  'Abandoned atempting to connect to manaual WiFi connect QR code';
export const CANCEL_REASON_MFD_CONNECTION_FAILED = 'MFD connection failed';
export const CANCEL_REASON_LORVEX_CONNECTION_FAILED = 'Sailing processor connection failed';

/** What the screens share that add a chartplotter or a sailing processor. */
interface AddConnectedDeviceState {
  deviceDetails: RegistrationLinkDetails;
  error?: unknown;
  inProgress: boolean;
  givenDeviceName?: string;
  deviceType?: string;
  connectionFlowId?: string;
  cancelled: boolean;
  cancelReason?: string;
  connectableMFDDevicesOnNetwork: DetectedMfd[];
  /** The network that the phone has joined for it. */
  networkSsid?: string;
  networkPassphrase?: string;
  scanning: boolean;
  /** Why the last scan has found nothing. */
  scanError?: unknown;
}

/** An action that carries some fields of the slice, by their names. */
const fields = <Name extends keyof AddConnectedDeviceState>(type: string, name: Name) =>
  createAction(type, (value: AddConnectedDeviceState[Name]) => ({ payload: { [name]: value } }));

/** Keeps what an earlier flow has left: whoever ends one resets the slice. */
export const start = createAction(TYPES.START, (deviceType: string, connectionFlowId?: string) => ({
  payload: { deviceType, connectionFlowId },
}));
export const setDetails = fields(TYPES.SET_DETAILS, 'deviceDetails');
export const setGivenDeviceName = fields(TYPES.SET_GIVEN_DEVICE_NAME, 'givenDeviceName');
export const addDeviceSuccess = createAction(TYPES.ADD_SUCCESS);
export const addDeviceFailure = fields(TYPES.ADD_FAILURE, 'error');
export const cancel = fields(TYPES.CANCEL, 'cancelReason');
export const reset = createAction(TYPES.RESET);
export const setError = fields(TYPES.ERROR, 'error');
export const setConnectableMfdDevicesOnNetwork = fields(
  TYPES.SET_CONNECTABLE_MFD_DEVICES_ON_NETWORK,
  'connectableMFDDevicesOnNetwork',
);
export const setNetworkDetails = createAction(
  TYPES.SET_NETWORK_DETAILS,
  (ssid?: string, passphrase?: string) => ({ payload: { ssid, passphrase } }),
);
export const setScanStart = createAction(TYPES.SET_SCAN_START);
export const setScanEnd = createAction(TYPES.SET_SCAN_END);
export const setScanError = fields(TYPES.SET_SCAN_ERROR, 'scanError');

const initialState: AddConnectedDeviceState = {
  deviceDetails: {},
  inProgress: false,
  cancelled: false,
  connectableMFDDevicesOnNetwork: [],
  scanning: false,
};

export const addConnectedDeviceReducer = createReducer(initialState, (builder) => {
  const merged = [setDetails, setGivenDeviceName, setError, setConnectableMfdDevicesOnNetwork, setScanError];
  for (const action of merged) {
    builder.addCase(action, (state, { payload }) => ({ ...state, ...payload }));
  }
  builder
    .addCase(start, (state, { payload }) => ({ ...state, ...payload, inProgress: true }))
    .addCase(addDeviceSuccess, (state) => ({ ...state, inProgress: false }))
    .addCase(addDeviceFailure, (state, { payload }) => ({ ...state, ...payload, inProgress: false }))
    .addCase(cancel, (state, { payload }) => ({ ...state, ...payload, cancelled: true }))
    .addCase(reset, () => initialState)
    .addCase(logoutSuccess, () => initialState)
    .addCase(setNetworkDetails, (state, { payload: { ssid, passphrase } }) => ({
      ...state,
      networkSsid: ssid,
      networkPassphrase: passphrase,
    }))
    .addCase(setScanStart, (state) => ({ ...state, scanning: true, scanError: undefined }))
    .addCase(setScanEnd, (state) => ({ ...state, scanning: false }));
});

/** Whoever counts cancelled flows reads the reason before it is gone. */
export const cancelAddDeviceAndReset =
  (reason: string): AppThunk =>
  (dispatch) => {
    dispatch(cancel(reason));
    dispatch(reset());
  };

export const getIsAdding = (state: RootState) => state.addConnectedDevice.inProgress;
export const getDeviceDetails = (state: RootState) => state.addConnectedDevice.deviceDetails;
export const getGivenDeviceName = (state: RootState) => state.addConnectedDevice.givenDeviceName;
export const getConnectionFlowId = (state: RootState) => state.addConnectedDevice.connectionFlowId;
export const getDeviceType = (state: RootState) => state.addConnectedDevice.deviceType;
export const getCancelReason = (state: RootState) => state.addConnectedDevice.cancelReason;
export const getError = (state: RootState) => state.addConnectedDevice.error;
export const getConnectableMFDDevicesOnNetwork = (state: RootState) =>
  state.addConnectedDevice.connectableMFDDevicesOnNetwork;
export const getNetworkSsid = (state: RootState) => state.addConnectedDevice.networkSsid;
export const getNetworkPassphrase = (state: RootState) => state.addConnectedDevice.networkPassphrase;
export const getScanError = (state: RootState) => state.addConnectedDevice.scanError;
