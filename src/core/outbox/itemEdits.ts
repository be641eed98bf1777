import isEqual from 'fast-deep-equal';
import type { Item } from '../items/item';

// What the user does to an item is kept as the fields that it changed. So it can be laid over whatever the cloud has
// of the item by then: another device may have changed other fields of it.

type Fields = Readonly<Record<string, unknown>>;

export interface ItemEdit {
  key: string;
  /** The item as it became. Null takes it out of the list. */
  item: Item | null;
  /** What was changed. Nothing where the whole item is new to the cloud. */
  fields?: string[];
  /** When an item was taken out of the list: nothing else tells that. */
  goneAt?: string;
  /** Once the edit has gone out: what was changed after that. The rest the cloud may have, though it didn't answer. */
  since?: string[];
  /** What had gone out of those fields. The cloud may have that too. */
  earlier?: Fields[];
}

/** How an item is known as the same, here and in the cloud. Empty for one that has no id at all. */
export const keyOf = ({ client_id, _id }: Item): string => client_id || _id || '';

export const byKey = (items: readonly Item[]): Map<string, Item> =>
  new Map(items.map((item) => [keyOf(item), item]));

/** The part of each list in which they differ: with thousands of items, mostly a few at one end. */
const withoutEqualEnds = (before: readonly Item[], after: readonly Item[]) => {
  const shorter = Math.min(before.length, after.length);
  let start = 0;
  while (start < shorter && before[start] === after[start]) {
    start += 1;
  }
  let end = 0;
  while (end < shorter - start && before.at(-1 - end) === after.at(-1 - end)) {
    end += 1;
  }
  return [before.slice(start, before.length - end), after.slice(start, after.length - end)] as const;
};

/** The items that one list has otherwise than the other. Compares by identity: what didn't change is the same object. */
export const changedItems = (
  before: readonly Item[],
  after: readonly Item[],
): Map<string, [before: Item | null, after: Item | null]> => {
  if (before === after) {
    return new Map();
  }
  const [earlier, later] = withoutEqualEnds(before, after);
  const known = new Set(earlier);
  const left = new Set(later);
  const gone = byKey(earlier.filter((item) => !left.has(item)));
  const come = byKey(later.filter((item) => !known.has(item)));
  const changed = new Map<string, [Item | null, Item | null]>();
  for (const key of [...gone.keys(), ...come.keys()]) {
    if (key) {
      changed.set(key, [gone.get(key) ?? null, come.get(key) ?? null]);
    }
  }
  return changed;
};

export const fieldsOf = (item: Item): Fields => ({ ...item });

/** The names of the fields in which they differ. The id is the cloud's business. */
export const changedFields = (before: Item, after: Item): string[] => {
  const earlier: Fields = { ...before };
  const later: Fields = { ...after };
  const isChanged = (field: string) => field !== '_id' && !isEqual(earlier[field], later[field]);
  return [
    ...Object.keys(earlier).filter(isChanged),
    ...Object.keys(later).filter((field) => !(field in earlier) && isChanged(field)),
  ];
};

/** A record with some of its fields as another one has them: other values, or none. */
export const withFieldsOf = <Given extends object>(
  record: Given,
  other: object,
  fields: readonly string[],
): Given => {
  const taken: Fields = { ...other };
  const next: Given = { ...record };
  for (const field of fields) {
    if (taken[field] === undefined) {
      Reflect.deleteProperty(next, field);
    } else {
      Reflect.set(next, field, taken[field]);
    }
  }
  return next;
};

/** It goes out as it is now. */
export const editSent = (edit: ItemEdit): ItemEdit =>
  edit.since?.length === 0 ? edit : { ...edit, since: [] };

/** Puts items where others of the same key stand, takes out those that are null, and new ones before all others. */
export const withItems = (
  list: readonly Item[],
  items: ReadonlyMap<string, Item | null>,
): readonly Item[] => {
  const left = new Map(items);
  let isSame = true;
  const kept = list.flatMap((known) => {
    const key = keyOf(known);
    const item = left.get(key);
    if (item === undefined) {
      return items.has(key) && key ? [] : [known];
    }
    left.delete(key);
    isSame &&= item === known;
    return item ? [item] : [];
  });
  const added = [...left.values()].filter((item) => item !== null);
  return isSame && added.length === 0 && kept.length === list.length ? list : [...added, ...kept];
};

/** What a change does to items, by the names of their lists. */
export type ItemEdits = Readonly<Record<string, readonly ItemEdit[]>>;

const union = (one: readonly string[] | undefined, other: readonly string[] | undefined) =>
  one && other && [...new Set([...one, ...other])];

/** The newer edit stands in for both, and for what a change in between has made of the older one's fields. */
const joined = (older: ItemEdit, newer: ItemEdit): ItemEdit => {
  const { item, fields, since, earlier = [] } = older;
  const sent: Fields = { ...item };
  const differing = changedFields(sent, { ...newer.item }).filter((field) => fields?.includes(field) ?? true);
  const changed = union(newer.fields, differing);
  const replaced = changed?.filter((field) => since && !since.includes(field)) ?? [];
  return {
    ...newer,
    fields: union(fields, newer.fields),
    since: union(since, changed),
    earlier: replaced.length
      ? [...earlier, Object.fromEntries(replaced.map((field) => [field, sent[field] ?? null]))]
      : older.earlier,
  };
};

/** The edits of a change that takes over what an older one was to bring. */
export const takenOver = (older: ItemEdits = {}, newer: ItemEdits = {}): ItemEdits => {
  const names = [...new Set([...Object.keys(older), ...Object.keys(newer)])];
  return Object.fromEntries(
    names.map((name) => {
      const edits = new Map((older[name] ?? []).map((edit) => [edit.key, edit]));
      for (const edit of newer[name] ?? []) {
        const before = edits.get(edit.key);
        edits.set(edit.key, before ? joined(before, edit) : edit);
      }
      return [name, [...edits.values()]];
    }),
  );
};
