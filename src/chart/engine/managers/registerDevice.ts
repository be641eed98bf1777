/*
 * Asks whether the engine knows the device and registers it only after a 404; any other failure of
 * that question becomes REGISTER_DEVICE_ERROR.
 */
import { TelvarErrorCodes } from '../errorCodes';
import { callDeviceIsRegistered, callDeviceRegister } from '../relayCalls/device';
import { responseCodeOf, TelvarCustomError } from '../telvarErrors';

/** Makes this device known to the engine, once. */
export const registerDevice = async (authToken: string) => {
  try {
    await callDeviceIsRegistered(authToken);
    return;
  } catch (failure) {
    if (responseCodeOf(failure) !== 404) {
      throw new TelvarCustomError(TelvarErrorCodes.REGISTER_DEVICE_ERROR, failure);
    }
  }
  try {
    await callDeviceRegister(authToken);
  } catch (failure) {
    // A 409 means that it was registered meanwhile, which is as good.
    if (responseCodeOf(failure) !== 409) {
      throw failure;
    }
  }
};
