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

const fieldsOf = (item: Item): Fields => ({ ...item });

/** The names of the fields in which they differ. The id is the cloud's business. */
export const changedFields = (before: Item, after: Item): string[] => {
  const [earlier, later] = [fieldsOf(before), fieldsOf(after)];
  return [...new Set([...Object.keys(earlier), ...Object.keys(later)])].filter(
    (field) => field !== '_id' && !isEqual(earlier[field], later[field]),
  );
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

/** What an item lacks may come back from the cloud as null. */
const isSame = (one: unknown, other: unknown) => isEqual(one ?? null, other ?? null);

/** A set with what was added to another version of it, and without what was taken out there. */
export const withSetChange = <Value>(
  set: readonly Value[],
  before: readonly Value[],
  after: readonly Value[],
): Value[] => [
  ...set.filter((value) => after.includes(value) || !before.includes(value)),
  ...after.filter((value) => !before.includes(value) && !set.includes(value)),
];

/** Another device has changed the item after it was changed here. A time that is still to come tells nothing. */
const isNewer = (theirs: Item, ours: Item, known: Item | null) => {
  const [time = 0, own = 0] = [theirs, ours].map(({ updated_at = '' }) => Date.parse(updated_at));
  return theirs.updated_at !== known?.updated_at && time > own && time <= Date.now();
};

/**
 * What is left of an edit. A field that the cloud has neither as it was nor as we sent it was changed there by another
 * device. That was later if this value of ours has gone out already, else the times tell. The later one stays.
 */
const stillDue = (edit: ItemEdit, item: Item, fields: string[], before: Item, known: Item | null) => {
  const { since = fields, earlier = [] } = edit;
  const theirs = fieldsOf(before);
  const expected = [item, ...(known ? [known] : [])].map(fieldsOf);
  const isExpected = (field: string) =>
    expected.some((record) => isSame(theirs[field], record[field])) ||
    earlier.some((sent) => field in sent && isSame(theirs[field], sent[field]));
  const isLater = isNewer(before, item, known);
  return fields.filter((field) => isExpected(field) || (since.includes(field) && !isLater));
};

const listIn = (item: Item | null, field: string): readonly unknown[] => {
  const value = item && fieldsOf(item)[field];
  return Array.isArray(value) ? value : [];
};

/**
 * The same edit, of what there is now. An item that was new to the cloud may have got there meanwhile. `known` is what
 * the cloud had of it so far. Of fields that are sets, what each device has added or taken out stays so.
 */
export const editedAnew = (
  edit: ItemEdit,
  before: Item | null,
  known = before,
  sets: readonly string[] = [],
): ItemEdit => {
  if (!edit.item || !before) {
    return edit;
  }
  const changed =
    edit.fields ?? changedFields(before, edit.item).filter((field) => field in { ...edit.item });
  const joinedSets = changed
    .filter((field) => sets.includes(field))
    .map((field) => {
      const [theirs, earlier, ours] = [before, known, edit.item].map((item) => listIn(item, field));
      return [field, withSetChange(theirs ?? [], earlier ?? [], ours ?? [])];
    });
  const item: Item = { ...edit.item, ...Object.fromEntries(joinedSets) };
  const due = stillDue(edit, item, changed, before, known);
  const fields = changed.filter((field) => sets.includes(field) || due.includes(field));
  const next = withFieldsOf(before, item, fields);
  return isEqual(next, edit.item) && fields.length === edit.fields?.length
    ? edit
    : { ...edit, fields, item: next };
};

/** It goes out as it is now. */
export const editSent = (edit: ItemEdit): ItemEdit =>
  edit.since?.length === 0 ? edit : { ...edit, since: [] };

/** Whether the cloud has an item otherwise than the edit would have it. */
export const isDue = ({ item, fields }: ItemEdit, known: Item | null): boolean =>
  item && known
    ? (fields ?? changedFields(known, item)).some(
        (field) => !isSame(fieldsOf(item)[field], fieldsOf(known)[field]),
      )
    : item !== known;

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

const joined = (older: ItemEdit, newer: ItemEdit): ItemEdit => {
  const { item, since, earlier = [] } = older;
  const replaced = newer.fields?.filter((field) => since && !since.includes(field)) ?? [];
  const sent: Fields = { ...item };
  return {
    ...newer,
    fields: union(older.fields, newer.fields),
    since: union(since, newer.fields),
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
