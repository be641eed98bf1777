import { getJWTTokenTimestamp } from '@/app/rest';
import { type QuarnTokenData, saveUserTokens, type TokensData } from '@/app/rest/userTokens';
import { getDeviceCountryCode } from '@/app/settings/deviceLocale';
import type { AppThunk } from '@/app/store/types';
import { callLoginWithPassword } from './accountRequests';
import { getUserSessionCount } from './accountSelectors';
import {
  clearTokensDataInAuthStore,
  loginFacebookSuccess,
  loginSuccess,
  setUserCredentials,
  signupFacebookSuccess,
  signupSuccess,
} from './authActions';
import { resetToSignedInAction } from './startup';
import { storeTokensData } from './tokenStorage';
import { getUserWithValidSettings, type User } from './user';
import { updateUserSettings } from './userSettingsChange';

interface SignedIn {
  token: string;
  refreshToken?: string;
  user: User;
  isFacebook?: boolean;
  quarnTokenData?: QuarnTokenData;
}

const handleTokenSave =
  ({ token, refreshToken, isFacebook, quarnTokenData }: SignedIn): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const tokens: TokensData = {
      token,
      refreshToken,
      tokenTimestamp: getJWTTokenTimestamp(token),
      quarnTokenData: isFacebook ? undefined : quarnTokenData,
    };
    dispatch(saveUserTokens(tokens));
    dispatch(clearTokensDataInAuthStore());
    await storeTokensData(tokens);
  };

/** Takes in whoever has just proved who they are, and counts the session. */
const take =
  (signedIn: SignedIn, announce: (user: User) => AppThunk): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch(announce(getUserWithValidSettings(signedIn.user, undefined, getDeviceCountryCode())));
    await dispatch(handleTokenSave(signedIn));
    dispatch(updateUserSettings({ sessionCount: (getUserSessionCount(getState()) ?? 0) + 1 }));
  };

export const onLoginSuccess = (signedIn: SignedIn) =>
  take(signedIn, (user) => (dispatch) => {
    if (signedIn.isFacebook) {
      dispatch(loginFacebookSuccess(user));
    } else {
      dispatch(setUserCredentials());
      dispatch(loginSuccess(user));
    }
  });

export const onSignupSuccess = (signedIn: SignedIn) =>
  take(signedIn, (user) => (dispatch) => {
    dispatch(signedIn.isFacebook ? signupFacebookSuccess(user) : signupSuccess(user));
  });

/** Signs in with the password of the item service's own account. Fails with the refusal. */
export const loginWithPassword =
  (email: string, password: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { token, refresh_token: refreshToken, _user: user } = await callLoginWithPassword(password, email);
    await dispatch(onLoginSuccess({ token, refreshToken, user }));
    dispatch(resetToSignedInAction());
  };
