import { isRecord } from '@/platform/isRecord';
import { authenticateZorvikDevice, getUrl, networkRequest } from '../../link/zorvik/zorvikApi';
import type { AuthenticatedUnit } from './syncWithZorvikDevice';
import type { Times } from './times';

/** From so many items on, the unit gets more time. */
const MANY = 1000;
/** Milliseconds. */
const LONG = 180_000;

/** The last millisecond that a date can tell. */
const END_OF_TIME = 8.64e15;
const timeIn = (value: unknown) => (typeof value === 'number' && Math.abs(value) <= END_OF_TIME ? value : 0);

/** One time that is none would end every sync. 0 is no time. */
const withTimes = (item: unknown) =>
  isRecord(item)
    ? {
        ...item,
        created_at: timeIn(item.created_at),
        updated_at: timeIn(item.updated_at),
        deleted_at: timeIn(item.deleted_at),
      }
    : item;

interface Sent extends Times {
  id?: string;
}

/**
 * Two phones may have brought the same item to the cloud. A unit knows both copies as one, which is gone only once both are: the
 * user may have thrown away the one that was too many.
 */
const withoutThrownCopies = (items: readonly Sent[]) => {
  const alive = new Set(items.flatMap(({ id, deleted_at }) => (deleted_at ? [] : id)));
  return items.filter(({ id, deleted_at }) => !deleted_at || !alive.has(id));
};

/** Sends all items of a kind, and gives what the unit has of that kind. It has to be the one that the phone was paired with. */
export const exchangeWithUnit = async (
  { address, token, checksum }: AuthenticatedUnit,
  kind: 'waypoints' | 'routes',
  items: readonly Sent[],
): Promise<unknown[]> => {
  const certificate = await authenticateZorvikDevice(address, checksum);
  const answer = await networkRequest(getUrl(address, `/api/v1/sync/${kind}`), {
    method: 'POST',
    headers: { Authorization: `Bearer ${token}` },
    body: JSON.stringify(withoutThrownCopies(items)),
    timeout: items.length > MANY ? LONG : undefined,
    trust: { certificate },
  });
  if (!Array.isArray(answer)) {
    throw new Error('The answer holds no list');
  }
  return answer.map(withTimes);
};
