import { createAction } from '@reduxjs/toolkit';
import type { Item } from '@/core/items/item';
import { createListReducer } from '@/core/items/listReducer';
import { keyOf } from '@/core/outbox/itemEdits';
import type { RootState } from '@/core/store/types';
import { keyOfUnit } from '../device/detectedUnit';

/** An item as a unit had it, and when the phone first saw it so. */
interface Sight {
  state: string;
  time: string;
}

/** What the phone remembers beside its lists, to tell what is news on a chartplotter. By the names of lists, and by serial numbers. */
interface UnitMemoryState {
  /** It is of this user's lists, also after they have signed out. */
  owner: string;
  /** What was deleted for good, by its keys. Units may have it still. `updated_at` tells when. */
  gone: Readonly<Record<string, Readonly<Record<string, Item>>>>;
  /** Ids of the cloud that a unit has told of, and the cloud hasn't yet. It may be the cloud of somebody else. */
  untold: Readonly<Record<string, readonly string[]>>;
  /** Items without a time, by the ids that they have there. */
  seen: Readonly<Record<string, Readonly<Record<string, Sight>>>>;
}

export const rememberFor = createAction('UNIT_MEMORY/OWNER', (owner: string) => ({ payload: { owner } }));
export const noteGone = createAction('UNIT_MEMORY/GONE', (name: string, items: readonly Item[]) => ({
  payload: { name, items },
}));
/** All of a list from now on. */
export const noteUntold = createAction('UNIT_MEMORY/UNTOLD', (name: string, ids: readonly string[]) => ({
  payload: { name, ids },
}));
export const noteSeen = createAction(
  'UNIT_MEMORY/SEEN',
  (unit: string, items: Readonly<Record<string, Sight>>) => ({ payload: { unit, items } }),
);

const initialState: UnitMemoryState = { owner: '', gone: {}, untold: {}, seen: {} };

export const unitMemoryReducer = createListReducer(initialState, (on) => {
  on(noteGone, (state, { payload: { name, items } }) => {
    const gone = Object.fromEntries(items.map((item) => [keyOf(item), item]));
    return { ...state, gone: { ...state.gone, [name]: { ...state.gone[name], ...gone } } };
  });
  on(noteUntold, (state, { payload: { name, ids } }) => ({
    ...state,
    untold: { ...state.untold, [name]: ids },
  }));
  on(noteSeen, (state, { payload: { unit, items } }) => {
    const key = keyOfUnit(state.seen, unit);
    return { ...state, seen: { ...state.seen, [key]: { ...state.seen[key], ...items } } };
  });
  on(rememberFor, (state, { payload: { owner } }) =>
    owner === state.owner ? state : { ...initialState, owner },
  );
});

export const getGone = ({ unitMemory }: RootState, name: string): readonly Item[] =>
  Object.values(unitMemory.gone[name] ?? {});
export const getUntold = ({ unitMemory }: RootState, name: string): readonly string[] =>
  unitMemory.untold[name] ?? [];
export const getSeen = ({ unitMemory: { seen } }: RootState, unit: string) =>
  seen[keyOfUnit(seen, unit)] ?? {};
