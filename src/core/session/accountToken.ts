import { withTimeout } from '@/measures/time';
import { platform } from '@/platform';
import { lostNetwork } from '@/platform/http/lostNetwork';
import { APP_SCHEME, TELVAR } from '../config';
import { IS_TEST_BUILD } from '../config/buildSettings';
import {
  getUserQuarnData,
  refreshUserQuarnTokenRequest,
  refreshUserQuarnTokenSuccess,
} from '../rest/userTokens';
import { perRun } from '../store/holder';
import type { AppThunk } from '../store/types';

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

/** Whoever waits for the renewal that is under way. */
const waiting = perRun(() => new Set<(isRefused: boolean) => void>());

/** Whoever renews the account token says here how that has ended, once its action is out. */
export const endRenewal = (isRefused: boolean) => {
  for (const end of waiting()) end(isRefused);
  waiting().clear();
};

const renewed = () =>
  new Promise<boolean>((resolve) => {
    waiting().add(resolve);
  });

/** Milliseconds. The account service may want to see the user again meanwhile. */
const LONGEST_RENEWAL = 180_000;

/**
 * The account token, renewed where it has to be, and after a service has refused the one that is there. Nothing where the
 * account service gives no other. While that can't be asked, this fails as a request that nobody has answered.
 */
export const freshAccountToken =
  (refused?: string): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState) => {
    const goodToken = () => {
      const known = getUserQuarnData(getState());
      const { quarnAccessToken, quarnAccessTokenExpirationDate, quarnAccessTokenArrival } = known ?? {};
      const isExpired = isQuarnTokenExpired(quarnAccessTokenExpirationDate, quarnAccessTokenArrival);
      return (isExpired && !IS_TEST_BUILD) || quarnAccessToken === refused ? undefined : quarnAccessToken;
    };
    if (!goodToken() && !IS_TEST_BUILD) {
      const ended = renewed();
      dispatch(refreshUserQuarnTokenRequest());
      const isRefused = await withTimeout(ended, LONGEST_RENEWAL).catch(() => false);
      if (!isRefused && !goodToken()) {
        throw lostNetwork(new Error('The account token could not be renewed'));
      }
    }
    return goodToken();
  };
