import { t } from '@/i18n/texts';
import { type Entries, platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import type { AppStore, RootState } from '../store/types';
import { analyticsException } from '../telemetry/reports';
import { PERSISTED_KEYS, type PersistedKey } from './persistedKeys';
import { createSecretsSafe } from './secretsSafe';
import { sliceOf, storedFormOf } from './storedSlices';

/** The longest time that a change waits to be written: the position changes every second, and never rests. */
const WRITE_DELAY = 1000;
const RETRY_DELAY = 10_000;

export interface Persistence {
  /** Begins to write what changes from now on. */
  start(): void;
  /** Writes a slice, or everything, without the usual delay, because a restart may follow. */
  writeNow(key?: PersistedKey): Promise<void>;
  /** Nothing is written from now on. */
  stop(): void;
}

/** The outbox first: no slice must hold a change that the outbox lacks. */
const WRITE_ORDER: PersistedKey[] = ['offline', ...PERSISTED_KEYS.filter((key) => key !== 'offline')];

export const createPersistence = (store: AppStore, entries: Entries): Persistence => {
  const safe = createSecretsSafe((error) => tell(error));
  /** The slices as they are on the disk. */
  const written = new Map<PersistedKey, unknown>();
  const isChanged = (state: RootState, key: PersistedKey) => sliceOf(state, key) !== written.get(key);
  let timer: ReturnType<typeof setTimeout> | undefined;
  let unsubscribe = () => {};
  let hasWarned = false;
  let isStopped = false;
  let lastTransaction = 0;

  /** Before the stored state is back, a write would put the empty state in its place. */
  let begin = () => {};
  const begun = new Promise<void>((resolve) => {
    begin = resolve;
  });
  const inTurn = createTurns(begun);

  /** Everything from one and the same state: entries of different moments could contradict each other. */
  const writeChanges = async (keys: readonly PersistedKey[] = WRITE_ORDER) => {
    const state = store.getState();
    for (const key of keys.filter((name) => !isStopped && isChanged(state, name))) {
      await safe.around(key, storedFormOf(state, key), (stored) =>
        entries.write(key, JSON.stringify(stored)),
      );
      written.set(key, sliceOf(state, key));
    }
  };

  const schedule = (delay: number) => {
    timer ??= setTimeout(() => {
      timer = undefined;
      inTurn(() => writeChanges()).catch(tryLater);
    }, delay);
  };

  const tell = (error: unknown) => {
    if (!hasWarned) {
      hasWarned = true;
      analyticsException(error);
      platform().showAlert({
        message: t('can_not_save_on_device'),
        buttons: [{ text: t('ok') }],
        cancelable: true,
      });
    }
  };
  const tryLater = (error: unknown) => {
    schedule(RETRY_DELAY);
    tell(error);
  };

  const look = () => {
    const state = store.getState();
    if (state.offline.lastTransaction !== lastTransaction) {
      // What the user has just done must not wait: only the outbox knows of it, and the battery may be empty.
      lastTransaction = state.offline.lastTransaction;
      inTurn(() => writeChanges(['offline'])).catch(tryLater);
    }
    if (!timer && PERSISTED_KEYS.some((key) => isChanged(state, key))) {
      schedule(WRITE_DELAY);
    }
  };

  return {
    start() {
      const state = store.getState();
      for (const key of PERSISTED_KEYS) {
        written.set(key, sliceOf(state, key));
      }
      lastTransaction = state.offline.lastTransaction;
      unsubscribe = store.subscribe(look);
      begin();
    },
    writeNow: (key) => inTurn(() => writeChanges(key && ['offline', key])),
    stop() {
      isStopped = true;
      unsubscribe();
      clearTimeout(timer);
    },
  };
};
