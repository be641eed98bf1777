import { setJWTToken } from '@/chart/engine/engineControl';
import { telvarInitialized } from '@/chart/engine/start/initializeTelvar';
import { dialog } from '@/core/dialogs/dialog';
import { loginFailure, loginRequest } from '@/core/session/authActions';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { onLoginAnalyticsDispatch } from '@/core/telemetry/identity';
import { t } from '@/i18n/texts';
import { callGetUser, callLoginWithMagicLinkEntry, callLoginWithPassword } from './accountRequests';
import { handleError } from './errors/loginErrors';
import { onLoginSuccess } from './signIn';
import { logoutAndNavigateToSplash } from './signOut';
import { signOn } from './singleSignOn';
import { resetToSignedInAction } from './startup';

/** Anybody can send a link to an account of their own, and would find there whatever is saved from then on. */
const tellWhose =
  (email: string): AppThunk =>
  (dispatch) => {
    dialog(t('logged_in_as', { email }), [
      { text: t('ok') },
      { text: t('log_out'), onPress: () => dispatch(logoutAndNavigateToSplash()) },
    ]);
  };

const followLink =
  (email: string, linkToken: string): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    dispatch(loginRequest());
    try {
      const answer = await callLoginWithMagicLinkEntry(email, linkToken);
      const { token, refresh_token: refreshToken, _user: user } = answer;
      await dispatch(onLoginSuccess({ token, refreshToken, user }));
      dispatch(resetToSignedInAction());
      onLoginAnalyticsDispatch();
      dispatch(tellWhose(user.email ?? email));
      return true;
    } catch (error) {
      dispatch(loginFailure(error));
      handleError('loginWithMagicLinkError', error);
      return false;
    }
  };

/** The sign-ins that are under way, by their links. */
const underWay = perRun(() => new Map<string, Promise<boolean>>());

/**
 * Signs in with the one-time token of a link from an e-mail, and says whether that went well. Never fails: a dialog
 * tells the user why. A link that a phone hands over twice is followed once, or its token would be refused as used.
 */
export const loginWithMagicLinkEntry =
  (email: string, linkToken: string): AppThunk<Promise<boolean>> =>
  (dispatch) => {
    const links = underWay();
    const link = `${email} ${linkToken}`;
    const signingIn =
      links.get(link) ?? dispatch(followLink(email, linkToken)).finally(() => links.delete(link));
    links.set(link, signingIn);
    return signingIn;
  };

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
