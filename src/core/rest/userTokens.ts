import { createAction } from '@reduxjs/toolkit';
import type { RootState } from '../store/types';

/** Tokens of the account service, with the claims of its identity token. */
export interface QuarnTokenData {
  quarnAccessToken?: string;
  quarnRefreshToken?: string;
  quarnAccessTokenExpirationDate?: string;
  /** In milliseconds since 1970. */
  quarnAccessTokenArrival?: number;
  sub?: string;
  amr?: string[];
  /** The text of a JSON boolean. */
  has_brand_account?: string;
  [claim: string]: unknown;
}

export interface TokensData {
  token?: string;
  refreshToken?: string;
  /** Seconds since 1970; 0 when the token can't be read, the empty text when none was stored. */
  tokenTimestamp?: number | '';
  quarnTokenData?: QuarnTokenData;
}

export const USER_TOKENS_ACTION_TYPES = {
  SAVE_USER_TOKENS: 'USER_TOKENS/SAVE',
  REFRESH_USER_TOKEN_REQUEST: 'USER_TOKENS/REFRESH_REQUEST',
  REFRESH_USER_TOKEN_SUCCESS: 'USER_TOKENS/REFRESH_SUCCESS',
  REFRESH_USER_TOKEN_FAILURE: 'USER_TOKENS/REFRESH_FAILURE',
  REFRESH_USER_QUARN_TOKEN_REQUEST: 'USER_TOKENS/QUARN_TOKEN_REQUEST',
  REFRESH_USER_QUARN_TOKEN_SUCCESS: 'USER_TOKENS/QUARN_TOKEN_SUCCESS',
  REFRESH_USER_QUARN_TOKEN_FAILURE: 'USER_TOKENS/QUARN_TOKEN_FAILURE',
  SET_USER_TOKEN: 'USER_TOKENS/SET_TOKEN',
  CLEAR_USER_TOKENS: 'USER_TOKENS/CLEAR_TOKENS',
} as const;
const types = USER_TOKENS_ACTION_TYPES;

export const saveUserTokens = createAction<TokensData, typeof types.SAVE_USER_TOKENS>(types.SAVE_USER_TOKENS);
export const refreshUserTokenRequest = createAction(types.REFRESH_USER_TOKEN_REQUEST);
export const refreshUserTokenSuccess = createAction(
  types.REFRESH_USER_TOKEN_SUCCESS,
  (token: string, refreshToken: string, timestamp: number | undefined) => ({
    payload: { token, refreshToken, timestamp },
  }),
);
export const refreshUserTokenFailure = createAction(types.REFRESH_USER_TOKEN_FAILURE, (error: unknown) => ({
  payload: { error },
}));
export const refreshUserQuarnTokenRequest = createAction(types.REFRESH_USER_QUARN_TOKEN_REQUEST);
export const refreshUserQuarnTokenSuccess = createAction(
  types.REFRESH_USER_QUARN_TOKEN_SUCCESS,
  (
    quarnAccessToken?: string,
    quarnRefreshToken?: string,
    quarnAccessTokenExpirationDate?: string,
    quarnAccessTokenArrival?: number,
  ) => ({
    payload: {
      quarnAccessToken,
      quarnRefreshToken,
      quarnAccessTokenExpirationDate,
      quarnAccessTokenArrival,
    },
  }),
);
export const refreshUserQuarnTokenFailure = createAction(
  types.REFRESH_USER_QUARN_TOKEN_FAILURE,
  (error: unknown) => ({ payload: { error } }),
);
export const setUserToken = createAction(
  types.SET_USER_TOKEN,
  (token: string, tokenRefreshToken: string) => ({
    payload: { token, tokenRefreshToken },
  }),
);
export const clearUserTokens = createAction(types.CLEAR_USER_TOKENS);

export const getUserToken = (state: RootState): string => state.userTokens?.token ?? '';
export const getUserRefreshToken = (state: RootState) => state.userTokens.refreshToken;
export const getUserTokenTimestamp = (state: RootState) => state.userTokens.tokenTimestamp;
export const getUserQuarnData = (state: RootState) => state.userTokens.quarnTokenData;
