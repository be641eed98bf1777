/*
 * Gives a user the key for the traffic, and finds the user again from what a vessel sends. The
 * tracking id is the user's id behind a prefix, so it can be turned back without a table.
 */
import { randomBytes } from 'node:crypto';
import type { Cloud } from '../cloud/cloud';
import type { User } from '../cloud/users';

const PREFIX = 'user-';

const keyOf = ({ database }: Cloud, user: User): { auth_key: string; created_at: string } =>
  JSON.parse(
    database.setting(`traffic key of ${user._id}`, () =>
      JSON.stringify({ auth_key: randomBytes(24).toString('hex'), created_at: new Date().toISOString() }),
    ),
  );

/** With these a user's boat joins the traffic. */
export const trafficKeysOf = (cloud: Cloud, user: User) => ({
  ...keyOf(cloud, user),
  tracking_id: `${PREFIX}${user._id}`,
});

export const userOf = (cloud: Cloud, trackingId: unknown): User | undefined =>
  typeof trackingId === 'string' && trackingId.startsWith(PREFIX)
    ? cloud.users.byId(trackingId.slice(PREFIX.length))
    : undefined;

/** Whose keys these are, if they are right. */
export const holderOf = (cloud: Cloud, trackingId: unknown, authKey: unknown): User | undefined => {
  // Without the prefix or a known user this is undefined, and no key is looked up.
  const user = userOf(cloud, trackingId);
  return user && keyOf(cloud, user).auth_key === authKey ? user : undefined;
};
