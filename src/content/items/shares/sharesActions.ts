import { createAction } from '@reduxjs/toolkit';
import type { OfflineDescription } from '@/core/outbox/queuedChange';
import type { Share, ShareDetail } from './share';

export const SHARES_ACTION_TYPES = {
  GET_ACCEPTED_SHARES_REQUEST: 'SHARES/GET_ACCEPTED_SHARES_REQUEST',
  GET_ACCEPTED_SHARES_SUCCESS: 'SHARES/GET_ACCEPTED_SHARES_SUCCESS',
  GET_ACCEPTED_SHARES_FAILURE: 'SHARES/GET_ACCEPTED_SHARES_FAILURE',
  GET_SHARE_DETAIL_REQUEST: 'SHARES/GET_SHARE_DETAIL_REQUEST',
  GET_SHARE_DETAIL_SUCCESS: 'SHARES/GET_SHARE_DETAIL_SUCCESS',
  GET_SHARE_DETAIL_FAILURE: 'SHARES/GET_SHARE_DETAIL_FAILURE',
  CLEAR_SHARE_DETAIL: 'SHARES/CLEAR_SHARE_DETAIL',
  SAVE_SHARE_REQUEST: 'SHARES/SAVE_SHARE_REQUEST',
  SAVE_SHARE_SUCCESS: 'SHARES/SAVE_SHARE_SUCCESS',
  SAVE_SHARE_FAILURE: 'SHARES/SAVE_SHARE_FAILURE',
  PUT_SHARE_REQUEST: 'SHARES/PUT_SHARE_REQUEST',
  PUT_SHARE_SUCCESS: 'SHARES/PUT_SHARE_SUCCESS',
  PUT_SHARE_FAILURE: 'SHARES/PUT_SHARE_FAILURE',
  PUT_SHARE_ROLLBACK: 'SHARES/PUT_SHARE_ROLLBACK',
  RESTORE_SHARES_SUCCESS: 'SHARES/RESTORE_SHARES_SUCCESS',
  DELETE_SHARE_REQUEST: 'SHARES/DELETE_SHARE_REQUEST',
  DELETE_SHARE_SUCCESS: 'SHARES/DELETE_SHARE_SUCCESS',
  DELETE_SHARE_FAILURE: 'SHARES/DELETE_SHARE_FAILURE',
  DELETE_SHARE_ROLLBACK: 'SHARES/DELETE_SHARE_ROLLBACK',
} as const;
const types = SHARES_ACTION_TYPES;

const withShares = (shares: Share[]) => ({ payload: { shares } });
/** The outbox puts the error into the payload, and the list right. */
const refused = () => ({ payload: {} });
const withResponse = (response: ShareDetail) => ({ payload: { response } });
const withError = (error: unknown) => ({ payload: { error } });

export const getAcceptedSharesRequest = createAction(types.GET_ACCEPTED_SHARES_REQUEST);
export const getAcceptedSharesSuccess = createAction(types.GET_ACCEPTED_SHARES_SUCCESS, withShares);
export const getAcceptedSharesFailure = createAction(types.GET_ACCEPTED_SHARES_FAILURE, withError);

export const getShareDetailRequest = createAction(types.GET_SHARE_DETAIL_REQUEST);
export const getShareDetailSuccess = createAction(types.GET_SHARE_DETAIL_SUCCESS, withResponse);
export const getShareDetailFailure = createAction(types.GET_SHARE_DETAIL_FAILURE, withError);
export const clearShareDetail = createAction(types.CLEAR_SHARE_DETAIL);

export const saveShareRequest = createAction(types.SAVE_SHARE_REQUEST);
export const saveShareSuccess = createAction(types.SAVE_SHARE_SUCCESS, withResponse);
export const saveShareFailure = createAction(types.SAVE_SHARE_FAILURE, withError);

export const putShareRequest = createAction(
  types.PUT_SHARE_REQUEST,
  (share: Share, shares: Share[], offline: OfflineDescription) => ({
    payload: { share, shares, _id: share._id },
    meta: { offline },
  }),
);
export const putShareSuccess = createAction(types.PUT_SHARE_SUCCESS, withShares);
export const putShareFailure = createAction(types.PUT_SHARE_FAILURE, withError);
export const putShareRollback = createAction(types.PUT_SHARE_ROLLBACK, refused);
export const restoreSharesSuccess = createAction(types.RESTORE_SHARES_SUCCESS);

export const getDeleteShareRequest = createAction(
  types.DELETE_SHARE_REQUEST,
  (shares: Share[], _id: string, offline: OfflineDescription) => ({
    payload: { shares, _id },
    meta: { offline },
  }),
);
export const deleteShareSuccess = createAction(types.DELETE_SHARE_SUCCESS, withShares);
export const deleteShareFailure = createAction(types.DELETE_SHARE_FAILURE, withError);
export const deleteShareRollback = createAction(types.DELETE_SHARE_ROLLBACK, refused);
