import type { Item } from '@/core/items/item';

/** One item of any side in the form in which they are compared. */
export interface MarshalledItem<Data = unknown> {
  /** By all of these it is known as the same. */
  ids: string[];
  /** When it was changed last, the deletion included. */
  lts: string;
  deleted: boolean;
  data: Data;
}

type Id = string | null | undefined;

export const presentIds = (...ids: Id[]): string[] => [...new Set(ids.flatMap((id) => (id ? [id] : [])))];

/** A chartplotter's id as it stands where the braces are left out. */
export const cleanedVyxId = (id: string) => id.slice(1, -1);
/** Nothing for an id without braces. */
export const bareId = (id: Id) => (id?.startsWith('{') ? cleanedVyxId(id) : undefined);

/** Older than everything. */
const LONG_AGO = new Date(0).toISOString();

/** `unitId`: by which a unit knows the item, where only this phone knows that they are one. */
export const marshalItem = <Kind extends Item>(item: Kind, unitId?: string): MarshalledItem<Kind> => ({
  ids: presentIds(item._id, item.client_id, item.sync_id, bareId(item.client_id), unitId),
  lts: (item.deleted && item.deleted_at) || item.updated_at || item.created_at || LONG_AGO,
  deleted: Boolean(item.deleted),
  data: item,
});

/** What tells an item where no id does: the second in which it was made, with something else of it. */
export const markOf = (madeAt = '', ...what: (string | undefined)[]): string | undefined => {
  const second = Math.floor(Date.parse(madeAt) / 1000);
  return Number.isFinite(second) ? [second, ...what].join(' ') : undefined;
};
