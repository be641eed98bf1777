import type { RootReducer } from '../store/types';
import { ITEM_REQUESTS } from './itemRequests';
import { applyItemRequest } from './outboxState';
import { isChangeRequest } from './queuedChange';

/** Stands around all reducers: changes to items are answered here, and no slice sees their requests. */
export const enhanceOffline =
  (reducer: RootReducer): RootReducer =>
  (state, action) =>
    state && isChangeRequest(action) && action.type in ITEM_REQUESTS
      ? applyItemRequest(state, action)
      : reducer(state, action);
