import {
  callDeleteSDCard,
  callDeviceIsRegistered,
  callDeviceRegister,
  callGetSDCardMount,
  callGetSDCards,
  callSetSDCard,
  type ResourceCard,
} from '../relayCalls';
import { pollingTelvarCall } from '../relayRequest';
import { responseCodeOf, TelvarCustomError, TelvarErrorCodes, TelvarOperationError } from '../telvarErrors';

const unmountFirst = async (token: string) => {
  const [card] = await callGetSDCards(token);
  if (card) {
    await callDeleteSDCard(card.sdcard, token).catch(() => {});
  }
};

const cardBeingMounted = (failure: unknown) => {
  const [card]: Partial<ResourceCard>[] =
    failure instanceof TelvarOperationError && Array.isArray(failure.results) ? failure.results : [];
  return card?.sdcard;
};

/**
 * Hands a folder of chart resources to the engine, which takes what it needs from it while the folder is mounted.
 * A folder that can't be mounted stops nobody: the engine fetches the same over the internet.
 */
export const mountResources = async (token: string, folder: string, key: string) => {
  await unmountFirst(token);
  try {
    await callSetSDCard(folder, key, token).catch(async (failure) => {
      const sdcard = cardBeingMounted(failure);
      if (sdcard !== undefined) {
        await pollingTelvarCall(callGetSDCardMount, [token, sdcard]);
      }
    });
  } finally {
    await unmountFirst(token);
  }
};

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
    if (responseCodeOf(failure) !== 409) {
      throw failure;
    }
  }
};
