import isEqual from 'fast-deep-equal';
import { isRecord } from '@/platform/isRecord';
import { changeRule } from './outboxKinds';
import type { OfflineEffect, QueuedChange } from './queuedChange';

// On its way a request may be answered by somebody else, with a status that says nothing against it: by a harbor's sign-in
// page, or a proxy.

const NAMES = ['_id', 'client_id'];
/** What the cloud tells of what it has deleted, where it tells anything. */
const DELETED = [...NAMES, 'deletedPlaceIds'];

const hasOne = (record: Record<string, unknown>, fields: readonly string[]) =>
  fields.some((field) => record[field]);

/**
 * Whether an answer is the cloud's own, as far as it can tell: whatever is created or changed is named in it. A change of
 * many at once is answered by nothing, and a deletion as the cloud likes, if it was there a moment ago with its list.
 */
export const isOwnAnswer = (
  { type, meta }: QueuedChange,
  { url, opts }: OfflineEffect,
  answer: unknown,
  hasSentList: boolean,
) => {
  const records = [answer].flat().filter(isRecord);
  if (changeRule(type).isLarge) {
    return records.some(({ id }) => id);
  }
  const edits = Object.values(meta.edits ?? {}).flat();
  if (edits.length === 0) {
    return true;
  }
  if (opts.method === 'DELETE') {
    return hasSentList || records.every((record) => isEqual(record, {}) || hasOne(record, DELETED));
  }
  const isAboutOne = edits.some(({ item }) => item?._id && url.endsWith(`/${encodeURIComponent(item._id)}`));
  return !(opts.method === 'POST' || isAboutOne) || records.some((record) => hasOne(record, NAMES));
};
