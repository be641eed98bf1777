import { getConnectivity } from '@/app/deviceState/connectivity';
import { resetOutboxState } from '@/app/outbox/outboxActions';
import { persistence } from '@/app/persistence/holder';
import { clearUserTokens } from '@/app/rest/userTokens';
import type { AppThunk } from '@/app/store/types';
import { t } from '@/app/texts';
import { closeLocationService } from '@/content/location/closeLocationService';
import { platform } from '@/platform';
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
  // The store first: a refresh that ends meanwhile must not find a session to store its tokens for.
  dispatch(clearUserTokens());
  await clearTokensData();
  dispatch(wipeUserData());
};

/** Signs out when the user asks for it. That needs the network: what waits for the cloud would be lost. */
export const logoutAndNavigateToSplash = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!getConnectivity(getState()).isInternetReachable) {
    platform().showAlert({ message: t('logout_failure'), cancelable: true, buttons: [{ text: t('ok') }] });
    return;
  }
  dispatch(closeLocationService(() => dispatch(forceLogout())));
};
