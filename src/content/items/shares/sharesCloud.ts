import type { Item } from '@/core/items/item';
import { type ChangeRule, type OutboxKind, showLists } from '@/core/outbox/outboxKinds';
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import { download } from '../download';
import type { Share } from './share';
import {
  getAcceptedSharesFailure,
  getAcceptedSharesRequest,
  getAcceptedSharesSuccess,
  SHARES_ACTION_TYPES,
} from './sharesActions';

export const callGetAcceptedShares = (token: string) =>
  networkRequest<Share[]>(`${API.API_LIST.REST}/user/shares`, HTTP_METHODS.GET, { token }, { limit: 1000 });

/** Replaces the whole list by the cloud's; without an answer the shared items leave the lists. */
export const getAcceptedShares = (): AppThunk<Promise<void>> =>
  download({
    request: getAcceptedSharesRequest,
    fetch: (state) => callGetAcceptedShares(getUserToken(state)),
    success: getAcceptedSharesSuccess,
    failure: getAcceptedSharesFailure,
  });

/** The cloud answers with the share alone, without the item behind it. */
const fromCloud = (copy: Item, ours: Item | null): Item => {
  const { place, route, track } = { place: undefined, route: undefined, track: undefined, ...ours };
  return {
    ...copy,
    ...Object.fromEntries(Object.entries({ place, route, track }).filter(([, item]) => item)),
  };
};

/** Lays the changed fields over the share that they name. */
const showChange: ChangeRule['show'] = (state, { share }) => {
  const changed = isRecord(share) ? share : {};
  const shares = state.shares.shares.map((known) =>
    known._id === changed.share_id ? { ...known, ...changed } : known,
  );
  return { ...state, shares: { ...state.shares, shares } };
};

export const outboxShares: OutboxKind = {
  changes: {
    [SHARES_ACTION_TYPES.DELETE_SHARE_REQUEST]: { show: showLists(['shares']) },
    [SHARES_ACTION_TYPES.PUT_SHARE_REQUEST]: { show: showChange },
  },
  list: {
    name: 'shares',
    downloaded: SHARES_ACTION_TYPES.GET_ACCEPTED_SHARES_SUCCESS,
    download: getAcceptedShares,
    fromCloud,
  },
};
