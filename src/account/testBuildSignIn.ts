import { setJWTToken } from '@/chart/engine/engineControl';
import { telvarInitialized } from '@/chart/engine/start/initializeTelvar';
import type { AppThunk } from '@/core/store/types';
import { callGetUser, callLoginWithPassword } from './accountRequests';
import { onLoginSuccess } from './signIn';
import { signOn } from './singleSignOn';
import { resetToSignedInAction } from './startup';

// Only builds for automated tests come here: a test can't use the system's browser.

/** Signs in with a token of the item service that the test holds. */
export const doQuarnE2ELogin =
  (token: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { quarnTokenData } = await signOn();
    const user = await callGetUser(token);
    await dispatch(onLoginSuccess({ token, user, quarnTokenData }));
    dispatch(resetToSignedInAction());
  };

/** Signs in by password, with account tokens that the account's web pages have given. */
export const doQuarnE2ELoginFromAccountApp =
  (
    password: string,
    email: string,
    quarnAccessToken: string,
    quarnRefreshToken: string,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { token, refresh_token: refreshToken, _user: user } = await callLoginWithPassword(password, email);
    await dispatch(onLoginSuccess({ token, refreshToken, user }));
    dispatch(resetToSignedInAction());
    await dispatch(
      onLoginSuccess({ token, refreshToken, user, quarnTokenData: { quarnAccessToken, quarnRefreshToken } }),
    );
    dispatch(resetToSignedInAction());
    await telvarInitialized();
    setJWTToken(quarnAccessToken);
  };
