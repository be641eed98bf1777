import { createReducer } from '@reduxjs/toolkit';
import { isRecord } from '@/platform/isRecord';
import { committed, rolledBack } from '../outbox/queuedChange';
import { laidOver } from '../persistence/laidOver';
import { restored } from '../persistence/restoreAction';
import * as actions from './authActions';
import { AUTH_ACTION_TYPES as types } from './authActions';
import { putBoatInfoSuccess } from './boatActions';
import type { User } from './user';

interface AuthState {
  user?: User;
  loginTypesAvailable: string[];
  isLoading: boolean;
  error?: unknown;
  installId?: string;
  userCountry?: string;
  /** Somebody has signed out. Their record stays until all that needs it has ended. */
  hasLeft?: boolean;
}

const initialState: AuthState = { loginTypesAvailable: [], isLoading: false };

/** Earlier versions kept tokens in this slice, and stored copies may still hold them. */
const STRAY_TOKEN_FIELDS = ['token', 'tokenRefreshToken', 'tokenTimestamp', 'userQuarnData'];
const withoutTokens = <State extends object>(state: State): State => {
  const clean = { ...state };
  for (const field of STRAY_TOKEN_FIELDS) {
    Reflect.deleteProperty(clean, field);
  }
  return clean;
};

const start = (state: AuthState) => {
  state.isLoading = true;
  state.error = undefined;
};
const takeUser = (state: AuthState, { payload }: { payload: { user?: User } }) => {
  state.isLoading = false;
  state.hasLeft = false;
  state.user = payload.user;
};
const takeError = (state: AuthState, { payload }: { payload: { error: unknown } }) => {
  state.isLoading = false;
  state.error = payload.error;
};

export const authReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(actions.loginRequest, (state, { payload }) => {
      start(state);
      // The phone may still hold this user's places and changes: whoever comes in must not get somebody else's.
      const _id = state.user?._id;
      state.user = { _id, email: payload.email, password: payload.password };
    })
    .addCase(actions.loginFacebookRequest, start)
    .addCase(actions.signupFacebookRequest, start)
    .addCase(actions.getUserRequest, start)
    .addCase(actions.loginSuccess, takeUser)
    .addCase(actions.loginFacebookSuccess, takeUser)
    .addCase(actions.signupSuccess, takeUser)
    .addCase(actions.signupFacebookSuccess, takeUser)
    .addCase(actions.getUserSuccess, takeUser)
    .addCase(putBoatInfoSuccess, takeUser)
    .addCase(actions.loginFailure, takeError)
    .addCase(actions.loginFacebookFailure, takeError)
    .addCase(actions.signupFacebookFailure, takeError)
    .addCase(actions.getUserFailure, takeError)
    .addCase(actions.setUserCredentials, (state, { payload }) => {
      state.isLoading = false;
      state.user = { ...state.user, email: payload.email, password: payload.password };
    })
    .addCase(actions.putUserRequest, (state, { payload }) => {
      state.user = payload.user;
    })
    .addCase(actions.setInstallId, (state, { payload }) => {
      state.installId = payload.installId;
    })
    .addCase(actions.setUserCountry, (state, { payload }) => {
      state.userCountry = payload.userCountry;
    })
    .addCase(actions.logoutSuccess, (_state, { payload }) => ({
      ...initialState,
      user: payload.user,
      hasLeft: true,
    }))
    .addCase(actions.wipeUserData, (state) => {
      state.user = undefined;
    })
    .addCase(actions.clearTokensDataInAuthStore, (state) => withoutTokens(state))
    .addCase(restored, (state, { payload }) => {
      const stored = laidOver(state, payload.auth);
      // What needed the record of whoever has left ended with the last run.
      return { ...stored, isLoading: false, user: stored.hasLeft ? undefined : stored.user };
    })
    .addMatcher(committed<User>(types.PUT_USER_SUCCESS), (state, { payload }) => {
      // An answer without a body reads as an empty record, which would leave nobody signed in.
      if (payload._id) {
        state.user = payload;
      }
    })
    .addMatcher(rolledBack<{ user?: User }>(types.PUT_USER_ROLLBACK), (state, { payload, meta }) => {
      state.isLoading = false;
      state.error = payload;
      state.user = meta.user;
    })
    .addMatcher(rolledBack<{ user?: User }>(types.GET_USER_ROLLBACK), (state, { payload, meta }) => {
      state.isLoading = false;
      state.error = isRecord(payload) ? payload.error : undefined;
      state.user = meta.user ?? state.user;
    });
});
