import { createSelector } from '@reduxjs/toolkit';
import { getUserToken } from '../rest/userTokens';
import { getUserData, getUserId } from '../session/accountSelectors';
import type { RootState } from '../store/types';
import { changeRule } from './outboxKinds';
import type { QueuedChange } from './queuedChange';

// Changes go out in their order. Those that the cloud keeps failing on let others pass, which have nothing to do with
// them. Large ones let all others pass.

const editsOf = ({ meta }: QueuedChange) => Object.values(meta.edits ?? {}).flat();

/** All by which requests name what a change is about. */
const idsOf = (change: QueuedChange): string[] =>
  [change.payload?._id, ...editsOf(change).flatMap(({ key, item }) => [key, item?._id])].flatMap((id) =>
    typeof id === 'string' && id ? [id] : [],
  );

const isNamedBy = (change: QueuedChange, other: QueuedChange) => {
  const { url, opts } = other.meta.offline.effect;
  const text = `${url} ${typeof opts.body === 'string' ? opts.body : ''}`;
  return idsOf(change).some((id) => text.includes(id));
};

/** Both are about the same thing, or one about what belongs to the other's. */
const areOfOneAddress = (one: QueuedChange, other: QueuedChange) => {
  const [first, second] = [one, other].map(({ meta }) => meta.offline.effect.url);
  return Boolean(first && second && (first.startsWith(second) || second.startsWith(first)));
};

/** Whether a change must not reach the cloud before an earlier one. */
const dependsOn = (later: QueuedChange, earlier: QueuedChange) =>
  isNamedBy(earlier, later) ||
  isNamedBy(later, earlier) ||
  (editsOf(later).length === 0 && editsOf(earlier).length === 0 && areOfOneAddress(earlier, later));

/** What the application notes for itself gives way to what somebody has done. */
const isOwnCount = (change: QueuedChange) => Boolean(changeRule(change.type).isOwnCount?.(change));

const isLarge = (change: QueuedChange) => Boolean(changeRule(change.type).isLarge);
const getOutbox = ({ offline }: RootState) => offline.outbox;

const getNextChange = createSelector(
  [getOutbox, ({ offline }: RootState) => offline.aside],
  (outbox, aside): QueuedChange | undefined => {
    const waiting: QueuedChange[] = [];
    /** What could go, but isn't pressing. */
    const free: QueuedChange[] = [];
    for (const change of outbox.filter((entry) => !isLarge(entry))) {
      const isResting = aside[change.meta.transaction]?.isResting;
      if (isResting || waiting.some((earlier) => dependsOn(change, earlier))) {
        waiting.push(change);
      } else if (isOwnCount(change) || free.some((earlier) => dependsOn(change, earlier))) {
        free.push(change);
      } else {
        return change;
      }
    }
    return free[0];
  },
);

const getNextLarge = createSelector([getOutbox], (outbox): QueuedChange | undefined => {
  const others = outbox.filter((entry) => !isLarge(entry));
  return outbox.find((change) => isLarge(change) && !others.some((other) => dependsOn(change, other)));
});

/**
 * Somebody is signed in, but the tokens aren't back from the device's safe. Without one the cloud would refuse
 * every change, and that would be the end of them.
 */
const lacksToken = (state: RootState) => Boolean(getUserData(state)?._id) && !getUserToken(state);

const ifDue = (state: RootState, next: QueuedChange | undefined) =>
  next?.meta.user === (getUserId(state) ?? '') && !lacksToken(state) ? next : undefined;

/** The change to send next, unless all have to wait. */
export const getDueChange = (state: RootState) => ifDue(state, getNextChange(state));

/** The large change to send next, once nothing else is to be sent. */
export const getDueLarge = (state: RootState) =>
  getNextChange(state) ? undefined : ifDue(state, getNextLarge(state));
