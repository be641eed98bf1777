import { authenticationErrorDialog } from '@/core/dialogs/dialog';
import { CorruptedJSONError, httpStatusOf } from '@/core/rest';
import { getUserData } from '@/core/session/accountSelectors';
import { quarnLoginFailure } from '@/core/session/authActions';
import type { AppThunk } from '@/core/store/types';
import { analyticsException } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { validateEmail } from '@/measures/validators';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import { loginWithQuarnEmail, loginWithQuarnFB, OidcCancelledError } from './singleSignOn';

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
          analyticsException(message);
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
