import { withTimeout } from '@/measures/time';
import { platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import { SERVICE_KEYS } from '../config/buildSettings';
import { rememberUser } from '../session/rememberUser';
import { clearTokensData, storeTokensData } from '../session/tokenStorage';
import { perRun } from '../store/holder';
import type { AppThunk } from '../store/types';
import { checkStatus } from './answer';
import { API } from './apiList';
import { getJWTTokenTimestamp } from './jwt';
import { fetchOpts, HTTP_METHODS } from './options';
import {
  getUserRefreshToken,
  refreshUserTokenFailure,
  refreshUserTokenRequest,
  refreshUserTokenSuccess,
} from './userTokens';

export interface RenewalFailure {
  error: unknown;
}

interface RefreshAnswer {
  access_token: string;
  refresh_token: string;
}

/** Sent without the repetition of other requests: any failure of it is a failed refresh. */
export const callRefreshToken = async (refreshToken: string, locale: string): Promise<RefreshAnswer> => {
  const { method, headers, body } = fetchOpts({
    method: HTTP_METHODS.POST,
    body: {
      grant_type: 'refresh_token',
      refresh_token: refreshToken,
      client_id: SERVICE_KEYS.tokenClientId,
      locale,
    },
  });
  return checkStatus(await platform().http(`${API.OAUTH}/tokens`, { method, headers, body }));
};

const takeIn = ({ access_token, refresh_token }: RefreshAnswer) => {
  if (!access_token) {
    throw new Error('The token service answered without a token');
  }
  return refreshUserTokenSuccess(access_token, refresh_token, getJWTTokenTimestamp(access_token));
};

/** What arrives after that user has left is dropped. */
const renewToken =
  (locale: string): AppThunk<Promise<RenewalFailure | undefined>> =>
  async (dispatch, getState) => {
    const current = getUserRefreshToken(getState());
    if (!current) {
      return;
    }
    const isSameUser = rememberUser(getState);
    const hasLeft = () => !getUserRefreshToken(getState()) || !isSameUser();

    dispatch(refreshUserTokenRequest());
    const end = await callRefreshToken(current, locale).then(takeIn).catch(refreshUserTokenFailure);
    if (hasLeft()) {
      return;
    }
    dispatch(end);
    if (!refreshUserTokenSuccess.match(end)) {
      return end.payload;
    }
    // The old refresh token may be used up. Without the new one the next start would end the session.
    const { token, refreshToken: next, timestamp } = end.payload;
    await storeTokensData({ token, refreshToken: next, tokenTimestamp: timestamp }).catch(() => {});
    if (!getUserRefreshToken(getState())) {
      await clearTokensData().catch(() => {});
    }
  };

const inTurn = perRun(() => createTurns());
/** The next one doesn't wait longer for an answer that may never come. */
const LONGEST_TURN = 10_000;

/**
 * Never fails, but tells what went wrong. A refresh token may be good for one use: of several refreshes at a time,
 * each begins with the token that the one before has brought.
 */
export const refreshToken =
  (locale: string): AppThunk<Promise<RenewalFailure | undefined>> =>
  (dispatch) =>
    new Promise((resolve) => {
      inTurn()(() => {
        const renewal = dispatch(renewToken(locale));
        resolve(renewal);
        return withTimeout(renewal, LONGEST_TURN);
      }).catch(() => {});
    });
