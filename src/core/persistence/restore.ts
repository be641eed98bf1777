import { t } from '@/i18n/texts';
import { retryWithBackoff } from '@/measures/time';
import { type Entries, platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import { fromStored } from '../outbox/storedOutbox';
import { analyticsException } from '../telemetry/reports';
import { PERSISTED_KEYS, type PersistedKey } from './persistedKeys';
import type { SecretKeepers } from './secrets';
import { readSecrets } from './secretsSafe';
import { joinedLists, type WrittenLists } from './storedLists';

type RestoredState = Partial<Record<string, unknown>>;

/** After the first failure, within two seconds. */
const TRIES = 3;
const FIRST_WAIT = 250;

type Entry = [key: PersistedKey, text: string | null];

/**
 * What can't be read may be whole all the same: without it nothing begins, or the next write would take its place. Only
 * the user may give it up.
 */
const readEntries = async (entries: Entries): Promise<Entry[]> => {
  const texts = new Map<PersistedKey, string | null>();
  const readRest = async () => {
    const rest = PERSISTED_KEYS.filter((key) => !texts.has(key));
    await Promise.all(rest.map(async (key) => texts.set(key, await entries.read(key))));
  };
  let isGivenUp = false;
  while (texts.size < PERSISTED_KEYS.length && !isGivenUp) {
    try {
      await retryWithBackoff(TRIES, readRest, FIRST_WAIT);
    } catch (error) {
      analyticsException(error);
      isGivenUp = await new Promise<boolean>((answer) => {
        platform().showAlert({
          message: t('can_not_read_on_device'),
          buttons: [
            // The first one has the focus, and a hasty press.
            { text: t('try_again'), onPress: () => answer(false) },
            { text: t('start_without_it'), style: 'destructive', onPress: () => answer(true) },
          ],
          cancelable: false,
        });
      });
    }
  }
  return [...texts];
};

const parseSlice = async (
  keepers: SecretKeepers,
  [key, text]: Entry,
): Promise<[key: PersistedKey, slice: unknown]> => {
  if (text === null) {
    return [key, undefined];
  }
  try {
    const stored: unknown = JSON.parse(text);
    const keeper = keepers[key];
    if (!keeper) {
      return [key, stored];
    }
    const secrets = retryWithBackoff(TRIES, () => readSecrets(key), FIRST_WAIT);
    return [key, keeper.join(stored, await secrets.catch(() => ({})))];
  } catch (error) {
    analyticsException(new Error(`The stored ${key} is damaged: ${error}`));
    return [key, undefined];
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
  const texts = await readEntries(entries);
  const slices = await Promise.all(texts.map((entry) => parseSlice(keepers, entry)));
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
