import { createAction, createSelector } from '@reduxjs/toolkit';
import { createListReducer } from '@/core/items/listReducer';
import { restored } from '@/core/persistence/restoreAction';
import type { SecretKeeper, Secrets } from '@/core/persistence/secrets';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import { OMBREL, QZR } from '../device/models';
import type { RegisteredDevice } from '../device/registeredDevice';

const TYPES = {
  GET_DEVICES_REQUEST: 'CONNECTED_DEVICES/GET_DEVICES_REQUEST',
  GET_DEVICES_SUCCESS: 'CONNECTED_DEVICES/GET_DEVICES_SUCCESS',
  GET_DEVICES_FAILURE: 'CONNECTED_DEVICES/GET_DEVICES_FAILURE',
  RESET_RECENT_DOCS: 'CONNECTED_DEVICES/RESET_RECENT_DOCS',
} as const;

export interface RegisteredDevicesState {
  devices: RegisteredDevice[];
  loading: boolean;
  /** Of the last request that failed. */
  error?: unknown;
}

export const getDevicesRequest = createAction(TYPES.GET_DEVICES_REQUEST);
export const getDevicesSuccess = createAction(TYPES.GET_DEVICES_SUCCESS, (devices: RegisteredDevice[]) => ({
  payload: { devices },
}));
export const getDevicesFailure = createAction(TYPES.GET_DEVICES_FAILURE, (error: unknown) => ({
  payload: { error },
}));
/** Forgets which documents were read last: in another language there are others. */
export const resetRecentDocs = createAction(TYPES.RESET_RECENT_DOCS);

/** What the phone keeps for itself of a device outlives every list that comes from elsewhere. */
export const getDevicesUpsertingLocalProperties = (
  stored: readonly RegisteredDevice[],
  incoming: readonly RegisteredDevice[],
): RegisteredDevice[] => {
  const known = new Map(stored.map((device) => [device._id, device]));
  return incoming.map((device) => {
    const ours = known.get(device._id);
    return ours ? { ...device, localProperties: ours.localProperties } : device;
  });
};

const initialState: RegisteredDevicesState = { devices: [], loading: false };

/** Everybody reads the properties without asking. */
export const isDevice = (stored: unknown): stored is RegisteredDevice =>
  isRecord(stored) && typeof stored.local_id === 'string' && isRecord(stored.properties);

export const registeredDevicesReducer = createListReducer(initialState, (on) => {
  on(logoutSuccess, () => initialState);
  on(restored, (state, { payload: { registeredDevices: stored } }) =>
    isRecord(stored) && Array.isArray(stored.devices)
      ? { ...state, devices: stored.devices.filter(isDevice) }
      : state,
  );
  on(getDevicesRequest, (state) => ({ ...state, loading: true, error: undefined }));
  on(getDevicesSuccess, (state, { payload }) => ({
    ...state,
    loading: false,
    devices: getDevicesUpsertingLocalProperties(state.devices, payload.devices),
  }));
  on(getDevicesFailure, (state, { payload }) => ({ ...state, loading: false, error: payload.error }));
  on(resetRecentDocs, (state) => ({
    ...state,
    devices: state.devices.map(({ localProperties, ...device }) => ({
      ...device,
      localProperties: { ...localProperties, recentsViewedDocs: undefined },
    })),
  }));
});

export const getAllDevices = (state: RootState) => state.registeredDevices.devices;
export const getRegisteredDeviceBySerialNumber = (
  state: RootState,
  serialNumber: string,
): RegisteredDevice | undefined =>
  getAllDevices(state).find(
    ({ serial_number, properties }) =>
      serial_number === serialNumber || properties.serial_number === serialNumber,
  );
export const getIsDevicesLoading = (state: RootState) => state.registeredDevices.loading;

/** The user has a chartplotter of the QZR family. */
export const qzrIsRegistered = createSelector(getAllDevices, (devices) =>
  devices.some(({ properties }) => properties.model?.includes(QZR)),
);

/** The user has a chartplotter of the newer platform. */
export const zorvikIsRegistered = createSelector(getAllDevices, (devices) =>
  devices.some(({ properties: { model } }) => model?.includes(QZR) || model?.includes(OMBREL)),
);

const withPassphrases = (stored: unknown, change: (passphrase: string, id: string) => string): unknown =>
  isRecord(stored) && Array.isArray(stored.devices)
    ? {
        ...stored,
        devices: stored.devices.map((device: unknown) =>
          isRecord(device) && isRecord(device.properties) && typeof device.properties.passphrase === 'string'
            ? {
                ...device,
                properties: {
                  ...device.properties,
                  passphrase: change(device.properties.passphrase, String(device.local_id)),
                },
              }
            : device,
        ),
      }
    : stored;

/** The passphrases of the devices' own networks, by the devices' local ids. */
export const registeredDevicesSecrets: SecretKeeper = {
  cut(stored) {
    const secrets: Secrets = {};
    const clean = withPassphrases(stored, (passphrase, id) => {
      secrets[id] = passphrase;
      return '';
    });
    return { stored: clean, secrets };
  },
  join: (stored, secrets) => withPassphrases(stored, (_none, id) => secrets[id] ?? ''),
};
