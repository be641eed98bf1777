import {
  loginFacebookFailure,
  loginFacebookRequest,
  signupFacebookFailure,
  signupFacebookRequest,
} from '@/core/session/authActions';
import type { AppThunk } from '@/core/store/types';
import { onLoginAnalyticsDispatch, onSignupAnalyticsDispatch } from '@/core/telemetry/identity';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { passFacebookTokenToLogin, passFacebookTokenToSignup } from './accountRequests';
import { responseCheckers } from './errors/apiResponses';
import { loginWithFacebookError, showLoginDialog, signupWithFacebookError } from './errors/loginDialog';
import { onLoginSuccess, onSignupSuccess } from './signIn';
import { resetToSignedInAction } from './startup';

/** The user has closed the network's sign-in. */
export class FBCancelledError {
  readonly isCancelled: boolean;
  constructor(readonly loginResult: { isCancelled: boolean }) {
    this.isCancelled = loginResult.isCancelled;
  }
}

/** Leads the user through the network's sign-in, and gives its token. */
export const facebookLogin = async (): Promise<string> => {
  const { socialNetwork } = platform();
  try {
    const result = await socialNetwork.logIn(['public_profile', 'email']);
    if (result.isCancelled) {
      throw new FBCancelledError(result);
    }
    const token = await socialNetwork.currentAccessToken();
    if (!token) {
      throw new Error('The social network gave no token');
    }
    return token;
  } catch (error) {
    dispatchCatchError(error);
    throw error;
  }
};

export const facebookLogout = () => platform().socialNetwork.logOut();

export const callLoginWithFacebook = async (token?: string) =>
  passFacebookTokenToLogin(token ?? (await facebookLogin()));
export const callSignupWithFacebook = async (token?: string) =>
  passFacebookTokenToSignup(token ?? (await facebookLogin()));

/** Registers whoever the network vouches for, and says whether that went well. A dialog tells the user why not. */
export const connectWithFacebookSignup =
  (facebookToken: string): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    dispatch(signupFacebookRequest());
    try {
      // The tokens come inside the record, and must not be stored with it.
      const { token, ...user } = await callSignupWithFacebook(facebookToken);
      await dispatch(
        onSignupSuccess({ token: token.token, refreshToken: token.refresh_token, user, isFacebook: true }),
      );
      dispatch(resetToSignedInAction());
      onSignupAnalyticsDispatch();
      return true;
    } catch (error) {
      dispatch(signupFacebookFailure(error));
      showLoginDialog(signupWithFacebookError, error);
      return false;
    }
  };

const logIn =
  (facebookToken: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { token, refresh_token: refreshToken, _user: user } = await callLoginWithFacebook(facebookToken);
    await dispatch(onLoginSuccess({ token, refreshToken, user, isFacebook: true }));
  };

const connectWithFacebookCancellable = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(loginFacebookRequest());
  try {
    const facebookToken = await facebookLogin();
    try {
      await dispatch(logIn(facebookToken));
    } catch (error) {
      if (!responseCheckers.invalidLoginFacebookError(error)) {
        throw error;
      }
      if (!(await dispatch(connectWithFacebookSignup(facebookToken)))) {
        return;
      }
    }
    dispatch(resetToSignedInAction());
    onLoginAnalyticsDispatch();
  } catch (error) {
    dispatch(loginFacebookFailure(error));
    if (!(error instanceof FBCancelledError)) {
      showLoginDialog(loginWithFacebookError, error);
    }
    throw error;
  }
};

/** Signs in through the social network; who isn't known here yet is registered. Quiet when the user cancels. */
export const connectWithFacebook = (): AppThunk<Promise<void>> => async (dispatch) => {
  try {
    await dispatch(connectWithFacebookCancellable());
  } catch (error) {
    if (!(error instanceof FBCancelledError)) {
      throw error;
    }
  }
};
