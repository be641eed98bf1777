import { loginFailure, loginRequest } from '@/core/session/authActions';
import type { AppThunk } from '@/core/store/types';
import { onLoginAnalyticsDispatch } from '@/core/telemetry/identity';
import { callLoginWithMagicLinkEntry } from './accountRequests';
import { handleError } from './errors/loginErrors';
import { onLoginSuccess } from './signIn';
import { resetToSignedInAction } from './startup';

/**
 * Signs in with the one-time token of a link from an e-mail, and says whether that went well. Never fails: a dialog
 * tells the user why.
 */
export const loginWithMagicLinkEntry =
  (email: string, linkToken: string): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    dispatch(loginRequest());
    try {
      const answer = await callLoginWithMagicLinkEntry(email, linkToken);
      const { token, refresh_token: refreshToken, _user: user } = answer;
      await dispatch(onLoginSuccess({ token, refreshToken, user }));
      dispatch(resetToSignedInAction());
      onLoginAnalyticsDispatch();
      return true;
    } catch (error) {
      dispatch(loginFailure(error));
      handleError('loginWithMagicLinkError', error);
      return false;
    }
  };
