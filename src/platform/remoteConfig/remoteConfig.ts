import { ageOf } from '@/measures/time/dates';
import type { SendHttp } from '../http/http';
import { isRecord } from '../isRecord';
import type { KeyValueStore } from '../keyValue/keyValue';

/** Values that the maker changes without a release. Fetched ones count once they are activated. */
export interface RemoteConfig {
  /** Asks the service, unless the last answer is younger than the expiry. */
  fetch(expirySeconds: number): Promise<void>;
  activate(): Promise<void>;
  /** Every active value, as text. */
  readAll(): Promise<Record<string, string>>;
}

interface Fetched {
  at: number;
  values: Record<string, string>;
}

const KEY = 'remoteConfig';

export const createRemoteConfig = (
  address: string,
  http: SendHttp,
  keyValue: KeyValueStore,
): RemoteConfig => {
  let active: Record<string, string> = {};
  /** The last answer of this run. It counts also where a full disk doesn't take it. */
  let latest: Fetched | undefined;

  const readFetched = async (): Promise<Fetched | null> => {
    try {
      return latest ?? JSON.parse((await keyValue.get(KEY)) ?? 'null');
    } catch {
      return null;
    }
  };

  return {
    async fetch(expirySeconds) {
      const known = await readFetched();
      if (known && ageOf(known.at) < expirySeconds * 1000) {
        return;
      }
      const answer = await http(address, { method: 'GET', headers: {} });
      const values: unknown = answer.status === 200 ? JSON.parse(await answer.text()) : null;
      if (!isRecord(values)) {
        throw new Error(`The remote configuration answered ${answer.status}`);
      }
      const texts = Object.entries(values).map(([key, value]) => [key, String(value)]);
      latest = { at: Date.now(), values: Object.fromEntries(texts) };
      await keyValue.set(KEY, JSON.stringify(latest)).catch(() => {});
    },
    async activate() {
      active = (await readFetched())?.values ?? {};
    },
    readAll: async () => active,
  };
};
