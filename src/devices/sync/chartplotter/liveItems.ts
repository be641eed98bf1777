import { timeOfChange } from '@/core/items/timeOfChange';
import { ltsCompare } from '../comparing/diff';
import type { MarshalledItem } from '../comparing/marshalled';
import { idFrom } from '../routePoints';
import { getSeen, noteSeen } from '../unitMemoryState';
import type { UnitEvent } from './events';
import type { UnitSync } from './waypointSync';

interface UnitItem {
  lastModificationTime?: string;
  deleted?: boolean;
}

/** What the unit says of one kind of item. */
export interface UnitKind<Kind extends UnitItem> {
  /** By which events it tells of one that is saved or deleted. */
  saved: number;
  deleted: number;
  idField: keyof Kind & string;
  isItem(value: unknown): value is Kind;
}

const isDated = ({ lastModificationTime = '' }: UnitItem) =>
  Number.isFinite(Date.parse(lastModificationTime));

/** Some units tell no time of an item. Then it has the one at which the phone first saw it as it is. */
const dated = <Kind extends UnitItem>(
  { store, unit }: UnitSync,
  items: readonly Kind[],
  idOf: (item: Kind) => string,
) => {
  if (items.every(isDated)) {
    return items;
  }
  const time = new Date().toISOString();
  const known = getSeen(store.state(), unit);
  const seen = Object.fromEntries(
    items.flatMap((item) => {
      const [id, state] = [idOf(item), idFrom(item)];
      const sight = known[id]?.state === state ? known[id] : { state, time };
      return isDated(item) ? [] : [[id, sight]];
    }),
  );
  store.change(noteSeen(unit, seen));
  return items.map((item) =>
    isDated(item) ? item : { ...item, lastModificationTime: seen[idOf(item)]?.time },
  );
};

/** The items of a unit, as somebody at the helm may change them while a sync runs. */
export interface LiveItems<Kind> {
  all(): Kind[];
  /** The unit has just made it for us. */
  add(item: Kind): void;
  /** As it is now. */
  now(item: Kind): Kind;
  /** Whether a change of ours goes over what the unit has now. Somebody may have been at the item since. */
  yieldsTo(ours: MarshalledItem, item: Kind): boolean;
  /** What was changed there while an older change of ours was on its way. It has to be done once more. */
  lostIn(listed: readonly Kind[]): Kind[];
}

const isLater = (one: Pick<MarshalledItem, 'lts'>, other: Pick<MarshalledItem, 'lts'>) =>
  ltsCompare(one, other, false) === 1;
const timeOf = ({ lastModificationTime = '' }: UnitItem) => ({ lts: lastModificationTime });

/** Listens to what becomes of the items from now on. */
export const followItems = <Kind extends UnitItem>(
  sync: UnitSync,
  listed: readonly Kind[],
  { saved, deleted, idField, isItem }: UnitKind<Kind>,
): LiveItems<Kind> => {
  const idOf = (item: Kind) => String(item[idField]);
  const items = new Map(dated(sync, listed, idOf).map((item) => [idOf(item), item]));
  const changed = new Set<string>();
  const renewed = ({ id: kind, ...event }: UnitEvent, known?: Kind): Kind | undefined => {
    const lastModificationTime = timeOfChange(known?.lastModificationTime);
    if (kind === saved && isItem(event)) {
      return { ...known, ...(isDated(event) ? event : { ...event, lastModificationTime }), deleted: false };
    }
    return kind === deleted && known && !known.deleted
      ? { ...known, deleted: true, lastModificationTime }
      : undefined;
  };
  /** Somebody may delete what the unit has just made before we know its id. */
  const early = new Map<string, UnitEvent>();
  const hear = (event: UnitEvent) => {
    const id = String(event[idField]);
    const item = renewed(event, items.get(id));
    if (item) {
      items.set(id, item);
      changed.add(id);
    } else if (event.id === deleted) {
      early.set(id, event);
    }
  };
  sync.hearers.add(hear);
  const now = (item: Kind) => items.get(idOf(item)) ?? item;
  return {
    all: () => [...items.values()],
    add(item) {
      const id = idOf(item);
      items.set(id, items.get(id) ?? item);
      const event = early.get(id);
      if (event) hear(event);
    },
    now,
    yieldsTo: (ours, item) => now(item) === item || isLater(ours, timeOf(now(item))),
    lostIn: (again) =>
      again.flatMap((item) =>
        changed.has(idOf(item)) && isLater(timeOf(now(item)), timeOf(item)) ? now(item) : [],
      ),
  };
};
