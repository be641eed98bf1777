import type { UnknownAction } from '@reduxjs/toolkit';
import { clearSelectionAndResetBottomSheet } from '@/chart/modes/overlayActions';
import type { Item } from '@/core/items/item';
import { PLACE_TYPES } from '@/core/items/itemTypes';
import { getItemVisibility, MapItemStatus, setVisibilityFlag } from '@/core/items/itemVisibility';
import { API, fetchOpts, HTTP_METHODS, type HttpMethod, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk } from '@/core/store/types';
import { tellRequestFailure } from '@/ui/dialogs/notices';
import { checkAndDeletePlacesFromTracks } from '../../tracks/trackOperations';
import { itemAddress } from '../itemAddress';
import type { SavedSharedItem, Share } from './share';
import * as actions from './sharesActions';
import { getShareById, getShares } from './sharesSelectors';

// What a user does with items of others that they have saved. A single change shows at once and goes through the
// outbox; of many together the cloud is asked right away, and they show when it has agreed.

const { REST } = API.API_LIST;
const { PUT, DELETE } = HTTP_METHODS;
const addressOf = (id: string) => itemAddress(`${REST}/user/shares`, id);

/** Saves this user's own settings of a share. */
export const putShare =
  (share: Share): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { _id, user_settings } = share;
    const shares = getShares(state).map((other) => (other._id === _id ? share : other));
    const opts = fetchOpts({ method: PUT, token: getUserToken(state), body: { user_settings } });
    dispatch(
      actions.putShareRequest(share, shares, {
        effect: { url: addressOf(_id), opts },
        commit: actions.putShareSuccess(shares),
        rollback: actions.putShareRollback(),
      }),
    );
  };

type SavedItem = Item & SavedSharedItem;

/** Hides a saved item on the chart, or shows it again. */
export const toggleShareVisibility =
  (item: SavedItem): AppThunk =>
  (dispatch, getState) => {
    const share = getShareById(getState(), item.share_id);
    if (share) {
      const status = getItemVisibility(item) ? MapItemStatus.Hidden : MapItemStatus.Visible;
      dispatch(putShare({ ...share, user_settings: { flags: setVisibilityFlag(status, false) } }));
    }
  };

/** Lets go of an item of somebody else's. */
export const dropShare =
  (shareId: string): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    if (!getShareById(state, shareId)) {
      return;
    }
    const shares = getShares(state).filter(({ id }) => id !== shareId);
    const opts = fetchOpts({ method: DELETE, token: getUserToken(state) });
    dispatch(
      actions.getDeleteShareRequest(shares, shareId, {
        effect: { url: addressOf(shareId), opts },
        commit: actions.deleteShareSuccess(shares),
        rollback: actions.deleteShareRollback(),
      }),
    );
  };

/** The same, on the user's wish: whatever showed it closes. */
export const deleteShare =
  ({ share_id, item_type, _id }: SavedItem): AppThunk =>
  (dispatch) => {
    dispatch(clearSelectionAndResetBottomSheet());
    if (item_type === PLACE_TYPES.SAVED_PLACE && _id) {
      checkAndDeletePlacesFromTracks([_id]);
    }
    dispatch(dropShare(share_id));
  };

/**
 * Asks the cloud for a change of several shares, and makes it in the list as that is when the answer comes. Tells
 * whether the cloud has taken it.
 */
const changeMany =
  (
    method: HttpMethod,
    path: string,
    body: unknown,
    changed: (shares: Share[]) => Share[],
    end: { done: (shares: Share[]) => UnknownAction; failed: (error: unknown) => UnknownAction },
  ): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const isSameUser = rememberUser(getState);
    try {
      await networkRequest(REST + path, method, { token: getUserToken(getState()), body });
    } catch (error) {
      dispatch(end.failed(error));
      tellRequestFailure(error);
      return false;
    }
    if (isSameUser()) {
      dispatch(end.done(changed(getShares(getState()))));
    }
    return isSameUser();
  };

type ShareChange = Pick<Share, '_id'> & Partial<Pick<Share, 'user_settings' | 'deleted'>>;

/** Shows, hides or restores several saved items. Tells whether the cloud has agreed. */
export const putShares =
  (changes: readonly ShareChange[], isRestore = false): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const byId = new Map(changes.map((change) => [change._id, change]));
    const changed = (shares: Share[]) => shares.map((share) => ({ ...share, ...byId.get(share._id) }));
    const end = { done: actions.putShareSuccess, failed: actions.putShareFailure };
    const isDone = await dispatch(changeMany(PUT, '/batches/shares', changes, changed, end));
    if (isDone && isRestore) {
      dispatch(actions.restoreSharesSuccess());
    }
    return isDone;
  };

/** Moves several saved items to the bin, or lets go of them. */
export const deleteShares =
  (ids: readonly string[], deletePermanently: boolean): AppThunk<Promise<boolean>> =>
  (dispatch) => {
    const isMeant = ({ _id }: Share) => ids.includes(_id);
    const changed = (shares: Share[]) =>
      deletePermanently
        ? shares.filter((share) => !isMeant(share))
        : shares.map((share) => (isMeant(share) ? { ...share, deleted: true } : share));
    const path = `/user/shares?delete_permanently=${deletePermanently}`;
    const end = { done: actions.deleteShareSuccess, failed: actions.deleteShareFailure };
    return dispatch(changeMany(DELETE, path, ids, changed, end));
  };
