import { combineReducers, type UnknownAction } from '@reduxjs/toolkit';
import { keepCardsToSelection } from '@/chart/modes/cardOfSelection';
import { keepOrder } from '@/content/items/sorting/orderedFrom';
import { keepVoyage } from '@/content/routes/liveRoute/voyage';
import { keepReadable } from '@/core/items/readable';
import { enhanceOffline } from '@/core/outbox/itemChanges';
import { offlineReducer } from '@/core/outbox/outboxState';
import { laidOver } from '@/core/persistence/laidOver';
import { restored } from '@/core/persistence/restoreAction';
import { keepWaitingSettings } from '@/core/settings/waitingSettings';
import type { RootReducer, RootState } from '@/core/store/types';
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
  'telvarChartSettings',
  'nps',
  'navilyPublicPlaces',
  'offlineMaps',
  'registeredDevices',
  'radar',
  'zorvikABUpdater',
];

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

export const rootReducer = keepReadable(
  enhanceOffline(keepWaitingSettings(mergingRestored(keepOrder(keepCardsToSelection(keepVoyage(all)))))),
);
