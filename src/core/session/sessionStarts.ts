import type { Action } from '@reduxjs/toolkit';
import { PERSIST_REHYDRATE } from '../persistence/restoreAction';
import { AUTH_ACTION_TYPES, type loginSuccess } from './authActions';

/** Somebody has signed in, or up. Each brings the whole record of the account. */
export const SIGN_INS: string[] = [
  AUTH_ACTION_TYPES.SIGNUP_SUCCESS,
  AUTH_ACTION_TYPES.SIGNUP_FACEBOOK_SUCCESS,
  AUTH_ACTION_TYPES.LOGIN_SUCCESS,
  AUTH_ACTION_TYPES.LOGIN_FACEBOOK_SUCCESS,
];

export const isSignIn = (action: Action): action is ReturnType<typeof loginSuccess> =>
  SIGN_INS.some((type) => type === action.type);

/** The same, and a launch, which may find somebody signed in. */
export const SESSION_STARTS = [...SIGN_INS, PERSIST_REHYDRATE];
