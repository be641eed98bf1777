import { isRecord } from '@/platform/isRecord';
import { tokenHeader } from '../rest';
import { changeBetween, type ItemList, isListChange, keyOf, type ListChange, redo, undo } from './listChange';
import type { OfflineState } from './outboxState';
import type { QueuedChange } from './queuedChange';

/** Slices whose list a queued change may replace. */
export const LISTS = ['places', 'routes', 'tracks', 'shares'] as const;
export type ListName = (typeof LISTS)[number];

const NO_CHANGE: ListChange = { removed: [], added: [] };
type ListChanges = Partial<Record<ListName, ListChange>>;

/**
 * How the outbox is stored. In memory every change holds the whole list of items twice, as it was and as it
 * became. Stored, it holds the items that differ; the lists are built again when the state comes back. What
 * the outbox sends and how a change ends is the same before and after.
 */
export interface StoredEntry {
  change: QueuedChange;
  lists: ListChanges;
}
export interface StoredOutbox {
  lastTransaction: number;
  outbox: StoredEntry[];
}

export const listOf = (record: unknown, name: ListName): ItemList | undefined => {
  const list = isRecord(record) ? record[name] : undefined;
  return Array.isArray(list) ? list : undefined;
};

const without = <Given extends object>(record: Given, names: readonly string[]): Given => {
  const copy = { ...record };
  for (const name of names) {
    Reflect.deleteProperty(copy, name);
  }
  return copy;
};

/** Secrets are put in again when the request is sent; the headers only have to be there. */
const withoutTokens = (headers: Record<string, string>) =>
  Object.fromEntries(
    Object.entries(headers).map(([name, value]) => [
      name,
      [tokenHeader, 'Authorization'].includes(name) ? '' : value,
    ]),
  );

/** Thousands of items are compared once for each change. Whatever becomes of it, it keeps its rollback: the key here. */
const compared = new WeakMap<object, ListChanges>();

const listChangesOf = ({ payload, meta }: QueuedChange): ListChanges => {
  const { rollback } = meta.offline;
  if (!rollback) {
    return {};
  }
  const known = compared.get(rollback);
  if (known) {
    return known;
  }
  const lists: ListChanges = {};
  for (const name of LISTS) {
    const after = listOf(payload, name);
    const before = listOf(rollback.meta, name);
    if (after && before) {
      lists[name] = changeBetween(before, after);
    }
  }
  compared.set(rollback, lists);
  return lists;
};

const encode = (change: QueuedChange): StoredEntry => {
  const lists = listChangesOf(change);
  const { rollback, commit, effect } = change.meta.offline;
  return {
    lists,
    change: {
      ...change,
      payload: change.payload && without(change.payload, LISTS),
      meta: {
        ...change.meta,
        offline: {
          effect: { ...effect, opts: { ...effect.opts, headers: withoutTokens(effect.opts.headers) } },
          // The answer takes the place of the commit's payload.
          commit: commit && without(commit, ['payload']),
          rollback: rollback && {
            ...rollback,
            meta: isRecord(rollback.meta) ? without(rollback.meta, Object.keys(lists)) : rollback.meta,
          },
        },
      },
    },
  };
};

/** A queued change never changes, so its stored form is made once, not at every write. */
const encoded = new WeakMap<QueuedChange, StoredEntry>();

const storedEntryOf = (change: QueuedChange): StoredEntry => {
  const entry = encoded.get(change) ?? encode(change);
  encoded.set(change, entry);
  return entry;
};

export const toStored = ({ lastTransaction, outbox }: OfflineState): StoredOutbox => ({
  lastTransaction,
  outbox: outbox.map(storedEntryOf),
});

/** The list without a change, but with all that has happened to it since. Nothing where it wasn't changed. */
export const withoutChange = (name: ListName, items: ItemList, change: QueuedChange) => {
  const made = listChangesOf(change)[name];
  return made && undo(items, made);
};

/** The items of a list that the cloud doesn't know yet as they are here, by their keys. */
export const waitingKeys = (name: ListName, outbox: QueuedChange[]): Set<unknown> =>
  new Set(
    outbox.flatMap((change) => {
      const { removed, added } = listChangesOf(change)[name] ?? NO_CHANGE;
      return [...removed, ...added].map(([, item]) => keyOf(item));
    }),
  );

const isRequest = (effect: unknown) =>
  isRecord(effect) &&
  typeof effect.url === 'string' &&
  isRecord(effect.opts) &&
  isRecord(effect.opts.headers);

/** A damaged entry could neither be sent nor be stored again, and would hold up all the others. */
export const isStoredEntry = (entry: unknown): entry is StoredEntry =>
  isRecord(entry) &&
  isRecord(entry.lists) &&
  Object.values(entry.lists).every(isListChange) &&
  isRecord(entry.change) &&
  typeof entry.change.type === 'string' &&
  isRecord(entry.change.meta) &&
  typeof entry.change.meta.transaction === 'number' &&
  isRecord(entry.change.meta.offline) &&
  isRequest(entry.change.meta.offline.effect);

/** The lists of the restored slices, and the number of the last change that each of them has seen. */
export type RestoredLists = Partial<Record<ListName, { items: ItemList; seen: number }>>;

/**
 * Builds the outbox from its stored form, and the lists as they are after all that waits in it: the outbox
 * is written before the lists, so a list may lack the last changes.
 */
export const fromStored = (stored: unknown, restored: RestoredLists) => {
  const entries = isRecord(stored) && Array.isArray(stored.outbox) ? stored.outbox.filter(isStoredEntry) : [];
  const lists: Partial<Record<ListName, ItemList>> = {};
  for (const name of LISTS) {
    const { items, seen } = restored[name] ?? { items: [], seen: 0 };
    const missed = entries.filter(
      ({ change, lists: changes }) => changes[name] && change.meta.transaction > seen,
    );
    lists[name] = missed.reduce((list, entry) => redo(list, entry.lists[name] ?? NO_CHANGE), items);
  }

  // Backwards from the lists of now, so that each change finds the list on which it was made.
  const then = { ...lists };
  const outbox = entries.toReversed().map(({ change, lists: changes }): QueuedChange => {
    const { offline } = change.meta;
    const after: Partial<Record<ListName, ItemList>> = {};
    const before: Partial<Record<ListName, ItemList>> = {};
    for (const name of LISTS) {
      const made = changes[name];
      const list = then[name];
      if (made && list) {
        after[name] = list;
        before[name] = undo(list, made);
        then[name] = before[name];
      }
    }
    const { rollback } = offline;
    return {
      ...change,
      payload: change.payload && { ...change.payload, ...after },
      meta: {
        ...change.meta,
        offline: {
          ...offline,
          rollback: rollback && {
            ...rollback,
            meta: { ...(isRecord(rollback.meta) ? rollback.meta : {}), ...before },
          },
        },
      },
    };
  });
  const last =
    isRecord(stored) && Number.isInteger(stored.lastTransaction) ? Number(stored.lastTransaction) : 0;
  const lastTransaction = Math.max(last, ...entries.map(({ change }) => change.meta.transaction));
  return { offline: { lastTransaction, outbox: outbox.toReversed() }, lists };
};
