import type { UnknownAction } from '@reduxjs/toolkit';
import { localGuid } from '@/core/ids';
import type { Item } from '@/core/items/item';
import { changeDropped } from '@/core/outbox/outboxActions';
import type { ChangeRequest, OfflineDescription, OfflineEffect } from '@/core/outbox/queuedChange';
import { persistence } from '@/core/persistence/holder';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk, RootState } from '@/core/store/types';
import type { BulkRequests } from './bulkChanges';
import { generateSyncId } from './itemIds';
import {
  currentId,
  findStored,
  isDatedAhead,
  isSameItem,
  isServerId,
  movedToBin,
  timeOfItemChange,
  withSaved,
} from './itemLists';

// What a user does to their places, routes and tracks, the same for all of them. It shows at once, and reaches the cloud
// through the outbox.

/** The actions of one change: its request, and the two ways in which it may end. */
interface ItemChange<Kind> {
  request: (payload: Record<string, unknown>, offline: OfflineDescription) => ChangeRequest;
  done: (items: Kind[]) => UnknownAction;
  refused: () => UnknownAction;
}

/** What tells one kind of item from another. */
export interface ItemKind<Kind extends Item> {
  /** Of the slice, and of the list in it. */
  name: string;
  itemType: string;
  itemsOf: (state: RootState) => Kind[];
  save: ItemChange<Kind>;
  createAll: ItemChange<Kind>;
  /** Absent where a single item goes the way of many. */
  remove?: ItemChange<Kind>;
  /** Creates items, or changes those that the cloud knows, by their client ids too. */
  upsert: (items: Omit<Kind, '_id'>[]) => OfflineEffect;
  /** For many at once. */
  bulk: BulkRequests<Kind>;
}

/** An item with all that a saved one has. */
export const completed = <Kind extends Item>(item: Kind, list: readonly Item[]): Kind => {
  const updated_at = timeOfItemChange(findStored(list, item));
  return {
    ...item,
    _id: currentId(item, list) || localGuid(),
    client_id: item.client_id || localGuid(),
    sync_id: item.sync_id || generateSyncId(),
    updated_at,
    created_at: item.created_at || updated_at,
  };
};

interface Saving<Kind> {
  effect: OfflineEffect;
  /** What else the change shows: lists of other items that move along, by their names, and whether the list loads. */
  alongside?: Record<string, unknown>;
  /** Where it isn't the kind's usual one. */
  change?: ItemChange<Kind>;
}

/** Saves a completed item. A newer save of it takes the place of one that still waits. */
export const saveItem =
  <Kind extends Item>(
    kind: ItemKind<Kind>,
    record: Kind,
    { effect, alongside, change }: Saving<Kind>,
  ): AppThunk =>
  (dispatch, getState) => {
    const saved = withSaved(kind.itemsOf(getState()), { ...record, item_type: kind.itemType });
    const { request, done, refused } = change ?? kind.save;
    dispatch(
      request(
        { [kind.name]: saved, ...alongside, _id: record._id },
        { effect, commit: done(saved), rollback: refused() },
      ),
    );
  };

/** Creates imported items, all in one request. They have no id until the cloud has given them one. */
export const createItems =
  <Kind extends Item>(
    kind: ItemKind<Kind>,
    imported: readonly Kind[],
    effectOf: (created: Kind[]) => OfflineEffect,
  ): AppThunk =>
  (dispatch, getState) => {
    const now = new Date().toISOString();
    const created = imported.map(
      (item): Kind => ({
        ...item,
        client_id: localGuid(),
        item_type: kind.itemType,
        sync_id: item.sync_id || generateSyncId(),
        updated_at: now,
        created_at: item.created_at || now,
      }),
    );
    const all = [...kind.itemsOf(getState()), ...created];
    const { request, done, refused } = kind.createAll;
    dispatch(
      // An id of its own, so that it never takes the place of another request.
      request(
        { [kind.name]: all, _id: localGuid() },
        { effect: effectOf(created), commit: done(all), rollback: refused() },
      ),
    );
  };

/** Moves an item to the bin, or deletes it for good. */
export const removeItem =
  <Kind extends Item>(
    kind: ItemKind<Kind>,
    item: Kind,
    effectOf: (known: Kind & { _id: string }) => OfflineEffect,
    { isForGood = false, time: given }: { isForGood?: boolean; time?: string } = {},
  ): AppThunk =>
  (dispatch, getState) => {
    const { request, done, refused } = kind.remove ?? kind.save;
    const list = kind.itemsOf(getState());
    const stored = findStored(list, item) ?? item;
    const time = given ?? timeOfItemChange(stored);
    const _id = currentId(item, list);
    const known: Kind = { ...item, _id };
    const binned = movedToBin(list, known, time);
    const left = isForGood ? list.filter((other) => !isSameItem(known, other)) : binned;
    const queued = (after: Kind[], effect: OfflineEffect) =>
      request({ [kind.name]: after, _id }, { effect, commit: done(after), rollback: refused() });

    if (isServerId(_id)) {
      const changed = binned.filter((other) => isSameItem(known, other));
      dispatch(
        isForGood || !isDatedAhead(stored)
          ? queued(left, effectOf({ ...known, _id }))
          : kind.bulk.put(changed, binned, list, getUserToken(getState())),
      );
      return;
    }
    // The cloud knows it by its client id alone, if at all.
    const creations = getState().offline.outbox.filter(({ meta }) => {
      const { body } = meta.offline.effect.opts;
      return item.client_id && typeof body === 'string' && body.includes(item.client_id);
    });
    const [creation] = creations;
    const isOwn = _id !== undefined && creation?.payload?._id === _id;
    if (!creation && item.deleted) {
      // It went to the bin together with its creation.
      dispatch(done(left));
    } else if (creation && isOwn && creations.length === 1 && !creation.meta.wasSent) {
      dispatch(changeDropped(creation.meta.transaction));
      dispatch(done(left));
      // Else the creation would come back with the next start, if that came within a second.
      persistence()
        .writeNow('offline')
        .catch(() => {});
    } else {
      // The cloud may have it already: without this the item would come back.
      const { _id: _local, ...record } = { ...item, deleted: true, deleted_at: time, updated_at: time };
      dispatch(queued(binned, kind.upsert([record])));
    }
  };
