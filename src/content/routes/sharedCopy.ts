import { API, fetchOpts, HTTP_METHODS } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { itemAddress } from '../items/itemAddress';
import {
  deleteShareRollback,
  deleteShareSuccess,
  getDeleteShareRequest,
} from '../items/shares/sharesActions';
import { getShareById, getShares } from '../items/shares/sharesSelectors';

/** Lets go of an item of somebody else's. */
export const deleteShare =
  (shareId: string): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    if (!getShareById(state, shareId)) {
      return;
    }
    const shares = getShares(state).filter(({ _id }) => _id !== shareId);
    dispatch(
      getDeleteShareRequest(shares, shareId, {
        effect: {
          url: itemAddress(`${API.API_LIST.REST}/user/shares`, shareId),
          opts: fetchOpts({ method: HTTP_METHODS.DELETE, token: getUserToken(state) }),
        },
        commit: deleteShareSuccess(shares),
        rollback: deleteShareRollback(),
      }),
    );
  };
