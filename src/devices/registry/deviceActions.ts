import { createAction } from '@reduxjs/toolkit';
import type { ChangeRequest } from '@/core/outbox/queuedChange';
import type {
  DeviceAuthentication,
  Peripheral,
  PinChallengeStatus,
  RecentDocument,
  RegisteredDevice,
} from '../device/registeredDevice';

export const ConnectedDevicesActionTypes = {
  GET_DEVICES_REQUEST: 'CONNECTED_DEVICES/GET_DEVICES_REQUEST',
  GET_DEVICES_SUCCESS: 'CONNECTED_DEVICES/GET_DEVICES_SUCCESS',
  GET_DEVICES_FAILURE: 'CONNECTED_DEVICES/GET_DEVICES_FAILURE',
  POST_DEVICE_REQUEST: 'CONNECTED_DEVICES/POST_DEVICE_REQUEST',
  POST_DEVICE_SUCCESS: 'CONNECTED_DEVICES/POST_DEVICE_SUCCESS',
  POST_DEVICE_FAILURE: 'CONNECTED_DEVICES/POST_DEVICE_FAILURE',
  POST_DEVICE_ROLLBACK: 'CONNECTED_DEVICES/POST_DEVICE_ROLLBACK',
  DELETE_DEVICE_REQUEST: 'CONNECTED_DEVICES/DELETE_DEVICE_REQUEST',
  DELETE_DEVICE_SUCCESS: 'CONNECTED_DEVICES/DELETE_DEVICE_SUCCESS',
  DELETE_DEVICE_ROLLBACK: 'CONNECTED_DEVICES/DELETE_DEVICE_ROLLBACK',
  ADD_DEVICE_AUTHENTICATION: 'DEVICE_AUTHENTICATION/ADD',
  REMOVE_DEVICE_AUTHENTICATION: 'DEVICE_AUTHENTICATION/REMOVE',
  ADD_RECENT_DOC: 'CONNECTED_DEVICES/ADD_RECENT_DOC',
  RESET_RECENT_DOCS: 'CONNECTED_DEVICES/RESET_RECENT_DOCS',
  ADD_ACTIVE_DEVICE_ERRORS: 'CONNECTED_DEVICES/ADD_ACTIVE_DEVICE_ERRORS',
  RESET_DEVICE_ERRORS: 'CONNECTED_DEVICES/RESET_DEVICE_ERRORS',
  ADD_PIN_CHALLENGE_STATUS: 'DEVICE_AUTHENTICATION/ADD_PIN_CHALLENGE_STATUS',
  REMOVE_PIN_CHALLENGE_STATUS: 'DEVICE_AUTHENTICATION/REMOVE_PIN_CHALLENGE_STATUS',
  ADD_DEVICE_PERIPHERALS: 'CONNECTED_DEVICES/ADD_DEVICE_PERIPHERALS',
  UPDATE_DEVICE_PERIPHERAL: 'CONNECTED_DEVICES/UPDATE_DEVICE_PERIPHERAL',
  SET_DEVICE_AS_GUEST_USER: 'CONNECTED_DEVICES/SET_DEVICE_AS_GUEST_USER',
} as const;
const TYPES = ConnectedDevicesActionTypes;

type Offline = ChangeRequest['meta'];
const failure = (type: string) => createAction(type, (error: unknown) => ({ payload: { error } }));

export const getDevicesRequest = createAction(TYPES.GET_DEVICES_REQUEST);
export const getDevicesSuccess = createAction(TYPES.GET_DEVICES_SUCCESS, (devices: RegisteredDevice[]) => ({
  payload: { devices },
}));
export const getDevicesFailure = failure(TYPES.GET_DEVICES_FAILURE);

export const postDeviceRequest = createAction(
  TYPES.POST_DEVICE_REQUEST,
  (devices: RegisteredDevice[], { _id, local_id }: RegisteredDevice, meta: Offline) => ({
    payload: { devices, _id, local_id, loading: true },
    meta,
  }),
);
/** A change of this phone alone. The outbox ends with the same type, and the cloud's copy. */
export const postDeviceSuccess = createAction(
  TYPES.POST_DEVICE_SUCCESS,
  (devices: RegisteredDevice[], postDevice?: RegisteredDevice) => ({ payload: { devices, postDevice } }),
);
export const postDeviceFailure = failure(TYPES.POST_DEVICE_FAILURE);
/** `deviceID` is the `local_id` of what the cloud has refused. */
export const postDeviceRollback = (deviceID: string) => ({
  type: TYPES.POST_DEVICE_ROLLBACK,
  meta: { deviceID },
});

export const deleteDeviceRequest = createAction(
  TYPES.DELETE_DEVICE_REQUEST,
  (
    devices: RegisteredDevice[],
    authentications: DeviceAuthentication[],
    { _id, local_id }: RegisteredDevice,
    meta: Offline,
  ) => ({ payload: { devices, authentications, _id, local_id }, meta }),
);
/** Without a device: it was never in the cloud, and has gone with this action. */
export const deleteDeviceSuccess = (deletedDevice?: RegisteredDevice, onlyHere?: string) => ({
  type: TYPES.DELETE_DEVICE_SUCCESS,
  meta: { deletedDevice, onlyHere },
});
export const deleteDeviceRollback = (deletedDevice: RegisteredDevice) => ({
  type: TYPES.DELETE_DEVICE_ROLLBACK,
  meta: { deletedDevice },
});

export const addAuthentication = createAction(
  TYPES.ADD_DEVICE_AUTHENTICATION,
  (authentication: DeviceAuthentication) => ({ payload: { authentication } }),
);
export const removeAuthentication = createAction(TYPES.REMOVE_DEVICE_AUTHENTICATION, (deviceID: string) => ({
  payload: { deviceID },
}));
export const addPinChallengeStatus = createAction(
  TYPES.ADD_PIN_CHALLENGE_STATUS,
  (pinChallengeData: PinChallengeStatus) => ({ payload: { pinChallengeData } }),
);
export const removePinChallengeStatus = createAction(
  TYPES.REMOVE_PIN_CHALLENGE_STATUS,
  (pinChallengeData: Pick<PinChallengeStatus, 'registeredDeviceID'>) => ({ payload: { pinChallengeData } }),
);

// From here on `deviceID` is a device's `_id`.
export const addRecentDoc = createAction(
  TYPES.ADD_RECENT_DOC,
  (deviceID: string, recentDoc: RecentDocument) => ({ payload: { deviceID, recentDoc } }),
);
/** Forgets which documents were read last: in another language there are others. */
export const resetRecentDocs = createAction(TYPES.RESET_RECENT_DOCS);
/** What a trolling motor complains about now, by the ids of its errors. */
export const addActiveDeviceErrors = createAction(
  TYPES.ADD_ACTIVE_DEVICE_ERRORS,
  (deviceID: string, activeErrors: (number | string)[]) => ({ payload: { deviceID, activeErrors } }),
);
export const resetDeviceErrors = createAction(TYPES.RESET_DEVICE_ERRORS);
export const addDevicePeripherals = createAction(
  TYPES.ADD_DEVICE_PERIPHERALS,
  (deviceID: string, peripherals: Peripheral[]) => ({ payload: { deviceID, peripherals } }),
);
export const updateDevicePeripheral = createAction(
  TYPES.UPDATE_DEVICE_PERIPHERAL,
  (deviceID: string, peripheral: Peripheral) => ({ payload: { deviceID, peripheral } }),
);
export const setDeviceAsGuestUser = createAction(TYPES.SET_DEVICE_AS_GUEST_USER, (deviceID: string) => ({
  payload: { deviceID },
}));
