import isEqual from 'fast-deep-equal';
import { answered, createListReducer, refused } from '@/core/items/listReducer';
import { restored } from '@/core/persistence/restoreAction';
import { logoutSuccess } from '@/core/session/authActions';
import { isRecord } from '@/platform/isRecord';
import { changed, lastUpdated, refreshed } from '../device/changeTimes';
import { isSameProcessor } from '../device/lorvexCode';
import type {
  DeviceAuthentication,
  LocalProperties,
  Peripheral,
  PinChallengeStatus,
  RegisteredDevice,
} from '../device/registeredDevice';
import {
  addActiveDeviceErrors,
  addAuthentication,
  addDevicePeripherals,
  addPinChallengeStatus,
  addRecentDoc,
  ConnectedDevicesActionTypes,
  deleteDeviceRequest,
  getDevicesFailure,
  getDevicesRequest,
  getDevicesSuccess,
  postDeviceFailure,
  postDeviceRequest,
  removeAuthentication,
  removePinChallengeStatus,
  resetDeviceErrors,
  resetRecentDocs,
  setDeviceAsGuestUser,
  updateDevicePeripheral,
} from './deviceActions';
import { withCleared } from './deviceErrors';
import { isSameDevice } from './knownUnit';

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
/** The phone's safe may have lost what a unit has given. Then the phone has to be let in anew. */
const isAuthentication = (stored: unknown): stored is DeviceAuthentication =>
  isOfUnit(stored) && !isEqual(stored.data, {});
const storedList = <Kind>(stored: unknown, isKind: (entry: unknown) => entry is Kind): Kind[] =>
  Array.isArray(stored) ? stored.filter(isKind) : [];

/** The cloud's copy has come for what this phone has sent. What the user has changed meanwhile stays. */
const withStored = (devices: readonly RegisteredDevice[], copy: RegisteredDevice): RegisteredDevice[] => {
  const ours = devices.find((device) => isSameDevice(device, copy));
  if (!ours) {
    // The user has deleted it meanwhile: a task takes it out of the cloud, too.
    return [...devices];
  }
  const { error, ...kept } = ours;
  return [
    ...devices.filter((device) => device !== ours),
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

interface Deleted {
  deletedDevice?: RegisteredDevice;
}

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
          authentications: storedList(stored.authentications, isAuthentication),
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
      ...withoutProcessor(state.pinChallengeStatuses, pinChallengeData),
      { ...pinChallengeData, last_update: new Date() },
    ],
  }));
  on(removePinChallengeStatus, (state, { payload }) => ({
    ...state,
    pinChallengeStatuses: withoutProcessor(state.pinChallengeStatuses, payload.pinChallengeData),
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

const withoutProcessor = (
  all: readonly PinChallengeStatus[],
  { registeredDeviceID }: Pick<PinChallengeStatus, 'registeredDeviceID'>,
) => all.filter((entry) => !isSameProcessor(entry.registeredDeviceID, registeredDeviceID));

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
