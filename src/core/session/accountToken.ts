import { withTimeout } from '@/measures/time';
import { platform } from '@/platform';
import { APP_SCHEME, TELVAR } from '../config';
import { IS_TEST_BUILD } from '../config/buildSettings';
import {
  getUserQuarnData,
  refreshUserQuarnTokenRequest,
  refreshUserQuarnTokenSuccess,
} from '../rest/userTokens';
import { store } from '../store/holder';
import type { AppThunk, RootState } from '../store/types';

/** Where the account service's pages lead back to. */
export const authRedirectURL = () => `${APP_SCHEME}://oidc-auth`;

/**
 * Without a date the token counts as expired; one that can't be read never does. The date is by the phone's clock: where
 * that was put back to before the token's arrival, it says nothing any more.
 */
export const isQuarnTokenExpired = (expiryDate?: string, arrival = 0): boolean =>
  !expiryDate || Date.now() >= Date.parse(expiryDate) || Date.now() < arrival;

/** Asks the chart service whether it still takes the token. The answer is its status. */
export const getQuarnTokenStatus = (accessToken: string) =>
  platform().http(`${TELVAR.MAP_SERVER}/pqa/token/validate`, {
    method: 'HEAD',
    headers: { Authorization: `Bearer ${accessToken}` },
  });

/** Tells whoever waits for fresh account tokens to go on with those that are there. */
export const notifyQuarnTokenSuccess = (): AppThunk => (dispatch, getState) => {
  const known = getUserQuarnData(getState()) ?? {};
  dispatch(
    refreshUserQuarnTokenSuccess(
      known.quarnAccessToken,
      known.quarnRefreshToken,
      known.quarnAccessTokenExpirationDate,
      known.quarnAccessTokenArrival,
    ),
  );
};

/**
 * For whoever is about to send the account token. What follows is a "USER_TOKENS/QUARN_TOKEN_SUCCESS" or
 * "…_FAILURE": at once while the token is good, else when the refresh has ended.
 */
export const handleSetQuarnToken = (): AppThunk => (dispatch, getState) => {
  const { quarnAccessTokenExpirationDate, quarnAccessTokenArrival } = getUserQuarnData(getState()) ?? {};
  const isExpired = isQuarnTokenExpired(quarnAccessTokenExpirationDate, quarnAccessTokenArrival);
  if (isExpired && !IS_TEST_BUILD) {
    dispatch(refreshUserQuarnTokenRequest());
  } else {
    dispatch(notifyQuarnTokenSuccess());
  }
};

const goodToken = (state: RootState) => {
  const { quarnAccessToken, quarnAccessTokenExpirationDate, quarnAccessTokenArrival } =
    getUserQuarnData(state) ?? {};
  return isQuarnTokenExpired(quarnAccessTokenExpirationDate, quarnAccessTokenArrival)
    ? undefined
    : quarnAccessToken;
};

const LONGEST_RENEWAL = 5000;

/** The account token, renewed where it has to be. Nothing where that can't be had in a moment. */
export const freshAccountToken = (): AppThunk<Promise<string | undefined>> => async (dispatch, getState) => {
  if (!goodToken(getState())) {
    let stop = () => {};
    const renewal = new Promise<void>((resolve) => {
      stop = store().subscribe(() => goodToken(getState()) && resolve());
    });
    dispatch(handleSetQuarnToken());
    await withTimeout(renewal, LONGEST_RENEWAL).catch(() => {});
    stop();
  }
  return goodToken(getState());
};
