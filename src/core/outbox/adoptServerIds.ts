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
  const record = opts.method === 'POST' ? recordOf(opts.body) : undefined;
  if (record?.client_id !== clientId) {
    return effect;
  }
  const body = JSON.stringify({ ...record, _id: serverId });
  return { ...effect, url: `${url}/${encodeURIComponent(serverId)}`, opts: { ...opts, method: 'PUT', body } };
};

/** Local ids are unique texts, so whatever names the item can be renamed without knowing the request. */
const renamed = (effect: OfflineEffect, localId: string, serverId: string): OfflineEffect => {
  const { url, opts } = effect;
  const { body } = opts;
  const isNamed = (text: unknown) => typeof text === 'string' && text.includes(localId);
  if (!(isNamed(url) || isNamed(body))) {
    return effect;
  }
  return {
    ...effect,
    url: url.replaceAll(localId, encodeURIComponent(serverId)),
    opts: typeof body === 'string' ? { ...opts, body: body.replaceAll(localId, serverId) } : opts,
  };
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
  const { localId, clientId, serverId } = item;
  const isOtherId = localId !== undefined && localId !== '' && localId !== clientId;
  const named = listed(isOtherId ? renamed(offline.effect, localId, serverId) : offline.effect, item);
  const effect = changeRule(entry.type).createsSeveral ? named : asChange(named, item);
  const isOwn = item.localId !== undefined && entry.payload?._id === item.localId;
  if (effect === offline.effect && !isOwn) {
    return entry;
  }
  return {
    ...entry,
    payload: isOwn ? { ...entry.payload, _id: item.serverId } : entry.payload,
    meta: { ...entry.meta, offline: { ...offline, effect } },
  };
};

/** Fields that the server may set as it likes. */
const SERVER_FIELDS = ['_id', 'created_at', 'updated_at', 'item_type'];

/**
 * A creation whose first answer was lost is answered, when it is sent again, with the item as it was taken
 * the first time. What was changed since then has to follow.
 */
export const isAnsweredWithOlderItem = ({ type, meta }: QueuedChange, answer: unknown): boolean => {
  const { method, body } = meta.offline.effect.opts;
  const sent = method === 'POST' && !changeRule(type).createsSeveral ? recordOf(body) : undefined;
  const taken = Array.isArray(answer) && answer.length === 1 ? answer[0] : answer;
  return (
    sent?.client_id !== undefined &&
    isRecord(taken) &&
    // Without the cloud's id it would go out as a creation again, for ever.
    typeof taken._id === 'string' &&
    taken.client_id === sent.client_id &&
    Object.entries(sent).some(
      ([field, value]) =>
        !SERVER_FIELDS.includes(field) && JSON.stringify(taken[field]) !== JSON.stringify(value),
    )
  );
};

/** Changes that were made to an item while its creation was under way go on under the server's id. */
export const adoptServerIds = (outbox: QueuedChange[], items: StoredItem[]): QueuedChange[] =>
  outbox.map((entry) => items.reduce(adopt, entry));
