import type { Entries } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import { fromStored } from '../outbox/storedOutbox';
import { analyticsException } from '../telemetry/reports';
import { PERSISTED_KEYS, type PersistedKey } from './persistedKeys';
import type { SecretKeepers } from './secrets';
import { readSecrets } from './secretsSafe';
import { joinedLists, type WrittenLists } from './storedLists';

export type RestoredState = Partial<Record<string, unknown>>;

const readSlice = async (entries: Entries, keepers: SecretKeepers, key: PersistedKey): Promise<unknown> => {
  try {
    const text = await entries.read(key);
    if (text === null) {
      return undefined;
    }
    const stored: unknown = JSON.parse(text);
    const keeper = keepers[key];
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

const userIdIn = (auth: unknown) => {
  const user = isRecord(auth) ? auth.user : undefined;
  return isRecord(user) && typeof user._id === 'string' ? user._id : undefined;
};

/** Reads every stored slice. One that is damaged counts as not there. */
export const readStoredState = async (
  entries: Entries,
  keepers: SecretKeepers,
): Promise<{ state: RestoredState; written: WrittenLists }> => {
  const slices = await Promise.all(
    PERSISTED_KEYS.map(
      async (key): Promise<[PersistedKey, unknown]> => [key, await readSlice(entries, keepers, key)],
    ),
  );
  const stored: RestoredState = Object.fromEntries(slices.filter(([, slice]) => slice !== undefined));
  const { offline, softwareUpdateState, auth } = stored;
  const { slices: lists, written } = joinedLists(stored, isRecord(offline) ? offline.lists : undefined);
  const state = { ...stored, ...lists, offline: fromStored(offline, userIdIn(auth)) };
  if (isRecord(softwareUpdateState)) {
    const { updates } = softwareUpdateState;
    const softwareUpdates = { updates: Array.isArray(updates) ? updates.map(restoredUpdate) : [] };
    return { state: { ...state, softwareUpdateState: softwareUpdates }, written };
  }
  return { state, written };
};
