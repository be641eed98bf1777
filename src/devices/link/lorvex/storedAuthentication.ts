import type { AppThunk } from '@/core/store/types';
import { isSameProcessor } from '../../device/lorvexCode';
import type { DeviceAuthentication } from '../../device/registeredDevice';
import { addAuthentication, removeAuthentication } from '../../registry/deviceActions';
import {
  getAllDeviceAuthentications,
  getRegisteredDeviceBySerialNumber,
} from '../../registry/registrySelectors';

/** What a sailing processor has given the phone. */
export const authenticationOf = (authentications: readonly DeviceAuthentication[], serialNumber: string) =>
  authentications.find(({ registeredDeviceID }) => isSameProcessor(registeredDeviceID, serialNumber));

export const getPinChallengeTokenFromStore = (
  authentications: readonly DeviceAuthentication[],
  serialNumber = '',
) => authenticationOf(authentications, serialNumber)?.data?.token;

/** Keeps what a sailing processor has given, in place of all that it gave before. One that has been removed meanwhile leaves nothing. */
export const keepAuthentication =
  (serialNumber: string, authentication: DeviceAuthentication): AppThunk =>
  (dispatch, getState) => {
    if (!getRegisteredDeviceBySerialNumber(getState(), serialNumber)) {
      return;
    }
    // Without its product code it once had another id.
    for (const { registeredDeviceID } of getAllDeviceAuthentications(getState())) {
      if (isSameProcessor(registeredDeviceID, serialNumber))
        dispatch(removeAuthentication(registeredDeviceID));
    }
    dispatch(addAuthentication(authentication));
  };
