import type { Item } from '@/core/items/item';
import { type OutboxKind, showLists } from '@/core/outbox/outboxKinds';
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { download, expectItems } from '../download';
import type { Share } from './share';
import {
  getAcceptedSharesFailure,
  getAcceptedSharesRequest,
  getAcceptedSharesSuccess,
  SHARES_ACTION_TYPES,
} from './sharesActions';

export const callGetAcceptedShares = async (token: string) =>
  expectItems(
    'shares',
    await networkRequest<Share[]>(
      `${API.API_LIST.REST}/user/shares`,
      HTTP_METHODS.GET,
      { token },
      { limit: 1000 },
    ),
  );

/** Replaces the whole list by the cloud's. */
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

export const outboxShares: OutboxKind = {
  changes: {
    [SHARES_ACTION_TYPES.DELETE_SHARE_REQUEST]: { show: showLists(['shares']) },
    [SHARES_ACTION_TYPES.PUT_SHARE_REQUEST]: { show: showLists(['shares']), replaces: true },
  },
  list: {
    name: 'shares',
    downloaded: SHARES_ACTION_TYPES.GET_ACCEPTED_SHARES_SUCCESS,
    download: getAcceptedShares,
    fromCloud,
  },
};
