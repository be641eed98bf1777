import type { Action } from '@reduxjs/toolkit';
import type { Item } from '@/core/items/item';
import type { Cases } from '@/core/items/listReducer';
import { itemsIn } from '@/core/outbox/outboxKinds';
import { logoutSuccess } from '@/core/session/authActions';
import { withCopies, withUpserted } from './itemLists';

// What the slices of places, routes and tracks have in common. Changes that go through the outbox show there: here they
// only begin and end.

export interface ItemsState {
  loading: boolean;
  error?: unknown;
  last_cloud_sync_at?: string;
}

/** The action types of one kind, by what they say. */
interface ItemsActionTypes {
  /** The list is being fetched, has come, or hasn't. */
  fetching: string;
  fetched: string;
  notFetched: string;
  /** A change has reached the cloud. Dispatched by hand, it brings the new list. */
  done: readonly string[];
  /** The cloud has refused one. */
  refused: readonly string[];
  failed: readonly string[];
  /** From chartplotters, and from the synchronisation with the cloud. */
  upserted: string;
  markedDeleted: string;
  reset: string;
  syncing: string;
  synced: string;
  syncTime: string;
  loadingReset: string;
}

interface ItemsSlice<State> {
  name: keyof State & string;
  itemType: string;
  initialState: State;
  types: ItemsActionTypes;
  /** Of the items that a sync brings: the places' rule is another one. */
  upsert?: typeof withUpserted;
}

type Given = Action & { payload?: unknown; meta?: unknown };

const ofType = (type: string) => ({ type, match: (action: Action): action is Given => action.type === type });

/** Each of these actions carries one list, under a name of its own. */
const listIn = ({ payload }: Given): Item[] | undefined =>
  Object.values({ ...(typeof payload === 'object' ? payload : {}) }).find((value) => Array.isArray(value));

const fieldIn = ({ payload }: Given, field: string): unknown =>
  typeof payload === 'object' && payload !== null ? Reflect.get(payload, field) : undefined;

export const describeItems = <State extends ItemsState>(
  on: Cases<State>,
  { name, itemType, initialState, types, upsert = withUpserted }: ItemsSlice<State>,
) => {
  const typed = (items: Item[]): Item[] =>
    items.map((item) => (item.item_type === itemType ? item : { ...item, item_type: itemType }));
  const itemsOf = (state: State) => itemsIn({ [name]: state }, name);
  const withList = (state: State, items: Item[] | undefined): State =>
    items ? { ...state, [name]: items } : state;
  const stopped = (state: State): State => (state.loading ? { ...state, loading: false } : state);
  const each = (list: readonly string[], reduce: (state: State, action: Given) => State) => {
    for (const type of list) {
      on(ofType(type), reduce);
    }
  };

  on(logoutSuccess, () => initialState);
  each([types.reset], (state) => withList(state, []));

  each([types.fetching], (state) => ({ ...state, loading: true, error: undefined }));
  each([types.fetched], (state, action) => withList(stopped(state), listIn(action)));
  each([types.notFetched, ...types.failed], (state, action) => ({
    ...stopped(state),
    error: fieldIn(action, 'error'),
  }));

  each(types.done, (state, action) => {
    const list = action.meta ? undefined : listIn(action);
    return withList(stopped(state), list && typed(list));
  });
  each(types.refused, (state, { payload }) => ({ ...stopped(state), error: payload }));

  each([types.upserted], (state, action) =>
    withList(state, upsert(itemsOf(state), typed(listIn(action) ?? []))),
  );
  each([types.markedDeleted], (state, action) =>
    withList(state, withCopies(itemsOf(state), listIn(action) ?? [])),
  );
  each([types.syncing], (state) => ({ ...state, loading: true }));
  each([types.synced, types.loadingReset], stopped);
  each([types.syncTime], (state, action) => ({ ...state, last_cloud_sync_at: fieldIn(action, 'time') }));
};
