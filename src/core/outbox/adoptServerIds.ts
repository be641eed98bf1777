import { isRecord } from '@/platform/isRecord';
import type { StoredItem } from './outboxActions';
import { changeRule } from './outboxKinds';
import type { OfflineEffect, QueuedChange } from './queuedChange';

/** The one record that a request carries, if it carries one. */
const recordOf = (body: unknown): Record<string, unknown> | undefined => {
  const parsed: unknown = typeof body === 'string' ? JSON.parse(body) : undefined;
  const record = Array.isArray(parsed) && parsed.length === 1 ? parsed[0] : parsed;
  return isRecord(record) ? record : undefined;
};

/** The cloud knows the item by now: a second creation of it has to go as a change. */
const asChange = (effect: OfflineEffect, { clientId, serverId }: StoredItem): OfflineEffect => {
  const { url, opts } = effect;
  // Thousands of items may be new at once: a long body is read only for the one that it names.
  const isNamed = opts.method === 'POST' && String(opts.body).includes(JSON.stringify(clientId));
  const record = isNamed ? recordOf(opts.body) : undefined;
  if (record?.client_id !== clientId) {
    return effect;
  }
  const body = JSON.stringify({ ...record, _id: serverId });
  return { ...effect, url: `${url}/${encodeURIComponent(serverId)}`, opts: { ...opts, method: 'PUT', body } };
};

/** Whatever names the item by its old id can be renamed without knowing the request. */
const renamed = (effect: OfflineEffect, oldId: string, serverId: string): OfflineEffect => {
  const [inUrl, newInUrl] = [oldId, serverId].map(encodeURIComponent);
  const [inBody = '', newInBody = ''] = [oldId, serverId].map((id) => JSON.stringify(id));
  const { body } = effect.opts;
  const url = effect.url
    .split(/([/?])/)
    .map((part) => (part === inUrl ? newInUrl : part))
    .join('');
  const next = typeof body === 'string' ? body.replaceAll(inBody, newInBody) : body;
  return url === effect.url && next === body
    ? effect
    : { ...effect, url, opts: { ...effect.opts, body: next } };
};

/** Records keep their client ids. A list of deletions has nothing else to name what the cloud is still to hear of. */
const listed = (effect: OfflineEffect, { clientId, serverId }: StoredItem): OfflineEffect => {
  const { method, body } = effect.opts;
  const name = JSON.stringify(clientId);
  return method === 'DELETE' && typeof body === 'string' && body.includes(name)
    ? { ...effect, opts: { ...effect.opts, body: body.replaceAll(name, JSON.stringify(serverId)) } }
    : effect;
};

const adopt = (entry: QueuedChange, item: StoredItem): QueuedChange => {
  const { offline } = entry.meta;
  const { oldId, clientId, serverId } = item;
  const isOtherId = oldId !== undefined && ![clientId, serverId, ''].includes(oldId);
  const named = listed(isOtherId ? renamed(offline.effect, oldId, serverId) : offline.effect, item);
  const effect = changeRule(entry.type).createsSeveral ? named : asChange(named, item);
  const isOwn = oldId !== undefined && entry.payload?._id === oldId;
  if (effect === offline.effect && !isOwn) {
    return entry;
  }
  return {
    ...entry,
    payload: isOwn ? { ...entry.payload, _id: item.serverId } : entry.payload,
    meta: { ...entry.meta, offline: { ...offline, effect } },
  };
};

/** Changes that were made to an item while its creation was under way go on under the server's id. */
export const adoptServerIds = (outbox: QueuedChange[], items: StoredItem[]): QueuedChange[] =>
  outbox.map((entry) => items.reduce(adopt, entry));
