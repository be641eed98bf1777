import { download, expectList } from '@/content/items/download';
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { RootState } from '@/core/store/types';
import type { RegisteredDevice } from '../device/registeredDevice';
import { getDevicesFailure, getDevicesRequest, getDevicesSuccess, isDevice } from './registeredDevicesState';

const callGetDevices = async (state: RootState): Promise<RegisteredDevice[]> => {
  const token = getUserToken(state);
  const devices = await networkRequest<unknown[]>(
    API.CONNECTED_DEVICES,
    HTTP_METHODS.GET,
    { token },
    { limit: 1000 },
  );
  return expectList(devices).filter(isDevice);
};

const nameOf = ({ device_name = '' }: RegisteredDevice) => device_name.toLowerCase();

/**
 * Brings the user's devices, by their names. Nothing on this phone registers or changes one yet: whoever builds that
 * lays the newer of both copies into the list here.
 */
export const getDevices = () =>
  download({
    request: getDevicesRequest,
    fetch: callGetDevices,
    success: (devices) =>
      getDevicesSuccess(devices.toSorted((one, other) => nameOf(one).localeCompare(nameOf(other)))),
    failure: getDevicesFailure,
  });
