import { answered, createListReducer, failed, refused } from '@/core/items/listReducer';
import type { Commit, Rollback } from '@/core/outbox/queuedChange';
import { logoutSuccess } from '@/core/session/authActions';
import type { Share, ShareDetail } from './share';
import * as actions from './sharesActions';

interface SharesState {
  /** In the cloud's order. */
  shares: Share[];
  loading: boolean;
  shareDetail?: ShareDetail;
  error?: unknown;
}

const initialState: SharesState = { shares: [], loading: false };

const startLoading = (state: SharesState): SharesState => ({ ...state, loading: true, error: undefined });

const fail = (state: SharesState, { payload }: { payload?: { error?: unknown } }): SharesState => ({
  ...state,
  loading: false,
  shareDetail: undefined,
  error: payload?.error,
});

interface WithShares {
  shares?: Share[];
}

const takeBack = (state: SharesState, { payload }: Rollback<unknown>): SharesState => ({
  ...state,
  loading: false,
  error: payload,
});

/** The cloud answers with the share alone, without the item behind it. */
const change = (state: SharesState, { payload }: Commit<Required<WithShares> | Share>): SharesState => ({
  ...state,
  loading: false,
  shares:
    'shares' in payload
      ? payload.shares
      : state.shares.map((share) => {
          const { place, route, track } = share;
          return share._id === payload._id ? { ...payload, place, route, track } : share;
        }),
});

export const sharesReducer = createListReducer(initialState, (on) => {
  const types = actions.SHARES_ACTION_TYPES;
  on(logoutSuccess, () => initialState);

  on(actions.getAcceptedSharesRequest, startLoading);
  on(actions.getAcceptedSharesSuccess, (state, { payload }) => ({
    ...state,
    loading: false,
    shares: payload.shares,
  }));
  on(failed(types.GET_ACCEPTED_SHARES_FAILURE), (state, { payload }) => ({
    ...state,
    loading: false,
    error: payload?.error,
  }));

  on(actions.getShareDetailRequest, startLoading);
  on(actions.getShareDetailSuccess, (state, { payload }) => ({
    ...state,
    loading: false,
    shareDetail: payload.response,
  }));
  on(actions.clearShareDetail, (state) => ({ ...state, loading: false, shareDetail: undefined }));
  on(actions.saveShareRequest, startLoading);

  on(answered<Required<WithShares> | Share>(types.PUT_SHARE_SUCCESS), change);
  on(answered<WithShares>(types.DELETE_SHARE_SUCCESS), (state, { payload }) => ({
    ...state,
    loading: false,
    shares: payload.shares ?? state.shares,
  }));
  on(refused<unknown>(types.PUT_SHARE_ROLLBACK), takeBack);
  on(refused<unknown>(types.DELETE_SHARE_ROLLBACK), takeBack);

  on(failed(types.GET_SHARE_DETAIL_FAILURE), fail);
  on(failed(types.SAVE_SHARE_FAILURE), fail);
  on(failed(types.PUT_SHARE_FAILURE), fail);
  on(failed(types.DELETE_SHARE_FAILURE), fail);
});
