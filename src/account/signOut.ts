import { resetOutboxState } from '@/app/outbox/outboxActions';
import { persistence } from '@/app/persistence/holder';
import { clearUserTokens } from '@/app/rest/userTokens';
import type { AppThunk } from '@/app/store/types';
import { getUserData } from './accountSelectors';
import { logoutSuccess, wipeUserData } from './authActions';
import { resetToSignedOutAction } from './startup';
import { clearTokensData } from './tokenStorage';
import type { User } from './user';

/** The local part of every sign-out. The user's lists empty themselves; what waited for the cloud is dropped. */
export const logout =
  (user: User | undefined): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(logoutSuccess(user));
    await persistence().writeNow('auth');
    dispatch(resetOutboxState());
  };

/** Signs out without questions. */
export const forceLogout = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  await dispatch(resetToSignedOutAction());
  await dispatch(logout(getUserData(getState())));
  await clearTokensData();
  dispatch(clearUserTokens());
  dispatch(wipeUserData());
};
