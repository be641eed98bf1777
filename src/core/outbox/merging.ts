import isEqual from 'fast-deep-equal';
import type { Item } from '../items/item';
import { changedFields, fieldsOf, type ItemEdit, withFieldsOf } from './itemEdits';

// An edit waits, and another device is at work on the same item. What is left of the edit is laid over what the cloud
// has by then. Of one field, the later change stays.

const isFilled = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** What an item or a part of it lacks may come back from the cloud as null, or not at all. */
const isSame = (one: unknown, other: unknown): boolean =>
  isEqual(one ?? null, other ?? null) ||
  (isFilled(one) &&
    isFilled(other) &&
    Array.isArray(one) === Array.isArray(other) &&
    [...new Set([...Object.keys(one), ...Object.keys(other)])].every((name) =>
      isSame(Reflect.get(one, name), Reflect.get(other, name)),
    ));

/** What the cloud had of the item so far, and what it has now. */
interface InCloud {
  known: Item | null;
  now: Item;
}

/**
 * Another device has changed the item after that time. One that is still to come tells nothing, unless ours is too: then
 * both devices have changed what had its time from a clock that is ahead.
 */
const isNewer = ({ known, now }: InCloud, ourTime = '') => {
  const [time = Number.NaN, own = Number.NaN] = [now.updated_at ?? '', ourTime].map((text) =>
    Date.parse(text),
  );
  const isTelling = time <= Date.now() || own > Date.now();
  return now.updated_at !== known?.updated_at && time > own && isTelling;
};

/** They tell nothing of what is in an item. The cloud may set its own time. */
const MARKS = ['updated_at', 'deleted', 'deleted_at'];
/** Nor do these, which the application adds to what it saves. */
const NAMES = ['client_id', 'sync_id', 'created_at', 'item_type'];

const hasOtherContent = (one: Item, other: Item) => {
  const [before, after] = [one, other].map(fieldsOf);
  return changedFields(one, other).some(
    (field) => ![...MARKS, ...NAMES].includes(field) && !isSame(before?.[field], after?.[field]),
  );
};

/** Whoever has changed an item after it was deleted here wants to keep it. */
const isWanted = ({ item, fields, goneAt }: ItemEdit, cloud: InCloud) => {
  const isDeletion = !item || (fields?.includes('deleted') && item.deleted);
  const { known, now } = cloud;
  return (
    Boolean(isDeletion && known && !now.deleted) &&
    isNewer(cloud, item ? (item.deleted_at ?? item.updated_at) : goneAt) &&
    hasOtherContent({ ...known }, now)
  );
};

const timeOf = (time?: string) => Date.parse(time ?? '') || 0;

/** Whoever changes an item after another device has deleted it wants to keep it too. */
const isKept = (item: Item, { known, now }: InCloud) =>
  Boolean(now.deleted && !item.deleted) &&
  hasOtherContent({ ...known }, item) &&
  timeOf(item.updated_at) > timeOf(now.deleted_at ?? now.updated_at);

/** Milliseconds. Chartplotters tell times to the second, and aren't told of what is hardly later than what they have. */
const CLEARLY_LATER = 3000;

/**
 * What else changes where two devices have been at work. An item with the work of both is later than each of theirs: a
 * chartplotter that has the one has to hear of the other. It gets that time once, when they meet.
 */
const marksOfMerge = (laid: Item, item: Item, cloud: InCloud): Partial<Item> => {
  const { known, now } = cloud;
  // Of one who has changed another field, or has had the item from a unit as it was before.
  const isOfBoth =
    known &&
    hasOtherContent(known, now) &&
    hasOtherContent(now, laid) &&
    (hasOtherContent(item, laid) || timeOf(laid.updated_at) <= timeOf(now.updated_at));
  const latest = Math.max(timeOf(now.updated_at), timeOf(item.updated_at));
  const updated_at = isOfBoth ? new Date(latest + CLEARLY_LATER).toISOString() : item.updated_at;
  if (isKept(item, cloud)) {
    return { updated_at, deleted: false, deleted_at: undefined };
  }
  return isOfBoth && !laid.deleted ? { updated_at } : {};
};

/**
 * Which fields of an edit are still to be brought. One that the cloud has neither as it was nor as we sent it was changed
 * there by another device. That was later if this value of ours has gone out already, else the times tell.
 */
const dueFields = (edit: ItemEdit, item: Item, fields: string[], cloud: InCloud) => {
  const { since = fields, earlier = [] } = edit;
  const theirs = fieldsOf(cloud.now);
  const expected = [item, ...(cloud.known ? [cloud.known] : [])].map(fieldsOf);
  const isExpected = (field: string) =>
    expected.some((record) => isSame(theirs[field], record[field])) ||
    earlier.some((sent) => field in sent && isSame(theirs[field], sent[field]));
  const isLater = isNewer(cloud, item.updated_at);
  const due = fields.filter((field) => isExpected(field) || (since.includes(field) && !isLater));
  const isRestored = fields.includes('deleted') && !due.includes('deleted');
  return isRestored ? due.filter((field) => !MARKS.includes(field)) : due;
};

/** A set with what was added to another version of it, and without what was taken out there. */
export const withSetChange = <Value>(
  set: readonly Value[],
  before: readonly Value[],
  after: readonly Value[],
): Value[] => [
  ...set.filter((value) => after.includes(value) || !before.includes(value)),
  ...after.filter((value) => !before.includes(value) && !set.includes(value)),
];

const listIn = (item: Item | null, field: string): readonly unknown[] => {
  const value = item && fieldsOf(item)[field];
  return Array.isArray(value) ? value : [];
};

/** The item as it became, with what another device has added to its sets or taken out there. */
const withJoinedSets = (item: Item, sets: readonly string[], { known, now }: InCloud): Item => ({
  ...item,
  ...Object.fromEntries(
    sets.map((field) => [
      field,
      withSetChange(listIn(now, field), listIn(known, field), listIn(item, field)),
    ]),
  ),
});

/**
 * The same edit, of what there is now. An item that was new to the cloud may have got there meanwhile. `known` is what
 * the cloud had of it so far.
 */
export const editedAnew = (
  edit: ItemEdit,
  now: Item | null,
  known = now,
  sets: readonly string[] = [],
): ItemEdit => {
  if (now && isWanted(edit, { known, now })) {
    return { ...edit, fields: [], item: now };
  }
  if (!edit.item || !now) {
    return edit;
  }
  const ours = fieldsOf(edit.item);
  const changed = edit.fields ?? changedFields(now, edit.item).filter((field) => field in ours);
  const joined = sets.filter((field) => changed.includes(field));
  const item = joined.length > 0 ? withJoinedSets(edit.item, joined, { known, now }) : edit.item;
  const due = dueFields(edit, item, changed, { known, now });
  const brought = changed.filter((field) => joined.includes(field) || due.includes(field));
  const laid = withFieldsOf(now, item, brought);
  const marks = marksOfMerge(laid, item, { known, now });
  const fields = [...new Set([...brought, ...Object.keys(marks)])];
  const next = withFieldsOf(laid, { ...laid, ...marks }, Object.keys(marks));
  return isEqual(next, edit.item) && fields.length === edit.fields?.length
    ? edit
    : { ...edit, fields, item: next };
};

/** Whether the cloud has an item otherwise than the edit would have it. A long list may lack some that it has. */
export const isDue = ({ item, fields }: ItemEdit, known: Item | null): boolean =>
  !item ||
  !known ||
  (fields ?? changedFields(known, item)).some(
    (field) => !isSame(fieldsOf(item)[field], fieldsOf(known)[field]),
  );
