import type { UnknownAction } from '@reduxjs/toolkit';
import type { Item } from '@/core/items/item';
import { changingIn } from '@/core/outbox/itemChanges';
import { keyOf } from '@/core/outbox/itemEdits';
import type { ChangeRequest, OfflineEffect } from '@/core/outbox/queuedChange';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { isDatedAhead, isServerId, timeOfItemChange, withCopies } from './itemLists';
import type { ItemKind } from './itemOperations';

// What a user does to many of their places, routes or tracks at once. A screen holds copies from when they were ticked:
// they only tell which items are meant, and the change is laid over what the list has of these now.

/** The requests for many items of a kind. Each shows the list that it is given at once. */
export interface BulkRequests<Kind> {
  put: (changed: Kind[], all: Kind[], before: Kind[], token: string) => ChangeRequest;
  remove: (ids: string[], all: Kind[], before: Kind[], token: string, isForGood: boolean) => ChangeRequest;
  /** What they dispatch at their ends. By itself it brings a list, of which the cloud needn't hear. */
  done: (all: Kind[]) => UnknownAction;
  removed: (all: Kind[]) => UnknownAction;
}

/** The numbers of the requests that a change takes: whoever wants to know waits for their ends. */
export type Transactions = number[];

/**
 * Which of some items a record is, if any. The cloud may have given it another id since. An id that is null is none: all
 * that lack theirs would be the same.
 */
export const among = (items: readonly Item[]) => {
  const byId = new Map<string, Item>();
  for (const item of items) {
    for (const id of [item._id, item.client_id]) {
      if (id) {
        byId.set(id, item);
      }
    }
  }
  return ({ _id, client_id }: Item) => byId.get(_id || '') ?? byId.get(client_id || '');
};

/** The records that a list has of the chosen items now. */
export const chosenItems = <Kind extends Item>(list: readonly Kind[], chosen: readonly Item[]): Kind[] =>
  list.filter(among(chosen));

const send =
  (request: ChangeRequest): AppThunk<number> =>
  (dispatch, getState) => {
    dispatch(request);
    return getState().offline.lastTransaction;
  };

const withEffect = (request: ChangeRequest, effect: OfflineEffect): ChangeRequest => ({
  ...request,
  meta: { ...request.meta, offline: { ...request.meta.offline, effect } },
});

const withoutId = <Kind extends Item>({ _id, ...record }: Kind) => record;

/** Each long track goes by itself: all that was measured along it goes with it. */
export const inRequests = <Kind extends Item>(records: readonly Kind[]): Kind[][] =>
  [
    records.filter(({ measured }) => !measured),
    ...records.flatMap((record) => (record.measured ? [[record]] : [])),
  ].filter(({ length }) => length > 0);

/** Puts changed records at the end of their list, and tells the cloud. */
const put =
  <Kind extends Item>(
    kind: ItemKind<Kind>,
    changed: readonly Kind[],
    createsMissing = false,
  ): AppThunk<Transactions> =>
  (dispatch, getState) => {
    const changing = changingIn(getState(), kind.name);
    const sent: Kind[] = [];
    const following: Kind[] = [];
    const ours: Kind[] = [];
    for (const item of changed) {
      if (isServerId(item._id)) {
        sent.push(item);
      } else {
        // Behind its creation, the request finds an item by its client id.
        (createsMissing || changing.has(keyOf(item)) ? following : ours).push(item);
      }
    }
    const requestOf = (records: Kind[]) => {
      const before = kind.itemsOf(getState());
      return kind.bulk.put(records, withCopies(before, records), before, getUserToken(getState()));
    };
    if (ours.length > 0) {
      dispatch(kind.bulk.done(withCopies(kind.itemsOf(getState()), ours)));
    }
    return [
      ...inRequests(sent).map((records) => dispatch(send(requestOf(records)))),
      ...inRequests(following).map((records) =>
        dispatch(send(withEffect(requestOf(records), kind.upsert(records.map(withoutId))))),
      ),
    ];
  };

interface Change<Kind> {
  of: (stored: Kind, chosen: Item) => Partial<Item>;
  /** Items that the cloud has never heard of are news to it from now on. */
  createsMissing?: boolean;
}

/** Lays a change over each of the chosen items. */
export const changeItems =
  <Kind extends Item>(
    kind: ItemKind<Kind>,
    chosen: readonly Item[],
    { of, createsMissing }: Change<Kind>,
  ): AppThunk<Transactions> =>
  (dispatch, getState) => {
    const chosenOf = among(chosen);
    const changed = kind.itemsOf(getState()).flatMap((stored) => {
      const item = chosenOf(stored);
      return item ? { ...stored, updated_at: timeOfItemChange(stored), ...of(stored, item) } : [];
    });
    return dispatch(put(kind, changed, createsMissing));
  };

/** Moves the chosen items to the bin, with what marks them as being there since a time. */
export const binItems =
  <Kind extends Item>(
    kind: ItemKind<Kind>,
    chosen: readonly Item[],
    marksOf: (time: string) => Partial<Item>,
  ): AppThunk<Transactions> =>
  (dispatch, getState) => {
    const chosenOf = among(chosen);
    const before = kind.itemsOf(getState());
    const binned = (item: Kind): Kind => ({ ...item, ...marksOf(timeOfItemChange(item)) });
    const isAsked = (item: Kind) => isServerId(item._id) && !isDatedAhead(item);
    const chosenNow = before.filter(chosenOf);
    const ids = chosenNow.filter(isAsked).flatMap(({ _id }) => _id ?? []);
    const others = chosenNow.filter((item) => !isAsked(item));
    const all = before.map((item) => (chosenOf(item) && isAsked(item) ? binned(item) : item));
    return [
      ...(ids.length > 0
        ? [dispatch(send(kind.bulk.remove(ids, all, before, getUserToken(getState()), false)))]
        : []),
      ...dispatch(put(kind, others.map(binned))),
    ];
  };

/** Deletes the chosen items for good. */
export const deleteItems =
  <Kind extends Item>(kind: ItemKind<Kind>, chosen: readonly Item[]): AppThunk<Transactions> =>
  (dispatch, getState) => {
    const chosenOf = among(chosen);
    const before = kind.itemsOf(getState());
    const left = before.filter((item) => !chosenOf(item));
    const changing = changingIn(getState(), kind.name);
    const ids = before.flatMap((item) => {
      if (!chosenOf(item)) {
        return [];
      }
      // The creation of the others is answered before this request goes out, and then it names them by their new ids.
      const id = isServerId(item._id) ? item._id : changing.has(keyOf(item)) && item.client_id;
      return id || [];
    });
    if (ids.length > 0) {
      return [dispatch(send(kind.bulk.remove(ids, left, before, getUserToken(getState()), true)))];
    }
    dispatch(kind.bulk.removed(left));
    return [];
  };
