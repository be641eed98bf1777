import { localGuid } from '@/core/ids';
import type { AppThunk } from '@/core/store/types';
import { changed } from '../device/changeTimes';
import type { DeviceProperties, RegisteredDevice } from '../device/registeredDevice';
import { NAMELESS } from '../device/unitNetworks';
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
import { refreshDevice, registerDevice, updateDevice, upsertDevice } from './deviceOperations';
import { findUnit, type NewDevice, renewed, withNetworkToldNow } from './knownUnit';
import { getAllDevices, getRegisteredDeviceBySerialNumber } from './registrySelectors';

/** What doesn't even reach the outbox fails like everything else. */
const orFailure =
  (change: AppThunk): AppThunk =>
  (dispatch) => {
    try {
      dispatch(change);
    } catch (error) {
      dispatch(postDeviceFailure(error));
    }
  };

/** Registers a unit, or brings the record up to date of one that the user has. */
export const registerUnit = (record: NewDevice): AppThunk =>
  orFailure((dispatch, getState) => {
    const known = findUnit(getAllDevices(getState()), record);
    const told = withNetworkToldNow(record, known);
    const device = known
      ? renewed(known, told)
      : {
          ...told,
          _id: told._id ?? localGuid(),
          connection_type: told.connection_type ?? DEVICE_CONNECTION_TYPE_UNKNOWN,
        };
    dispatch(registerDevice(changed(device)));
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
    | 'named_at'
  >;

const recordOf = (details: RegistrationDetails, flowId: string | undefined) => {
  const { devicecode, name, lang, swversion, serial_number } = details;
  const { origin, ssid, passphrase, brand, model, last_seen_on_network, last_seen, named_at } = details;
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
      named_at,
      connection_flow_id: flowId,
      device_language: lang,
      connectedDate: new Date(),
    },
  };
};

/** Registers a chartplotter. Its address comes when it is found on the network. */
export const upsertConnectedDevice = (details: RegistrationDetails, flowId?: string): AppThunk => {
  const { properties, ...record } = recordOf(details, flowId);
  return registerUnit({
    ...record,
    device_type_id: details.device_type ?? DEVICE_TYPE_MFD,
    connection_type: details.ssid === undefined ? undefined : DEVICE_CONNECTION_TYPE_WIFI,
    properties: { ...properties, type: DEVICE_MFD_PROPERTY_TYPE, public_id_md5: details.public_id_md5 },
  });
};

export const upsertLorvexConnectedDevice = (details: RegistrationDetails, flowId?: string): AppThunk => {
  const { properties, ...record } = recordOf(details, flowId);
  return registerUnit({
    ...record,
    device_type_id: details.device_type ?? DEVICE_TYPE_LORVEX,
    connection_type: DEVICE_CONNECTION_TYPE_WIFI,
    properties: { ...properties, type: DEVICE_LORVEX_PROPERTY_TYPE, ip: details.ip },
  });
};

/** Its waypoints, routes and tracks have just been brought in line. */
export const updateLastWRntSyncTimeStamp =
  (serialNumber: string): AppThunk =>
  (dispatch, getState) => {
    const device = getRegisteredDeviceBySerialNumber(getState(), serialNumber);
    if (device) {
      const properties = { ...device.properties, last_wrnt_sync: new Date().toISOString() };
      dispatch(updateDevice({ ...device, properties }));
    }
  };

export const updateLastSeenOnNetwork = (device: RegisteredDevice, last_seen_on_network: string) => {
  const seen = { ...device, properties: { ...device.properties, last_seen_on_network } };
  // Another phone of the user's may be told the name: both would correct each other with every look at the cloud.
  return last_seen_on_network === NAMELESS ? upsertDevice(seen) : refreshDevice(seen);
};

/** A unit shows its code again after it has changed. */
export const updateDeviceWithQRCodeDetails = (device: RegisteredDevice, code: RegistrationLinkDetails) =>
  updateDevice(
    renewed(
      device,
      withNetworkToldNow(
        {
          local_id: device.local_id,
          device_type_id: device.device_type_id,
          device_software_version: normalizeVersionNumber(code.swversion),
          properties: {
            ssid: code.ssid,
            passphrase: code.passphrase,
            device_language: code.lang,
            brand: code.brand,
            model: code.model,
            public_id_md5: code.publicIdentityMD5,
          },
        },
        device,
      ),
    ),
  );
