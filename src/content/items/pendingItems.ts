import type { UnknownAction } from '@reduxjs/toolkit';
import type { Item } from '@/core/items/item';
import type { ChangeRequest } from '@/core/outbox/queuedChange';
import { persistence } from '@/core/persistence/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import { isServerId } from './itemIds';

// Items whose changes still wait in the outbox.

/** A screen may hold an item from before the cloud had answered: its id of today is in the list. */
export const currentId = (item: Item, list: readonly Item[]): string | undefined =>
  item.client_id && !isServerId(item._id)
    ? (list.find(({ client_id }) => client_id === item.client_id)?._id ?? item._id)
    : item._id;

/** Whether a change to the item is on its way to the cloud at this moment. */
export const isUnderWay = ({ offline }: RootState, id: string | undefined) =>
  offline.busy && id !== undefined && offline.outbox[0]?.payload?._id === id;

/**
 * The list to go back to when a further change to an item is refused. A change that hasn't left yet gives way to
 * the further one, so it is taken back along with it: else a version would stay behind that nothing sends.
 */
export const listBeforeChange = <Kind extends Item>(
  state: RootState,
  name: 'places' | 'routes' | 'tracks',
  list: Kind[],
  id: string | undefined,
): Kind[] => {
  const replaced = state.offline.outbox.find(({ payload }) => id !== undefined && payload?._id === id);
  const earlier = replaced?.meta.offline.rollback?.meta;
  if (!replaced || isUnderWay(state, id) || !isRecord(earlier) || !Array.isArray(earlier[name])) {
    return list;
  }
  const before: Kind | undefined = earlier[name].find((item: Kind) => item._id === id);
  return list.flatMap((item) => (item._id === id ? (before ?? []) : item));
};

interface UnsentDeletion {
  item: Item;
  /** Changes the list, and nothing else. */
  inList: UnknownAction;
  /** Changes it in the cloud too, which knows the item by its client id alone. */
  inCloud: ChangeRequest;
}

/**
 * Deletes an item that has no id from the cloud yet. A creation that still waits is dropped with it; one that the
 * cloud may know of is followed by the deletion, or the item would come back.
 */
export const deleteUnsent =
  ({ item, inList, inCloud }: UnsentDeletion): AppThunk =>
  (dispatch, getState) => {
    const waiting = getState().offline.outbox.filter(({ meta }) => {
      const { body } = meta.offline.effect.opts;
      return item.client_id && typeof body === 'string' && body.includes(item.client_id);
    });
    const [creation] = waiting;
    const isOwn = item._id !== undefined && creation?.payload?._id === item._id;
    if (!creation && item.deleted) {
      // It went to the bin together with its creation.
      dispatch(inList);
    } else if (creation && isOwn && waiting.length === 1 && !creation.meta.wasSent) {
      const { transaction } = creation.meta;
      dispatch({ ...inList, meta: { success: true, completed: true, transaction } });
      // Else the creation would come back with the next start, if that came within a second.
      persistence()
        .writeNow()
        .catch(() => {});
    } else {
      dispatch(inCloud);
    }
  };
