import { createAction, createReducer } from '@reduxjs/toolkit';
import { getUserData } from '@/core/session/accountSelectors';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import type { RegisteredDevice } from '../device/registeredDevice';
import { getDeviceById } from './registrySelectors';

/** What the user is to be told of the managed device, when a link or code has led to it. */
export const DeepLinkIntentModalState = {
  devicePaired: 'device_paired',
  welcomeBack: 'welcome_back',
  checking: 'checking',
  update_available: 'update_available',
  all_up_to_date: 'all_up_to_date',
  connecting: 'connecting',
  downloading_update: 'downloading_update',
  done: 'done',
  connection_error: 'connection_error',
} as const;
export type RequiredAction = (typeof DeepLinkIntentModalState)[keyof typeof DeepLinkIntentModalState];

/** The one registered device that the user is working with, and the way to it. */
interface ManagedDeviceState {
  /** Its `_id` or `local_id`. */
  mfdDeviceId?: string;
  requiredAction: RequiredAction | null;
  isConnecting: boolean;
  isDisconnecting: boolean;
  /** Whose account is signed in on the unit. */
  signedInQuarnAccountId: string | null;
}

const fields = <Name extends keyof ManagedDeviceState>(type: string, name: Name) =>
  createAction(type, (value: ManagedDeviceState[Name]) => ({ payload: { [name]: value } }));

export const select = fields('MFD/SET_MANAGE_DEVICE_ID', 'mfdDeviceId');
export const reset = createAction('MFD/RESET');
export const setRequiredAction = fields('MFD/SET_REQUIRED_ACTION', 'requiredAction');
export const clearRequiredAction = createAction('MFD/CLEAR_REQUIRED_ACTION');
export const beginConnection = createAction('MFD/BEGIN_CONNECTION');
export const endConnection = createAction('MFD/END_CONNECTION');
export const disconnectionStarted = createAction('MFD/BEGIN_DISCONNECTION');
export const disconnectionFinished = createAction('MFD/END_DISCONNECTION');
export const setSignedInQuarnAccount = fields('MFD/SET_SIGNED_IN_QUARN_ACCOUNT', 'signedInQuarnAccountId');

const initialState: ManagedDeviceState = {
  requiredAction: null,
  isConnecting: false,
  isDisconnecting: false,
  signedInQuarnAccountId: null,
};

export const manageMfdReducer = createReducer(initialState, (builder) => {
  for (const action of [select, setRequiredAction, setSignedInQuarnAccount]) {
    builder.addCase(action, (state, { payload }) => ({ ...state, ...payload }));
  }
  builder
    .addCase(reset, () => initialState)
    .addCase(logoutSuccess, () => initialState)
    .addCase(clearRequiredAction, (state) => ({ ...state, requiredAction: null }))
    .addCase(beginConnection, (state) => ({ ...state, isConnecting: true }))
    .addCase(endConnection, (state) => ({ ...state, isConnecting: false }))
    .addCase(disconnectionStarted, (state) => ({ ...state, isDisconnecting: true }))
    .addCase(disconnectionFinished, (state) => ({ ...state, isDisconnecting: false }));
});

export const getManagedMfdDeviceId = (state: RootState) => state.manageMfd.mfdDeviceId;
export const getManagedDevice = (state: RootState): RegisteredDevice | undefined =>
  getDeviceById(state, getManagedMfdDeviceId(state));
export const getManagedDeviceErrorCodes = (state: RootState) => getManagedDevice(state)?.error_codes;
export const getManagedDeviceActiveErrors = (state: RootState) =>
  getManagedDevice(state)?.localProperties?.device_errors?.activeErrors;
export const getManagedDeviceHistoryErrors = (state: RootState) =>
  getManagedDevice(state)?.localProperties?.device_errors?.historyErrors;
export const getIsConnecting = (state: RootState) => state.manageMfd.isConnecting;
export const getIsDisconnecting = (state: RootState) => state.manageMfd.isDisconnecting;
export const getRequiredActionForManagedMfd = (state: RootState) => state.manageMfd.requiredAction;
export const getSignedInQuarnAccountId = (state: RootState) => state.manageMfd.signedInQuarnAccountId;
/** Only where both are known: nobody is the same as nobody else. */
export const getIsSignedIntoSameQuarnAccountId = (state: RootState) => {
  const onUnit = getSignedInQuarnAccountId(state);
  return Boolean(onUnit) && onUnit === getUserData(state)?.quarn_id;
};
