import { localGuid } from '@/core/ids';
import type { AppThunk } from '@/core/store/types';
import type { DeviceProperties, RegisteredDevice } from '../device/registeredDevice';
import { normalizeVersionNumber } from '../device/versions';
import {
  DEVICE_CONNECTION_TYPE_UNKNOWN,
  DEVICE_CONNECTION_TYPE_WIFI,
  DEVICE_LORVEX_PROPERTY_TYPE,
  DEVICE_MFD_PROPERTY_TYPE,
  DEVICE_TYPE_LORVEX,
  DEVICE_TYPE_MFD,
} from '../device/vocabulary';
import type { RegistrationLinkDetails } from './addingState';
import { postDeviceFailure } from './deviceActions';
import { postDevice, putDevice, refreshDevice, updateDevice } from './deviceOperations';
import { getDeviceById, getRegisteredDeviceBySerialNumber } from './registrySelectors';

/** A record that may have got no id yet. */
export type NewDevice = Omit<RegisteredDevice, '_id'> & { _id?: string };

/** What doesn't even reach the outbox fails like everything else. */
export const orFailure =
  (change: AppThunk): AppThunk =>
  (dispatch) => {
    try {
      dispatch(change);
    } catch (error) {
      dispatch(postDeviceFailure(error));
    }
  };

/** Registers a unit. One that was registered before, and reset since, stays the same device to the cloud. */
const postAndUpsertDevice = (record: NewDevice): AppThunk =>
  orFailure((dispatch, getState) => {
    // A sticker tells no serial number: then the code alone tells that it is the same unit.
    const known =
      getRegisteredDeviceBySerialNumber(getState(), record.serial_number) ??
      getDeviceById(getState(), record.local_id);
    const device = {
      ...record,
      _id: record._id ?? known?._id ?? localGuid(),
      // Newer than what the cloud has of it, until that has this.
      properties: { ...record.properties, updated_at: new Date().toISOString() },
    };
    dispatch(known ? putDevice(device) : postDevice(device));
  });

/** What a link, a code, the unit or the network has told of a unit by the end of its registration. */
export type RegistrationDetails = { devicecode: string } & Partial<
  Record<'name' | 'lang' | 'swversion' | 'serial_number' | 'device_type', string>
> &
  Pick<
    DeviceProperties,
    | 'ssid'
    | 'passphrase'
    | 'ip'
    | 'origin'
    | 'brand'
    | 'model'
    | 'public_id_md5'
    | 'last_seen_on_network'
    | 'last_seen'
  >;

const recordOf = (details: RegistrationDetails, flowId: string | undefined) => {
  const { devicecode, name, lang, swversion, serial_number } = details;
  const { origin, ssid, passphrase, brand, model, last_seen_on_network, last_seen } = details;
  return {
    local_id: devicecode,
    device_name: name,
    device_software_version: normalizeVersionNumber(swversion),
    serial_number,
    properties: {
      deviceId: devicecode,
      origin,
      ssid,
      passphrase,
      brand,
      model,
      last_seen_on_network,
      last_seen,
      connection_flow_id: flowId,
      device_language: lang,
      connectedDate: new Date(),
    },
  };
};

/** Registers a chartplotter. Its address comes when it is found on the network. */
export const upsertConnectedDevice = (details: RegistrationDetails, flowId?: string): AppThunk => {
  const { properties, ...record } = recordOf(details, flowId);
  return postAndUpsertDevice({
    ...record,
    device_type_id: details.device_type ?? DEVICE_TYPE_MFD,
    connection_type:
      details.ssid === undefined ? DEVICE_CONNECTION_TYPE_UNKNOWN : DEVICE_CONNECTION_TYPE_WIFI,
    properties: { ...properties, type: DEVICE_MFD_PROPERTY_TYPE, public_id_md5: details.public_id_md5 },
  });
};

export const upsertLorvexConnectedDevice = (details: RegistrationDetails, flowId?: string): AppThunk => {
  const { properties, ...record } = recordOf(details, flowId);
  return postAndUpsertDevice({
    ...record,
    device_type_id: details.device_type ?? DEVICE_TYPE_LORVEX,
    connection_type: DEVICE_CONNECTION_TYPE_WIFI,
    properties: { ...properties, type: DEVICE_LORVEX_PROPERTY_TYPE, ip: details.ip },
  });
};

const updateProperties = (device: RegisteredDevice, properties: Partial<DeviceProperties>) =>
  updateDevice({ ...device, properties: { ...device.properties, ...properties } });

/** Its waypoints, routes and tracks have just been brought in line. */
export const updateLastWRntSyncTimeStamp =
  (serialNumber: string): AppThunk =>
  (dispatch, getState) => {
    const device = getRegisteredDeviceBySerialNumber(getState(), serialNumber);
    if (device) {
      dispatch(updateProperties(device, { last_wrnt_sync: new Date().toISOString() }));
    }
  };

export const updateLastSeenOnNetwork = (device: RegisteredDevice, last_seen_on_network: string) =>
  refreshDevice({ ...device, properties: { ...device.properties, last_seen_on_network } });

/** A unit shows its code again after it has changed: the code is right, but may leave something out. */
export const updateDeviceWithQRCodeDetails = (device: RegisteredDevice, code: RegistrationLinkDetails) => {
  const { device_language, brand, model, public_id_md5 } = device.properties;
  return updateProperties(
    {
      ...device,
      device_software_version: normalizeVersionNumber(code.swversion) ?? device.device_software_version,
    },
    {
      ssid: code.ssid,
      passphrase: code.passphrase,
      device_language: code.lang ?? device_language,
      brand: code.brand ?? brand,
      model: code.model ?? model,
      public_id_md5: code.publicIdentityMD5 ?? public_id_md5,
    },
  );
};
