import { keyValue } from '../keyValue/browser';
import type { Identity } from './identity';

const KEY = 'uniqueId';

const readOrMake = async () => {
  const made = crypto.randomUUID();
  try {
    const known = await keyValue.get(KEY);
    if (known === null) {
      await keyValue.set(KEY, made);
    }
    return known ?? made;
  } catch {
    // The user lets the page keep nothing: then it holds for this run.
    return made;
  }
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
