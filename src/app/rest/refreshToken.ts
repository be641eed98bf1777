import { storeTokensData } from '@/account/tokenStorage';
import { platform } from '@/platform';
import { SERVICE_KEYS } from '../buildSettings';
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

export const refreshToken =
  (locale: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const current = getUserRefreshToken(getState());
    if (!current) {
      return;
    }
    dispatch(refreshUserTokenRequest());
    try {
      const { access_token: token, refresh_token: nextRefreshToken } = await callRefreshToken(
        current,
        locale,
      );
      const tokenTimestamp = getJWTTokenTimestamp(token);
      dispatch(refreshUserTokenSuccess(token, nextRefreshToken, tokenTimestamp));
      // The old refresh token may be used up. Without the new one the next start would end the session.
      await storeTokensData({ token, refreshToken: nextRefreshToken, tokenTimestamp }).catch(() => {});
    } catch (error) {
      dispatch(refreshUserTokenFailure(error));
    }
  };
