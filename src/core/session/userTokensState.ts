import { createReducer } from '@reduxjs/toolkit';
import * as actions from '../rest/userTokens';

interface UserTokensState extends actions.TokensData {
  isLoading: boolean;
  error?: unknown;
}

const initialState: UserTokensState = { isLoading: false };

export const userTokensReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(actions.saveUserTokens, (state, { payload }) => {
      state.token = payload.token;
      state.refreshToken = payload.refreshToken;
      state.tokenTimestamp = payload.tokenTimestamp;
      state.quarnTokenData = payload.quarnTokenData;
    })
    .addCase(actions.setUserToken, (state, { payload }) => {
      state.token = payload.token;
      state.refreshToken = payload.tokenRefreshToken;
    })
    .addCase(actions.clearUserTokens, () => initialState)
    .addCase(actions.refreshUserTokenRequest, (state) => {
      state.isLoading = true;
      state.error = undefined;
    })
    .addCase(actions.refreshUserTokenSuccess, (state, { payload }) => {
      state.isLoading = false;
      state.token = payload.token;
      state.refreshToken = payload.refreshToken;
      state.tokenTimestamp = payload.timestamp;
    })
    .addCase(actions.refreshUserTokenFailure, (state, { payload }) => {
      state.isLoading = false;
      state.error = payload.error;
    })
    .addCase(actions.refreshUserQuarnTokenSuccess, (state, { payload }) => {
      state.quarnTokenData = { ...state.quarnTokenData, ...payload };
    });
});
