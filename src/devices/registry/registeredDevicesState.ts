import { createAction } from '@reduxjs/toolkit';
import isEqual from 'fast-deep-equal';
import { answered, createListReducer, refused } from '@/core/items/listReducer';
import type { ChangeRequest } from '@/core/outbox/queuedChange';
import { restored } from '@/core/persistence/restoreAction';
import { logoutSuccess } from '@/core/session/authActions';
import { isRecord } from '@/platform/isRecord';
import type {
  DeviceAuthentication,
  LocalProperties,
  Peripheral,
  PinChallengeStatus,
  RecentDocument,
  RegisteredDevice,
} from '../device/registeredDevice';
import { withCleared } from './deviceErrors';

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

interface RegisteredDevicesState {
  devices: RegisteredDevice[];
  /** What the units have given the phone to be let in, one for each unit. */
  authentications: DeviceAuthentication[];
  /** What each sailing processor last said about its PIN. */
  pinChallengeStatuses: PinChallengeStatus[];
  loading: boolean;
  /** Of the last request that failed. */
  error?: unknown;
}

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
interface Deleted {
  deletedDevice?: RegisteredDevice;
}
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

/** What the phone keeps for itself of a device outlives every list that comes from elsewhere. */
const getDevicesUpsertingLocalProperties = (
  stored: readonly RegisteredDevice[],
  incoming: readonly RegisteredDevice[],
): RegisteredDevice[] => {
  const known = new Map(stored.map((device) => [device._id, device]));
  return incoming.map((device) => {
    const ours = known.get(device._id);
    return ours ? { ...device, localProperties: ours.localProperties } : device;
  });
};

const initialState: RegisteredDevicesState = {
  devices: [],
  authentications: [],
  pinChallengeStatuses: [],
  loading: false,
};

/** Everybody reads the properties without asking. */
export const isDevice = (stored: unknown): stored is RegisteredDevice =>
  isRecord(stored) && typeof stored.local_id === 'string' && isRecord(stored.properties);

const isOfUnit = (stored: unknown): stored is DeviceAuthentication & PinChallengeStatus =>
  isRecord(stored) && typeof stored.registeredDeviceID === 'string';
const storedList = <Kind>(stored: unknown, isKind: (entry: unknown) => entry is Kind): Kind[] =>
  Array.isArray(stored) ? stored.filter(isKind) : [];

/** The later time wins. What nobody has stamped is older than all that is. */
export const lastUpdated = ({ properties: { updated_at } }: RegisteredDevice) =>
  updated_at === undefined ? new Date(1971, 1, 1).getTime() : Date.parse(updated_at);

const changedAt = (device: RegisteredDevice, time: number): RegisteredDevice => ({
  ...device,
  properties: { ...device.properties, updated_at: new Date(time).toISOString() },
});
/** With a change of the user's. The next fetch brings it to the cloud, where this copy is the newer one. */
export const changed = (device: RegisteredDevice) => changedAt(device, Date.now());
/**
 * The same for what the phone has found out by itself. It is only just newer than what it was laid over: what the user has
 * done on another phone since then stays.
 */
export const refreshed = (device: RegisteredDevice) => changedAt(device, (lastUpdated(device) || 0) + 1);

/** The cloud's copy has come for what this phone has sent. What the user has changed meanwhile stays. */
const withStored = (devices: readonly RegisteredDevice[], copy: RegisteredDevice): RegisteredDevice[] => {
  const ours = devices.find(({ local_id }) => local_id === copy.local_id);
  if (!ours) {
    // The user has deleted it meanwhile: a task takes it out of the cloud, too.
    return [...devices];
  }
  const { error, ...kept } = ours;
  return [
    ...devices.filter(({ local_id }) => local_id !== copy.local_id),
    // The cloud tells more of it than was sent, such as its manuals.
    lastUpdated(ours) > lastUpdated(copy) ? { ...copy, ...kept, _id: copy._id } : copy,
  ];
};

type Change<Part> = (part: Part, device: RegisteredDevice) => Part;
const withDevice = (
  state: RegisteredDevicesState,
  id: string,
  change: Change<RegisteredDevice>,
): RegisteredDevicesState => ({
  ...state,
  devices: state.devices.map((device) => (device._id === id ? change(device, device) : device)),
});
const withLocal = (state: RegisteredDevicesState, id: string, change: Change<LocalProperties>) =>
  withDevice(state, id, (device) => ({
    ...device,
    localProperties: { ...device.localProperties, ...change(device.localProperties ?? {}, device) },
  }));
const withoutLocal = (
  state: RegisteredDevicesState,
  name: keyof LocalProperties,
): RegisteredDevicesState => ({
  ...state,
  devices: state.devices.map((device) => {
    const { [name]: _gone, ...kept } = device.localProperties ?? {};
    return { ...device, localProperties: kept };
  }),
});
/** As the motor itself tells them. */
const withPeripherals = (
  state: RegisteredDevicesState,
  id: string,
  change: (peripherals: Peripheral[]) => Peripheral[],
) =>
  withDevice(state, id, (device) => {
    const peripherals = change(device.properties.peripherals ?? []);
    return isEqual(peripherals, device.properties.peripherals ?? [])
      ? device
      : refreshed({ ...device, properties: { ...device.properties, peripherals } });
  });

const MOST_RECENT = 5;

export const registeredDevicesReducer = createListReducer(initialState, (on) => {
  const installed = (state: RegisteredDevicesState, devices: RegisteredDevice[]): RegisteredDevicesState => ({
    ...state,
    devices: getDevicesUpsertingLocalProperties(state.devices, devices),
  });
  const begun = (state: RegisteredDevicesState): RegisteredDevicesState => ({
    ...state,
    loading: true,
    error: undefined,
  });
  const failed = (state: RegisteredDevicesState, error: unknown): RegisteredDevicesState => ({
    ...state,
    loading: false,
    error,
  });

  on(logoutSuccess, () => initialState);
  on(restored, (state, { payload: { registeredDevices: stored } }) =>
    isRecord(stored)
      ? {
          ...state,
          devices: storedList(stored.devices, isDevice),
          authentications: storedList(stored.authentications, isOfUnit),
          pinChallengeStatuses: storedList(stored.pinChallengeStatuses, isOfUnit),
        }
      : state,
  );

  on(getDevicesRequest, begun);
  on(getDevicesSuccess, (state, { payload }) => ({ ...installed(state, payload.devices), loading: false }));
  on(getDevicesFailure, (state, { payload }) => failed(state, payload.error));

  on(postDeviceRequest, (state, { payload }) => installed(begun(state), payload.devices));
  on(answered<unknown>(TYPES.POST_DEVICE_SUCCESS), (state, { payload, meta }) => {
    if (meta?.success) {
      return {
        ...(isDevice(payload) ? installed(state, withStored(state.devices, fromCloud(payload))) : state),
        loading: false,
      };
    }
    return isRecord(payload) && Array.isArray(payload.devices)
      ? { ...installed(state, payload.devices), loading: false }
      : failed(state, isRecord(payload) ? payload.error : undefined);
  });
  on(postDeviceFailure, (state, { payload }) => failed(state, payload.error));
  on(refused<{ deviceID: string }>(TYPES.POST_DEVICE_ROLLBACK), (state, { payload, meta }) => {
    const { error, httpStatus, message } = refusalIn(payload);
    const refusedOne = state.devices.find(({ local_id }) => local_id === meta.deviceID);
    return {
      ...failed(state, error),
      devices: state.devices.map((device) =>
        device === refusedOne ? { ...device, error: { httpStatus, message } } : device,
      ),
    };
  });

  on(deleteDeviceRequest, (state, { payload }) => ({
    ...installed(begun(state), payload.devices),
    authentications: payload.authentications,
  }));
  on(answered<unknown, Deleted & { onlyHere: string }>(TYPES.DELETE_DEVICE_SUCCESS), (state, { meta }) => ({
    ...state,
    loading: false,
    devices: state.devices.filter(({ local_id }) => local_id !== meta?.onlyHere),
    authentications: state.authentications.filter(
      ({ registeredDeviceID }) => registeredDeviceID !== meta?.onlyHere,
    ),
  }));
  on(refused<Deleted>(TYPES.DELETE_DEVICE_ROLLBACK), (state, { payload, meta: { deletedDevice } }) => ({
    ...failed(state, payload),
    devices:
      deletedDevice && !state.devices.some(({ local_id }) => local_id === deletedDevice.local_id)
        ? [...state.devices, deletedDevice]
        : state.devices,
  }));

  on(addAuthentication, (state, { payload: { authentication } }) => ({
    ...state,
    authentications: [...withoutUnit(state.authentications, authentication), authentication],
  }));
  on(removeAuthentication, (state, { payload }) => ({
    ...state,
    authentications: withoutUnit(state.authentications, { registeredDeviceID: payload.deviceID }),
  }));
  on(addPinChallengeStatus, (state, { payload: { pinChallengeData } }) => ({
    ...state,
    pinChallengeStatuses: [
      ...withoutUnit(state.pinChallengeStatuses, pinChallengeData),
      { ...pinChallengeData, last_update: new Date() },
    ],
  }));
  on(removePinChallengeStatus, (state, { payload }) => ({
    ...state,
    pinChallengeStatuses: withoutUnit(state.pinChallengeStatuses, payload.pinChallengeData),
  }));

  on(addRecentDoc, (state, { payload: { deviceID, recentDoc } }) =>
    withLocal(state, deviceID, ({ recentsViewedDocs = [] }) => ({
      recentsViewedDocs: [
        recentDoc,
        ...recentsViewedDocs.filter(({ title }) => title !== recentDoc.title),
      ].slice(0, MOST_RECENT),
    })),
  );
  on(resetRecentDocs, (state) => withoutLocal(state, 'recentsViewedDocs'));
  on(addActiveDeviceErrors, (state, { payload }) =>
    withLocal(state, payload.deviceID, ({ device_errors }) => ({
      device_errors: withCleared(device_errors, payload.activeErrors),
    })),
  );
  on(resetDeviceErrors, (state) => withoutLocal(state, 'device_errors'));

  on(addDevicePeripherals, (state, { payload: { deviceID, peripherals } }) =>
    withPeripherals(state, deviceID, () => peripherals),
  );
  on(updateDevicePeripheral, (state, { payload: { deviceID, peripheral } }) =>
    withPeripherals(state, deviceID, (all) =>
      all.map((one) => (one.index === peripheral.index ? peripheral : one)),
    ),
  );
  on(setDeviceAsGuestUser, (state, { payload }) =>
    withDevice(state, payload.deviceID, (device) =>
      changed({ ...device, properties: { ...device.properties, isGuestUser: true } }),
    ),
  );
});

const withoutUnit = <Kind extends { registeredDeviceID: string }>(
  all: readonly Kind[],
  { registeredDeviceID }: { registeredDeviceID: string },
) => all.filter((entry) => entry.registeredDeviceID !== registeredDeviceID);

/** What the cloud adds to a record of ours is its own business. */
export const fromCloud = (copy: RegisteredDevice): RegisteredDevice => {
  const { user_id, created_at, updated_at, ...device }: RegisteredDevice & CloudFields = copy;
  return device;
};
interface CloudFields {
  user_id?: unknown;
  created_at?: unknown;
  updated_at?: unknown;
}

const refusalIn = (payload: unknown) => {
  const { error, httpStatus, message }: Record<string, unknown> = isRecord(payload) ? payload : {};
  return {
    error,
    httpStatus: typeof httpStatus === 'number' ? httpStatus : undefined,
    message: typeof message === 'string' ? message : undefined,
  };
};
