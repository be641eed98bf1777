import { QUARN_CONFIG, QUARN_SCOPES } from '@/core/config';
import { authenticationErrorDialog, dialog } from '@/core/dialogs/dialog';
import { persistence } from '@/core/persistence/holder';
import { CorruptedJSONError, getJWTTokenData, httpStatusOf } from '@/core/rest';
import type { QuarnTokenData } from '@/core/rest/userTokens';
import { getUserData } from '@/core/session/accountSelectors';
import { authRedirectURL } from '@/core/session/accountToken';
import { quarnLoginFailure } from '@/core/session/authActions';
import type { AppThunk } from '@/core/store/types';
import { onLoginAnalyticsDispatch } from '@/core/telemetry/identity';
import { analyticsException } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { withTimeout } from '@/measures/time';
import { validateEmail } from '@/measures/validators';
import { type Platform, platform, type SignOnRequest, WINDOW_BLOCKED } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import { callCheckQuarnEmail, callLoginWithQuarn, UserSsoCheckStatuses } from './accountRequests';
import { OidcCancelledError } from './errors/oidcCancelled';
import { onLoginSuccess, onSignupSuccess } from './signIn';
import { resetToSignedInAction } from './startup';

/** How each system says that the user has closed the pages. */
const CANCELLED_MESSAGES = ['org.openid.appauth.general error -3.', 'User cancelled flow'];
const isCancelled = (error: unknown) => {
  const { code, message } = isRecord(error) ? error : { code: undefined, message: undefined };
  return (
    String(code).includes('access_denied') ||
    CANCELLED_MESSAGES.some((text) => String(message).includes(text))
  );
};

/** A link from an e-mail brings no press with it, and a browser wants one before it opens a window. */
const askForPress = () =>
  new Promise<void>((resolve, reject) => {
    dialog(
      t('login_to_app'),
      [
        { text: t('cancel'), onPress: () => reject(new OidcCancelledError()) },
        { text: t('log_in'), onPress: resolve },
      ],
      { cancelable: false },
    );
  });

export const oidcAuthorize = async (
  request: SignOnRequest,
): Promise<Awaited<ReturnType<Platform['signOn']['authorize']>>> => {
  try {
    return await platform().signOn.authorize(request);
  } catch (error) {
    if (isRecord(error) && error.code === WINDOW_BLOCKED) {
      await askForPress();
      return oidcAuthorize(request);
    }
    throw isCancelled(error) ? new OidcCancelledError() : error;
  }
};

/** Leads the user through the account service's pages, and gives what it tells of them. */
export const signOn = async (additionalParameters?: Record<string, string>) => {
  const { idToken, accessToken, refreshToken, accessTokenExpirationDate } = await oidcAuthorize({
    ...QUARN_CONFIG,
    redirectUrl: authRedirectURL(),
    scopes: QUARN_SCOPES,
    additionalParameters,
  });
  const quarnTokenData: QuarnTokenData = {
    ...getJWTTokenData(idToken),
    quarnAccessToken: accessToken,
    quarnRefreshToken: refreshToken,
    quarnAccessTokenExpirationDate: accessTokenExpirationDate,
    quarnAccessTokenArrival: Date.now(),
  };
  return { idToken, quarnTokenData };
};

/** Nobody is kept before a screen that they can't use by a network that is half dead. */
const LONGEST_WAIT = 60_000;

/** Signs in, or up, through the account service. Fails with whatever stopped it; the screen tells the user. */
export const doQuarnLogin =
  (additionalParameters: Record<string, string>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { idToken, quarnTokenData } = await signOn({ prompt: 'login', ...additionalParameters });
    const answer = await withTimeout(callLoginWithQuarn(idToken), LONGEST_WAIT);
    // Whoever has changed their password goes on where they were. The pages may also have let somebody else in.
    const isSameUser = getUserData(getState())?._id === answer._user?._id;
    const next = additionalParameters.action === 'password' && isSameUser ? 'AccountScreen' : undefined;
    const onSuccess = answer.auth_status === UserSsoCheckStatuses.Signup ? onSignupSuccess : onLoginSuccess;
    await dispatch(
      onSuccess({
        token: answer.token,
        refreshToken: answer.refresh_token,
        user: answer._user,
        quarnTokenData,
      }),
    );
    dispatch(resetToSignedInAction(true, next));
    onLoginAnalyticsDispatch();
    // The usual write comes a second later. When this one fails, that one tells the user.
    persistence()
      .writeNow('auth')
      .catch(() => {});
  };

export const loginWithQuarnEmail = (email: string) => doQuarnLogin({ login_hint: email });

/** Goes on where a link from an e-mail of the account service has led. */
export const loginWithQuarnToken = (action: string, token: string, brand: string) =>
  doQuarnLogin({ action, token, brand });
export const loginWithQuarnClientAssertion = (clientAssertion: string) =>
  doQuarnLogin({ action: 'reset', client_assertion: clientAssertion });

export const loginWithQuarnFB = () => doQuarnLogin({ domain_hint: 'facebook.com' });
export const loginWithQuarnApple = () => doQuarnLogin({ domain_hint: 'apple.com' });

export const setOrChangeQuarnPassword = () => doQuarnLogin({ action: 'password' });

export const checkQuarnStatus = (email: string) => callCheckQuarnEmail(email);

/** Slips of a user, which tell the makers nothing. */
export const IGNORE_ERROR_MESSAGES = ['Invalid password'];

/** A refusal brings words of its own. A page in place of an answer is nothing to read. */
const messageOf = (error: unknown) =>
  isRecord(error) && typeof error.message === 'string' && !(error instanceof CorruptedJSONError)
    ? error.message
    : t('unknown_error_try_again');

/** Services refuse with a status or a code. Any other failure means that none was heard, in words for developers. */
const isHeard = (error: unknown) =>
  error instanceof CorruptedJSONError ||
  httpStatusOf(error) !== undefined ||
  (isRecord(error) && typeof error.code === 'string');

/**
 * Tries one way through the account service, and says whether it led to the end. A dialog tells the user why it
 * didn't; somebody who turned back knows.
 */
export const attemptSignOn =
  (signOn: AppThunk<Promise<void>>): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    if (!(await platform().network.check()).isInternetReachable) {
      authenticationErrorDialog(t('no_network_connection'));
      return false;
    }
    try {
      await dispatch(signOn);
      return true;
    } catch (error) {
      if (!(error instanceof OidcCancelledError)) {
        const message = messageOf(error);
        authenticationErrorDialog(isHeard(error) ? message : t('no_network_connection'));
        if (!IGNORE_ERROR_MESSAGES.includes(message)) {
          analyticsException(isHeard(error) ? message : error);
        }
        dispatch(quarnLoginFailure(message));
      }
      return false;
    }
  };

/**
 * Has the user sign in once more, by the way in that they know. An account of earlier days moves to the account service
 * thereby.
 */
export const signOnAgain = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  const { login_options = [], email = '' } = getUserData(getState()) ?? {};
  if (login_options.includes('facebook')) {
    return dispatch(attemptSignOn(loginWithQuarnFB()));
  }
  return validateEmail(email) && dispatch(attemptSignOn(loginWithQuarnEmail(email)));
};
