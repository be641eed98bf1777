import { lostNetwork } from '@/platform/http/lostNetwork';

/** Addresses that mean something on their own network alone, each range with the bits that its members share. */
const LOCAL_RANGES: readonly [network: string, bits: number][] = [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['100.64.0.0', 10],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.0.0.0', 24],
  ['192.0.2.0', 24],
  ['192.168.0.0', 16],
  ['198.18.0.0', 15],
  ['198.51.100.0', 24],
  ['203.0.113.0', 24],
  ['240.0.0.0', 4],
];

const BYTE = /^(0|[1-9]\d{0,2})$/;

/** Nothing for a text that isn't four plain decimal numbers. */
const numberOf = (address: string) => {
  const bytes = address.split('.');
  const isAddress = bytes.length === 4 && bytes.every((byte) => BYTE.test(byte) && Number(byte) < 256);
  return isAddress ? bytes.reduce((number, byte) => number * 256 + Number(byte), 0) : Number.NaN;
};

/** Whether a unit can be there. */
export const isLocal = (address: string) => {
  const number = numberOf(address);
  return LOCAL_RANGES.some(([network, bits]) => {
    const size = 2 ** (32 - bits);
    return Math.floor(number / size) === Math.floor(numberOf(network) / size);
  });
};

/**
 * The address itself, if it can be a unit's. Links, codes and announcements tell where a unit is, and anybody can make those:
 * nothing that is meant for a unit may go out to the internet. Any other address fails as if nobody had answered there.
 */
export const hostOfUnit = (address: string) => {
  if (!isLocal(address)) {
    throw lostNetwork(new Error('This is no address on a boat'));
  }
  return address;
};

/** Some units announce nothing else. Brackets part it from the port. */
const LOCAL_IPV6 = /^f(e[89ab]|[cd][\da-f])[\da-f]:[\da-f:]+$/i;

/** Every address of a service of a unit is made here. */
export const addressOfUnit = (
  scheme: 'ws' | 'wss' | 'http' | 'https' | 'ftp',
  address: string,
  port: number,
  path = '',
) => {
  const host = LOCAL_IPV6.test(address) ? `[${address}]` : hostOfUnit(address);
  return `${scheme}://${host}:${port}${path}`;
};
