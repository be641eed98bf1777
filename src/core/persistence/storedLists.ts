import { isRecord } from '@/platform/isRecord';
import type { Item } from '../items/item';
import { changedItems, withItems } from '../outbox/itemEdits';
import { itemLists, itemsIn } from '../outbox/outboxKinds';

// Lists may hold thousands of items, and each change touches one of them. So a list is written whole only now and then.
// What has changed since stands beside the outbox, in one entry with it: neither can have what the other one lacks.

/** A list as it was when it was last written whole. */
export interface WrittenList {
  version: number;
  items: readonly Item[];
}
export type WrittenLists = ReadonlyMap<string, WrittenList>;

interface ListChanges {
  /** Of the list on which they were made. */
  version: number;
  items: [key: string, item: Item | null][];
  /** The rest of the slice. */
  rest: Record<string, unknown>;
}

/** From so many changes on, a list is written whole again, or from so many characters in them: tracks are long. */
const MOST_CHANGES = 100;
const MOST_TEXT = 200_000;

const NEVER: WrittenList = { version: 0, items: [] };

const changesOf = (state: object, name: string, { version, items }: WrittenList = NEVER): ListChanges => {
  const { [name]: _list, ...rest } = { ...Reflect.get(state, name) };
  const changed = [...changedItems(items, itemsIn(state, name))];
  return { version, items: changed.map(([key, [, item]]) => [key, item]), rest };
};

export const listChanges = (state: object, written: WrittenLists): Record<string, ListChanges> =>
  Object.fromEntries(itemLists().map(({ name }) => [name, changesOf(state, name, written.get(name))]));

/** The lists to write whole: those that differ, or only those that differ much. */
export const changedLists = (state: object, written: WrittenLists, isAll: boolean): string[] =>
  itemLists()
    .map(({ name }) => name)
    .filter((name) => {
      const { items } = changesOf(state, name, written.get(name));
      const isMuch = () => items.length > MOST_CHANGES || JSON.stringify(items).length > MOST_TEXT;
      return items.length > 0 && (isAll || isMuch());
    });

const isChange = (value: unknown): value is [string, Item | null] =>
  Array.isArray(value) && typeof value[0] === 'string' && (value[1] === null || isRecord(value[1]));

/** The slices of the lists as they were, and the lists as they are on the disk. */
export const joinedLists = (slices: Record<string, unknown>, changes: unknown) => {
  const joined: Record<string, unknown> = {};
  const written = new Map<string, WrittenList>();
  for (const { name } of itemLists()) {
    const slice = slices[name];
    const stored = isRecord(slice) ? slice : {};
    const list: unknown = stored[name];
    const items = Array.isArray(list) ? list.filter(isRecord) : [];
    const version = Number(stored.version ?? 0);
    written.set(name, { version, items });
    const later = isRecord(changes) ? changes[name] : undefined;
    // A list that was written after them has them already.
    const isLater = isRecord(later) && later.version === version && Array.isArray(later.items);
    const rest = isLater && isRecord(later.rest) ? later.rest : {};
    const { version: _version, ...kept } = stored;
    if (isRecord(slice) || isLater) {
      const ofItems = isLater && Array.isArray(later.items) ? later.items.filter(isChange) : [];
      joined[name] = { ...kept, ...rest, [name]: withItems(items, new Map(ofItems)) };
    }
  }
  return { slices: joined, written };
};
