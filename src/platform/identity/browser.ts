import { keyValue } from '../keyValue/browser';
import type { Identity } from './identity';

const KEY = 'uniqueId';

const readOrMake = async () => {
  const known = await keyValue.get(KEY);
  const id = known ?? crypto.randomUUID();
  if (known === null) {
    await keyValue.set(KEY, id);
  }
  return id;
};
let uniqueId: Promise<string> | undefined;

/** A browser tells little of the machine under it; what it has instead of an id is made once and kept. */
export const identity: Identity = {
  systemName: 'Web',
  brand: 'Browser',
  model: 'Browser',
  deviceId: 'browser',
  uniqueId: () => {
    uniqueId ??= readOrMake();
    return uniqueId;
  },
};
