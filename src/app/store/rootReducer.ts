import { combineReducers, type UnknownAction } from '@reduxjs/toolkit';
import { enhanceOffline } from '@/core/outbox/itemChanges';
import { offlineReducer } from '@/core/outbox/outboxState';
import { restored } from '@/core/persistence/restoreAction';
import { keepWaitingSettings } from '@/core/settings/waitingSettings';
import type { RootReducer, RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import { rootReducerMap } from './slices';

/** These decide themselves which stored fields they take. */
const RESTORE_THEMSELVES: (keyof RootState)[] = [
  'offline',
  'auth',
  'remoteConfigs',
  'location',
  'hints',
  'map',
  'telvar',
  'nps',
  'navilyPublicPlaces',
  'registeredDevices',
  'radar',
];

/** A stored value takes the place of one of its own kind; anything else was damaged or is outdated. */
const laidOver = <Slice>(current: Slice, stored: unknown): Slice => {
  if (!isRecord(current) || !isRecord(stored)) {
    return current;
  }
  const fitting = Object.entries(stored).filter(
    ([field, value]) => !(Array.isArray(current[field]) && !Array.isArray(value)),
  );
  return { ...current, ...Object.fromEntries(fitting) };
};

const mergingRestored =
  (reducer: RootReducer): RootReducer =>
  (state, action) => {
    const next = reducer(state, action);
    if (!restored.match(action)) {
      return next;
    }
    const merged = { ...next };
    const lay = <Key extends keyof RootState>(key: Key) => {
      merged[key] = laidOver(next[key], action.payload[key]);
    };
    for (const key of Object.keys(next) as (keyof RootState)[]) {
      if (!RESTORE_THEMSELVES.includes(key)) {
        lay(key);
      }
    }
    return merged;
  };

const slices = combineReducers({ ...rootReducerMap, offline: offlineReducer });
const all: RootReducer = (state, action: UnknownAction) => slices(state, action);

export const rootReducer = enhanceOffline(keepWaitingSettings(mergingRestored(all)));
