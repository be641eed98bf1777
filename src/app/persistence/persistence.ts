import { type Entries, platform } from '@/platform';
import { analyticsException } from '@/telemetry/reports';
import type { AppStore, RootState } from '../store/types';
import { t } from '../texts';
import { PERSISTED_KEYS, type PersistedKey } from './persistedKeys';
import { secretsEntry } from './restore';
import { SECRET_KEEPERS } from './secrets';
import { sliceOf, storedFormOf } from './storedSlices';

/** The longest time that a change waits to be written: the position changes every second, and never rests. */
const WRITE_DELAY = 1000;
const RETRY_DELAY = 10_000;

export interface Persistence {
  /** Begins to write what changes from now on. */
  start(): void;
  /** Writes a slice at once, because a restart may follow; by default as it is now. */
  writeNow(key: PersistedKey, slice?: unknown): Promise<void>;
  stop(): void;
}

/** The outbox first: a list must not hold a change that the outbox lacks. */
const WRITE_ORDER: PersistedKey[] = ['offline', ...PERSISTED_KEYS.filter((key) => key !== 'offline')];

export const createPersistence = (store: AppStore, entries: Entries): Persistence => {
  let written: RootState = store.getState();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let unsubscribe = () => {};
  let hasWarned = false;
  /** One write after another, so that no older text lands on a newer one. */
  let last: Promise<void> = Promise.resolve();
  const knownSecrets: Partial<Record<PersistedKey, string>> = {};

  const write = async (key: PersistedKey, stored: unknown) => {
    const keeper = SECRET_KEEPERS[key];
    if (!keeper) {
      await entries.write(key, JSON.stringify(stored));
      return;
    }
    const parted = keeper.cut(stored);
    const secrets = JSON.stringify(parted.secrets);
    if (secrets !== (knownSecrets[key] ?? '{}')) {
      await platform().secureStore.write(secretsEntry(key), {
        userName: secretsEntry(key),
        password: secrets,
      });
      knownSecrets[key] = secrets;
    }
    await entries.write(key, JSON.stringify(parted.stored));
  };

  const inTurn = (work: () => Promise<void>) => {
    const turn = last.then(work);
    last = turn.catch(() => {});
    return turn;
  };

  const schedule = (delay: number) => {
    timer ??= setTimeout(() => {
      timer = undefined;
      inTurn(writeChanges).catch(warn);
    }, delay);
  };

  /** Everything from one and the same state: entries of different moments could contradict each other. */
  const writeChanges = async () => {
    const state = store.getState();
    const changed = WRITE_ORDER.filter((key) => sliceOf(state, key) !== sliceOf(written, key));
    for (const key of changed) {
      await write(key, storedFormOf(state, key));
    }
    written = state;
  };

  const warn = (error: unknown) => {
    schedule(RETRY_DELAY);
    if (!hasWarned) {
      hasWarned = true;
      analyticsException(error);
      platform().showAlert({
        message: t('there_is_not_enough_space'),
        buttons: [{ text: t('ok') }],
        cancelable: true,
      });
    }
  };

  const look = () => {
    const state = store.getState();
    if (
      !timer &&
      state !== written &&
      PERSISTED_KEYS.some((key) => sliceOf(state, key) !== sliceOf(written, key))
    ) {
      schedule(WRITE_DELAY);
    }
  };

  return {
    start() {
      written = store.getState();
      unsubscribe = store.subscribe(look);
    },
    writeNow: (key, slice) => inTurn(() => write(key, slice ?? storedFormOf(store.getState(), key))),
    stop() {
      unsubscribe();
      clearTimeout(timer);
    },
  };
};
