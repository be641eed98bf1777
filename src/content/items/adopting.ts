import type { UnknownAction } from '@reduxjs/toolkit';
import type { Item } from '@/core/items/item';
import { readable } from '@/core/items/readable';
import type { ChangeRule } from '@/core/outbox/outboxKinds';
import type { ChangeRequest, OfflineEffect } from '@/core/outbox/queuedChange';
import { isServerId } from './itemLists';

// What somebody did at a chartplotter, and what the application puts right by itself, goes the way of all changes. But it
// keeps its times, and the user hears of no refusal.

const withoutLocalId = <Kind extends Item>({ _id, ...item }: Kind) =>
  isServerId(_id) ? { _id, ...item } : item;

/** New objects, by which the outbox knows a change, and without fields that say nothing. */
const copied = <Kind extends Item>(item: Kind): Kind => {
  const copy = { ...item };
  for (const [field, value] of Object.entries(item)) {
    if (value === undefined) {
      Reflect.deleteProperty(copy, field);
    }
  }
  return copy;
};

/** Makes an action that brings items into their list one that brings them to the cloud as well. */
export const adopting =
  <Kind extends Item>(
    list: string,
    bring: (items: Kind[]) => UnknownAction,
    effectOf: (items: Omit<Kind, '_id'>[]) => OfflineEffect,
  ) =>
  (items: readonly Kind[]): ChangeRequest => {
    const copies = items.map((item) => copied(readable(list, item)));
    return { ...bring(copies), meta: { offline: { effect: effectOf(copies.map(withoutLocalId)) } } };
  };

/** `show` does what the slice does with the same action. */
export const adoption = (show: ChangeRule['show']): ChangeRule => ({
  show,
  createsSeveral: true,
  isQuiet: true,
  keeps: [],
});
