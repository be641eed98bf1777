import { t } from '@/i18n/texts';
import { ageOf } from '@/measures/time';
import { type Entries, platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import { itemLists, itemsIn } from '../outbox/outboxKinds';
import type { OfflineState } from '../outbox/outboxState';
import { toStored } from '../outbox/storedOutbox';
import type { AppStore, RootState } from '../store/types';
import { analyticsException } from '../telemetry/reports';
import { PERSISTED_KEYS, type PersistedKey } from './persistedKeys';
import type { SecretKeepers } from './secrets';
import { createSecretsSafe, type StoredSecrets } from './secretsSafe';
import { changedLists, listChanges, type WrittenList, type WrittenLists } from './storedLists';
import { pauseFor, sliceOf, storedFormOf } from './storedSlices';

/** The longest time that a change waits to be written: something always changes. */
const WRITE_DELAY = 1000;
const RETRY_DELAY = 10_000;

export interface Persistence {
  /** Begins to write what changes from now on, given the lists as they are on the disk, and what the safe holds. */
  start(lists: WrittenLists, secrets: StoredSecrets): void;
  /** Writes a slice, or everything, without the usual delay, because a restart may follow. */
  writeNow(key?: PersistedKey): Promise<void>;
  /** Nothing is written from now on. */
  stop(): void;
}

/** Whatever else happens leaves the entries as they are. */
const isSameOutbox = ({ outbox: one }: OfflineState, { outbox: other }: OfflineState) =>
  one === other || (one.length === other.length && one.every((change, index) => change === other[index]));

const hasDone = (before: OfflineState, { outbox }: OfflineState) => {
  const left = new Set(outbox.map(({ meta }) => meta.transaction));
  return before.outbox.some(({ meta }) => !left.has(meta.transaction));
};

/** What changes other than those of lists leave behind when they are done: only the outbox held it so far. */
const KEPT_BY_OUTBOX: readonly PersistedKey[] = ['auth', 'hints', 'registeredDevices', 'pairDevice'];

/**
 * Tells what was deleted for good, and what is somebody else's. It goes before the lists: without it, these would tell the
 * contrary when the application ends between the two.
 */
const TOLD_OF_LISTS = 'unitMemory';

const isList = (key: PersistedKey) => itemLists().some(({ name }) => name === key);

export const createPersistence = (store: AppStore, entries: Entries, keepers: SecretKeepers): Persistence => {
  /** What lacks its last changes, on the disk or in the safe. */
  const behind = new Set<string>();
  let hasWarned = false;
  const note = (entry: string, isWritten: boolean) => {
    if (isWritten) {
      behind.delete(entry);
    } else {
      behind.add(entry);
    }
  };
  const safe = createSecretsSafe(keepers, note, (error) => tell(error));
  /** The slices as they are on the disk. */
  const written = new Map<PersistedKey, unknown>();
  /** The lists as they were last written whole. What has changed since is written with the outbox. */
  const lists = new Map<string, WrittenList>();
  const isChanged = (state: RootState, key: PersistedKey) =>
    behind.has(key) || sliceOf(state, key) !== written.get(key);
  const writtenAt = new Map<PersistedKey, number>();
  const isDue = (state: RootState, key: PersistedKey) =>
    isChanged(state, key) &&
    ageOf(writtenAt.get(key) ?? 0) >= pauseFor(key, sliceOf(state, key), written.get(key));
  let timer: ReturnType<typeof setTimeout> | undefined;
  let unsubscribe = () => {};
  let isStopped = false;
  let offline = store.getState().offline;

  /** Before the stored state is back, a write would put the empty state in its place. */
  let begin = () => {};
  const begun = new Promise<void>((resolve) => {
    begin = resolve;
  });
  const inTurn = createTurns(begun);

  const write = async (key: PersistedKey, form: unknown) => {
    if (!isStopped) {
      await safe.around(key, form, (stored) => entries.write(key, JSON.stringify(stored)));
    }
  };

  const writeOutbox = async (state: RootState) => {
    await write('offline', { ...toStored(state.offline), lists: listChanges(state, lists) });
    for (const key of PERSISTED_KEYS.filter((name) => name === 'offline' || isList(name))) {
      written.set(key, sliceOf(state, key));
    }
  };

  /** The outbox stands before and after them: no list must hold a change that it lacks, nor lack one that it dropped. */
  const writeLists = async (state: RootState, names: readonly string[]) => {
    for (const name of names) {
      const key = PERSISTED_KEYS.find((persisted) => persisted === name);
      const version = (lists.get(name)?.version ?? 0) + 1;
      if (key) {
        await write(key, { ...Reflect.get(state, name), version });
        lists.set(name, { version, items: itemsIn(state, name) });
      }
    }
    if (names.length > 0) {
      await writeOutbox(state);
    }
  };

  /** Everything from one and the same state: entries of different moments could contradict each other. */
  const writeChanges = async (keys: readonly PersistedKey[] = PERSISTED_KEYS, isAllDue = false) => {
    const state = store.getState();
    const due = keys.filter((key) => (isAllDue ? isChanged : isDue)(state, key));
    const failures: unknown[] = [];
    /** One entry that can't be written must not cost the others. */
    const attempt = async (key: PersistedKey, work: () => Promise<void>) => {
      const failed = failures.length;
      await work().catch((error: unknown) => failures.push(error));
      note(key, failures.length === failed);
    };
    const writeSlice = (key: PersistedKey) =>
      attempt(key, async () => {
        await write(key, storedFormOf(state, key));
        written.set(key, sliceOf(state, key));
        writtenAt.set(key, Date.now());
      });
    if (due.some((key) => key === 'offline' || isList(key))) {
      if (isChanged(state, TOLD_OF_LISTS)) {
        await writeSlice(TOLD_OF_LISTS);
      }
      await attempt('offline', async () => {
        await writeOutbox(state);
        await writeLists(state, changedLists(state, lists, isAllDue));
      });
    }
    for (const key of due.filter((name) => name !== 'offline' && !isList(name))) {
      if (isChanged(state, key)) {
        await writeSlice(key);
      }
    }
    if (failures.length > 0) {
      throw failures[0];
    }
    // On a full disk a short entry may still find room. Only when nothing lacks is the next failure news.
    hasWarned &&= behind.size > 0;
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
    const before = offline;
    offline = state.offline;
    if (!isSameOutbox(before, offline)) {
      // What the user has just done must not wait, nor that it went out, nor that the cloud has it: only the outbox tells,
      // and the battery may be empty. A change that is sent once more could undo a later one of another device.
      const write = hasDone(before, offline)
        ? () => writeChanges(KEPT_BY_OUTBOX).then(() => writeChanges(['offline']))
        : () => writeChanges(['offline']);
      inTurn(write).catch(tryLater);
    }
    if (!timer && PERSISTED_KEYS.some((key) => isDue(state, key))) {
      schedule(WRITE_DELAY);
    }
  };

  return {
    start(stored, secrets) {
      const state = store.getState();
      safe.start(secrets);
      for (const [name, list] of stored) {
        lists.set(name, list);
      }
      for (const key of PERSISTED_KEYS) {
        written.set(key, sliceOf(state, key));
      }
      offline = state.offline;
      unsubscribe = store.subscribe(look);
      begin();
    },
    writeNow: (key) => inTurn(() => writeChanges(key && ['offline', key], !key)),
    stop() {
      isStopped = true;
      unsubscribe();
      clearTimeout(timer);
    },
  };
};
