import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import type { NearbyService } from '@/platform/nearbyServices/nearbyServices';
import { addressOfUnit } from '../link/unitAddress';
import { networkRequest, PATIENCE } from '../link/zorvik/zorvikApi';

interface RovaneAddress {
  name: string;
  /** Empty for a hub that has announced none. */
  ip: string;
  port: number;
}

type Values = Record<string, unknown>;

/** What a hub tells of its displays. */
export interface RovaneData {
  address: RovaneAddress;
  display: { settings: Values };
  instruments: { settings: Values; values: Values };
  device: { values: Values };
}

/** The part of an address that all on its network share. */
const networkOf = (address: string, mask: string) => {
  const bits = mask.split('.').map(Number);
  return address
    .split('.')
    .map((octet, place) => Number(octet) & (bits[place] ?? 0))
    .join('.');
};

/** A hub may be on several networks: its address on the phone's own comes before those that it names first. */
export const translateServiceToRovaneAddress = async (
  services: readonly NearbyService[],
): Promise<RovaneAddress[]> => {
  const phone = await platform().wifi.subnet();
  const isNear = (address: string) =>
    phone !== undefined &&
    !address.includes(':') &&
    networkOf(address, phone.subnetMask) === networkOf(phone.address, phone.subnetMask);
  return services.map(({ name, addresses, port }) => ({
    name,
    ip: addresses.find(isNear) ?? addresses[0] ?? '',
    port,
  }));
};

/** A hub that is known by two names keeps its place, and the shorter one. */
const withoutDuplicates = (addresses: readonly RovaneAddress[]) => {
  const known = new Map<string, RovaneAddress>();
  for (const address of addresses) {
    const key = `${address.ip}:${address.port}`;
    const before = known.get(key);
    if (!before || address.name.length < before.name.length) known.set(key, address);
  }
  return [...known.values()];
};

/** Fails unless the document has each of these parts. */
const read = async <Part extends 'settings' | 'values'>(
  { ip, port }: RovaneAddress,
  name: 'display' | 'instruments' | 'device',
  ...parts: Part[]
): Promise<Record<Part, Values>> => {
  const url = addressOfUnit('http', ip, port, `/api/v1/settings/${name}`);
  const document = await networkRequest(url, { method: 'GET', headers: {}, timeout: PATIENCE });
  const has = (told: unknown): told is Record<Part, Values> =>
    isRecord(told) && parts.every((part) => isRecord(told[part]));
  if (!has(document)) {
    throw new Error(`The hub has answered something else for ${name}`);
  }
  return document;
};

const getRovaneData = async (address: RovaneAddress): Promise<RovaneData> => ({
  address,
  display: await read(address, 'display', 'settings'),
  instruments: await read(address, 'instruments', 'settings', 'values'),
  device: await read(address, 'device', 'values'),
});

/** Of those that answer, one after another: hubs are small machines. */
export const getDataFromAddresses = async (addresses: readonly RovaneAddress[]) => {
  const answered: RovaneData[] = [];
  for (const address of withoutDuplicates(addresses)) {
    try {
      answered.push(await getRovaneData(address));
    } catch (error) {
      dispatchCatchError(error);
    }
  }
  return answered;
};
