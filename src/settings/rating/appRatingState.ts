import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

export const AppRatingActionTypes = {
  INCREASE_APP_LAUNCH_COUNTER: 'APP_RATING/INCREASE_APP_LAUNCH_COUNTER',
  SET_RATE_DIALOG_SHOW_TIMESTAMP: 'APP_RATING/SET_RATE_DIALOG_SHOW_TIMESTAMP',
  SET_USER_SATISFACTION_DIALOG_SHOW_TIMESTAMP: 'APP_RATING/SET_USER_SATISFACTION_DIALOG_SHOW_TIMESTAMP',
  SET_USER_SATISFACTION_DIALOG_RESPONSE: 'APP_RATING/SET_USER_SATISFACTION_DIALOG_RESPONSE',
} as const;
const types = AppRatingActionTypes;

type SatisfactionResponse = 'positive' | 'negative';

/** How often the application was started, and what the user thinks of it. Times are ISO 8601 texts. */
interface AppRatingState {
  appLaunchCount: number;
  rateDialogShowTimestamp?: string;
  userSatisfactionDialogShowTimestamp?: string;
  userSatisfactionDialogResponse?: SatisfactionResponse;
}

const withTimestamp = (timestamp: string) => ({ payload: { timestamp } });
export const increaseAppLaunchCounter = createAction(types.INCREASE_APP_LAUNCH_COUNTER);
export const setRateDialogShowTimestamp = createAction(types.SET_RATE_DIALOG_SHOW_TIMESTAMP, withTimestamp);
export const setUserSatisfactionDialogShowTimestamp = createAction(
  types.SET_USER_SATISFACTION_DIALOG_SHOW_TIMESTAMP,
  withTimestamp,
);
export const setUserSatisfactionDialogResponse = createAction(
  types.SET_USER_SATISFACTION_DIALOG_RESPONSE,
  (response: SatisfactionResponse) => ({ payload: { response } }),
);

const initialState: AppRatingState = { appLaunchCount: 0 };

export const appRatingReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(increaseAppLaunchCounter, (state) => {
      state.appLaunchCount += 1;
    })
    .addCase(setRateDialogShowTimestamp, (state, { payload }) => {
      state.rateDialogShowTimestamp = payload.timestamp;
    })
    .addCase(setUserSatisfactionDialogShowTimestamp, (state, { payload }) => {
      state.userSatisfactionDialogShowTimestamp = payload.timestamp;
    })
    .addCase(setUserSatisfactionDialogResponse, (state, { payload }) => {
      state.userSatisfactionDialogResponse = payload.response;
    });
});

export const getAppLaunchCount = (state: RootState) => state.appRating.appLaunchCount;
export const getUserSatisfactionDialogShowTimestamp = (state: RootState) =>
  state.appRating.userSatisfactionDialogShowTimestamp;
export const getUserSatisfactionDialogResponse = (state: RootState) =>
  state.appRating.userSatisfactionDialogResponse;
