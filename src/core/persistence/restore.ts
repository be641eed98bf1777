import type { Entries } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import { fromStored, LISTS, type RestoredLists } from '../outbox/storedOutbox';
import { analyticsException } from '../telemetry/reports';
import { PERSISTED_KEYS, type PersistedKey } from './persistedKeys';
import { SECRET_KEEPERS } from './secrets';
import { readSecrets } from './secretsSafe';
import { SEEN } from './storedSlices';

export type RestoredState = Partial<Record<string, unknown>>;

const readSlice = async (entries: Entries, key: PersistedKey): Promise<unknown> => {
  try {
    const text = await entries.read(key);
    if (text === null) {
      return undefined;
    }
    const stored: unknown = JSON.parse(text);
    const keeper = SECRET_KEEPERS[key];
    return keeper ? keeper.join(stored, await readSecrets(key).catch(() => ({}))) : stored;
  } catch (error) {
    analyticsException(new Error(`The stored ${key} can't be read: ${error}`));
    return undefined;
  }
};

/** Nothing goes on with an update that was under way when the application ended. */
const restoredUpdate = (update: unknown) =>
  isRecord(update) && (update.status === 'transferring' || update.status === 'processing')
    ? { ...update, status: 'briefcased' }
    : update;

const joinLists = (state: RestoredState): RestoredState => {
  const lists: RestoredLists = {};
  for (const name of LISTS) {
    const slice = state[name];
    if (isRecord(slice) && Array.isArray(slice[name])) {
      lists[name] = { items: slice[name].filter(isRecord), seen: Number(slice[SEEN] ?? 0) };
    }
  }
  const joined = fromStored(state.offline, lists);
  const result: RestoredState = { ...state, offline: joined.offline };
  for (const name of LISTS) {
    const slice = state[name];
    if (isRecord(slice) || joined.lists[name]?.length) {
      const { [SEEN]: _seen, ...kept } = isRecord(slice) ? slice : {};
      result[name] = { ...kept, [name]: joined.lists[name] };
    }
  }
  return result;
};

/** Reads every stored slice. One that is damaged counts as not there. */
export const readStoredState = async (entries: Entries): Promise<RestoredState> => {
  const slices = await Promise.all(
    PERSISTED_KEYS.map(async (key): Promise<[PersistedKey, unknown]> => [key, await readSlice(entries, key)]),
  );
  const state: RestoredState = Object.fromEntries(slices.filter(([, slice]) => slice !== undefined));
  if (isRecord(state.softwareUpdateState)) {
    const { updates } = state.softwareUpdateState;
    state.softwareUpdateState = { updates: Array.isArray(updates) ? updates.map(restoredUpdate) : [] };
  }
  return joinLists(state);
};
