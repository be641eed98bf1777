import type { AppThunk } from '@/app/store/types';
import { callLoginWithPassword } from './accountRequests';
import { onLoginSuccess } from './signIn';
import { resetToSignedInAction } from './startup';

/** Signs in with the password of the item service's own account. Fails with the refusal. */
export const loginWithPassword =
  (email: string, password: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { token, refresh_token: refreshToken, _user: user } = await callLoginWithPassword(password, email);
    await dispatch(onLoginSuccess({ token, refreshToken, user }));
    dispatch(resetToSignedInAction());
  };
