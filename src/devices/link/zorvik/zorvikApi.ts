import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { DEBUG_USE_MOCK_ZORVIK_API } from '@/core/developer/switches';
import { type HttpRequest, platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import { bytesIn } from '../../device/deviceCode';
import { modelIsZorvikMFD } from '../../device/models';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { addressOfUnit } from '../unitAddress';

/** Where a chartplotter of the newer platform answers. */
export const SECURE_PORT = 8444;
/** Milliseconds that it has to tell of itself, and to pair. */
export const PATIENCE = 5000;

/** A developer's own unit has no certificate. */
export const getUrl = (address: string, path: string, isPlain = DEBUG_USE_MOCK_ZORVIK_API) =>
  addressOfUnit(isPlain ? 'http' : 'https', address, SECURE_PORT, path);

/** The unit has answered, and refused. */
export class StatusError extends Error {
  constructor(readonly status: number) {
    super(`Network request failed with status: ${status}`);
  }
}

/** Gives what the unit answers, from JSON. A text is sent as it is. */
export const networkRequest = async (
  url: string,
  { headers, ...request }: HttpRequest & { body?: string },
): Promise<unknown> => {
  const { status, text } = await platform().http(url, {
    ...request,
    headers: { ...headers, 'Content-Type': 'application/json', accept: 'application/json' },
  });
  if (status < 200 || status >= 300) {
    throw new StatusError(status);
  }
  return JSON.parse(await text());
};

/** What a unit tells everybody. */
interface DeviceInfo {
  /** Of the account that is signed in on it. */
  quarn_id?: string;
  /** Its certificate, as Base64. */
  public_identity?: string;
}

const fetchDeviceInfo = async (address: string): Promise<DeviceInfo> => {
  const answer = await networkRequest(getUrl(address, '/api/v1/info'), {
    method: 'GET',
    headers: {},
    timeout: PATIENCE,
    trust: 'any',
  });
  const { quarn_id, public_identity } = isRecord(answer) ? answer : {};
  return {
    quarn_id: typeof quarn_id === 'string' ? quarn_id : undefined,
    public_identity: typeof public_identity === 'string' ? public_identity : undefined,
  };
};

/** Another unit answers than the one whose code the user has scanned. */
export class CertificateError extends Error {
  override name = 'CertificateError';
}

/** The certificate of the unit, which later requests trust alone. Its code has told the checksum. */
export const authenticateZorvikDevice = async (address: string, checksum?: string) => {
  const { public_identity: identity = '' } = await fetchDeviceInfo(address);
  const bytes = bytesIn(identity);
  if (!bytes?.length || bytesToHex(md5(bytes)) !== checksum) {
    throw new CertificateError('Received checksum does not match calculated checksum');
  }
  return identity;
};

/** Whose account is signed in on the unit. Only those of the newer platform tell. */
export const getSignedInAccountId = async ({ properties: { model, ip = '' } }: RegisteredDevice) => {
  if (!modelIsZorvikMFD(model)) {
    throw new Error(`STUB: getSignedInAccountId is not yet implemented for Vyx devices: ${ip}`);
  }
  return (await fetchDeviceInfo(ip)).quarn_id;
};
