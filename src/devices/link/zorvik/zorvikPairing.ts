/*
 * Gets an access token from a unit for the signed-in user and keeps it in the registry. The outer
 * thunk returns early when an authentication is stored already; otherwise it dispatches the inner
 * one, which checks that nothing is missing, compares the unit's certificate with the checksum,
 * and then sends the user's identity over a connection that trusts this certificate. Both levels
 * wrap what they catch, so the final message contains the inner one.
 */
import { DEBUG_USE_MOCK_ZORVIK_API, DEBUG_USING_MOCK_ZORVIK_PAIR } from '@/core/developer/switches';
import { devWarn } from '@/core/liveLog/developmentLog';
import { getUserData } from '@/core/session/accountSelectors';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk } from '@/core/store/types';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { NON_REFRESHEBLE_TOKEN } from '../../device/vocabulary';
import { addAuthentication } from '../../registry/deviceActions';
import { isAuthenticatedWithDevice } from '../../registry/registrySelectors';
import { authenticateZorvikDevice, getUrl, networkRequest, PATIENCE } from './zorvikApi';

/**
 * Either switch makes this request plain, while the info request follows the first switch alone.
 */
const getPairUrl = (address: string) =>
  getUrl(address, '/api/v1/pair', DEBUG_USE_MOCK_ZORVIK_API || DEBUG_USING_MOCK_ZORVIK_PAIR);

const basicAuth = (user: string, password: string) => {
  // btoa takes no character above 255, so the text is turned into UTF-8 bytes first. An empty user
  // with the passphrase 'boat1234' gives ':boat1234' before the encoding.
  const bytes = new TextEncoder().encode(`${user}:${password}`);
  return `Basic ${btoa(String.fromCharCode(...bytes))}`;
};

interface Owner {
  accountId: string;
  email: string;
  deviceName: string;
}

/** Tells a unit who its user is, and gives the token for which it lets the phone in from then on. */
const pair = async (
  address: string,
  passphrase: string,
  { accountId, email, deviceName }: Owner,
  certificate: string,
) => {
  const answer = await networkRequest(getPairUrl(address), {
    method: 'POST',
    headers: {
      Accept: 'application/json',
      'Content-Type': 'application/json',
      Authorization: basicAuth('', passphrase),
    },
    body: JSON.stringify({ quarn_id: accountId, email, device_name: deviceName }),
    timeout: PATIENCE,
    trust: { certificate },
  });
  const token = isRecord(answer) ? answer.access_token : undefined;
  // An answer that is no record ends here too, so nothing but a text can be stored as the token.
  if (typeof token !== 'string') {
    throw new Error('The unit has given no token');
  }
  return token;
};

/** What was caught, for whoever reads a report: an error by itself becomes an empty record. */
const failure = (message: string, error: unknown) => {
  // The spread keeps extra fields, and name and message are added by hand because JSON would leave
  // them out. A StatusError for 404 becomes {"status":404,"name":"Error","message":"Network
  // request failed with status: 404"}.
  const told = error instanceof Error ? { ...error, name: error.name, message: error.message } : error;
  devWarn(message, told);
  return new Error(`${message}${JSON.stringify(told)}`);
};

/** The registered device may have another address by now. */
export const getZorvikAccessToken =
  ({ properties }: RegisteredDevice, ip = properties.ip || '127.0.0.1'): AppThunk<Promise<string>> =>
  async (_dispatch, getState) => {
    const { quarn_id: accountId, email } = getUserData(getState()) ?? {};
    try {
      // Empty texts count as missing. This comes before the first request, so the unit isn't
      // contacted in vain.
      if (!properties.passphrase || !accountId || !email) {
        throw new Error('Properties are incomplete');
      }
      const owner = { accountId, email, deviceName: platform().device.name() };
      // Must come before pair: the passphrase and the email leave the phone once the checksum has
      // matched.
      const certificate = await authenticateZorvikDevice(ip, properties.public_id_md5);
      // Without the await a rejection would pass by the catch below and go out unwrapped.
      return await pair(ip, properties.passphrase, owner, certificate);
    } catch (error) {
      throw failure('Could not retrieve the zorvik access token: ', error);
    }
  };

/** Once a unit has given its token, that is kept and never asked for again. */
export const pairAccountWithZorvikIfNotPaired =
  (device: RegisteredDevice, ip?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { local_id, properties } = device;
    if (isAuthenticatedWithDevice(getState(), local_id)) {
      return;
    }
    // Taken before the wait, to compare with whoever is signed in after it.
    const isSameUser = rememberUser(getState);
    try {
      const access_token = await dispatch(getZorvikAccessToken(device, ip));
      // The requests take seconds, and a token that was got for one user must not be stored for
      // the next.
      if (!isSameUser()) {
        throw new Error('The user has signed out');
      }
      dispatch(
        addAuthentication({
          authenticationRequired: false,
          authenticated: true,
          registeredDeviceID: properties.deviceId ?? local_id,
          type: NON_REFRESHEBLE_TOKEN,
          data: { access_token, public_id_md5: properties.public_id_md5 },
        }),
      );
    } catch (error) {
      throw failure('Could not pair with the zorvik device, because ', error);
    }
  };
