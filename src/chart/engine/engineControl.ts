import { TELVAR } from '@/core/config';
import { APP_NAME } from '@/core/config/edition';
import { DEBUG_TELVAR } from '@/core/developer/switches';
import { getUniqueId, setUniqueId } from '@/core/session/tokenStorage';
import { perRun } from '@/core/store/holder';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { callDeleteSdkClean } from './relayCalls';

const engine = () => platform().chartEngine.TelvarUtils;

/** Each unit of the text in hexadecimal digits, without a sign between them. */
const toHex = (text: string) =>
  Array.from({ length: text.length }, (_, index) => text.charCodeAt(index).toString(16)).join('');

/** By this key the engine knows a user on a phone. What it is made of is kept: some of it changes with the system. */
export const getSystemKey = async (userId: string): Promise<string> => {
  const { chartEngine, identity } = platform();
  const makeKey = async () =>
    [userId, identity.systemName, identity.brand, await identity.uniqueId()].join('-');
  try {
    const kept = await getUniqueId(userId);
    if (kept) {
      return toHex(kept.password);
    }
  } catch (error) {
    if (chartEngine.isServed) {
      // It has no charts of this device to open, and a page may be allowed to store nothing.
      return toHex(await makeKey());
    }
    throw error;
  }
  const fullUniqueId = await makeKey();
  setUniqueId('fullUniqueId', fullUniqueId, userId).catch(dispatchCatchError);
  return toHex(fullUniqueId);
};

/** With the new API the engine keeps its data for each user. */
export const startTelvar = async (
  userId: string,
  isMapsFromDev: boolean,
  isInternetReachable = true,
  isNewApi = true,
) => {
  const { brand, model, deviceId } = platform().identity;
  await engine().startTelvar(
    TELVAR.LOCAL_PORT,
    isMapsFromDev ? TELVAR.MAP_SERVER_STAGE : TELVAR.MAP_SERVER,
    TELVAR.STYLES_PATH,
    DEBUG_TELVAR,
    isNewApi ? await getSystemKey(userId) : null,
    brand,
    model,
    deviceId,
    APP_NAME,
    isNewApi ? userId : null,
    isInternetReachable,
  );
};

export const reStartTelvar = () => engine().reStartTelvar();

// Nobody waits for these. What goes wrong in them shows when the engine is asked for something.

export const stopTelvar = () => {
  engine().stopTelvar().catch(dispatchCatchError);
};
export const setTelvarConnectivityState = (isInternetReachable: boolean) => {
  engine().setConnectivityState(isInternetReachable).catch(dispatchCatchError);
};
export const setJWTToken = (accessToken: string) => {
  engine().setJWTToken(accessToken).catch(dispatchCatchError);
};

/** Forgets every chart of the server of before. The engine asks the other one from its next start on. */
export const updateMapServer = async () => {
  await callDeleteSdkClean(await engine().getChallenge(), 'all');
};

/** What the engine was told last. It is told of changes alone. */
const told = perRun(() => ({ isReachable: false }));

/** The start of the engine tells it by itself. */
export const rememberReachability = (isReachable: boolean) => {
  told().isReachable = isReachable;
};

export const tellReachability = (isReachable: boolean) => {
  if (isReachable !== told().isReachable) {
    rememberReachability(isReachable);
    setTelvarConnectivityState(isReachable);
  }
};
