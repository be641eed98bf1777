import { hmac } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { ageOf } from '@/measures/time';

// An address of the object storage that lets whoever has it do one thing for a while (AWS Signature Version 4, in the query).

interface StorageKey {
  id: string;
  secret: string;
  region: string;
}

interface Signing {
  method: 'GET' | 'PUT';
  /** Of the object, without a query. */
  address: string;
  /** They must come with the request as they are here. `host` is signed in any case. */
  headers?: Record<string, string>;
  /** Seconds for which it holds. */
  lifetime: number;
  time: Date;
}

const ALGORITHM = 'AWS4-HMAC-SHA256';

/** As the storage writes it: it escapes more than a browser does. */
const escaped = (text: string) =>
  encodeURIComponent(text).replace(/[!'()*]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);
const hash = (text: string) => bytesToHex(sha256(utf8ToBytes(text)));
const keyed = (key: Uint8Array, text: string) => hmac(sha256, key, utf8ToBytes(text));
const byName = ([one]: [string, string], [other]: [string, string]) => (one < other ? -1 : 1);

export const signedAddress = (
  { id, secret, region }: StorageKey,
  { method, address, headers = {}, lifetime, time }: Signing,
) => {
  const [, host = '', path = '/'] = /^https?:\/\/([^/]+)(\/.*)?$/.exec(address) ?? [];
  const moment = time.toISOString().replace(/[-:]|\.\d+/g, '');
  const scope = [moment.slice(0, 8), region, 's3', 'aws4_request'];
  const signed = Object.entries({ ...headers, host })
    .map(([name, value]): [string, string] => [name.toLowerCase(), value])
    .sort(byName);
  const names = signed.map(([name]) => name).join(';');

  const query = Object.entries({
    'X-Amz-Algorithm': ALGORITHM,
    'X-Amz-Credential': [id, ...scope].join('/'),
    'X-Amz-Date': moment,
    'X-Amz-Expires': String(lifetime),
    'X-Amz-SignedHeaders': names,
  })
    .map(([name, value]) => `${name}=${escaped(value)}`)
    .join('&');
  const request = [
    method,
    path,
    query,
    ...signed.map(([name, value]) => `${name}:${value}`),
    '',
    names,
    'UNSIGNED-PAYLOAD',
  ].join('\n');
  const key = scope.reduce(keyed, utf8ToBytes(`AWS4${secret}`));
  const signature = bytesToHex(keyed(key, [ALGORITHM, moment, scope.join('/'), hash(request)].join('\n')));
  return `${address}?${query}&X-Amz-Signature=${signature}`;
};

/** Whether the storage takes nothing at it any more. */
export const hasExpired = (address: string) => {
  const [, date, hours, minutes, seconds] = /X-Amz-Date=(\d+)T(\d\d)(\d\d)(\d\d)Z/.exec(address) ?? [];
  const [, lifetime] = /X-Amz-Expires=(\d+)/.exec(address) ?? [];
  const day = date?.replace(/^(\d{4})(\d\d)/, '$1-$2-');
  return day !== undefined && ageOf(`${day}T${hours}:${minutes}:${seconds}Z`) >= Number(lifetime) * 1000;
};
