import { createAction, createReducer, isAnyOf } from '@reduxjs/toolkit';
import type { OutboxKind } from '@/core/outbox/outboxKinds';
import type { OfflineDescription } from '@/core/outbox/queuedChange';
import { restored } from '@/core/persistence/restoreAction';
import { AUTH_ACTION_TYPES } from '@/core/session/authActions';
import { SIGN_INS } from '@/core/session/sessionStarts';
import type { User } from '@/core/session/user';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import {
  HELP,
  MAIN_MENU,
  MANAGE_DEVICES,
  ON_BOARDING,
  OPEN_CHART,
  PLAN_MODE,
  PRT,
  SETTINGS,
  WEATHER,
} from './hintKeys';

/** By hint, whether the user has seen it. */
export type SeenHints = Record<string, boolean>;

export const HINTS_ACTION_TYPES = {
  SET_HINT_VIEWED_REQUEST: 'HINTS/SET_HINT_VIEWED_REQUEST',
  SET_HINT_VIEWED_SUCCESS: 'HINTS/SET_HINT_VIEWED_SUCCESS',
  SET_HINT_VIEWED_FAILURE: 'HINTS/SET_HINT_VIEWED_FAILURE',
  RESET_HINTS_REQUEST: 'HINTS/RESET_HINTS_REQUEST',
  RESET_HINTS_SUCCESS: 'HINTS/RESET_HINTS_SUCCESS',
  RESET_HINTS_FAILURE: 'HINTS/RESET_HINTS_FAILURE',
  SET_VISIBLE_HINT: 'HINTS/SET_VISIBLE_HINT',
  SET_VISIBLE_HINT_IN_CURRENT_SESSION: 'HINTS/SET_VISIBLE_HINT_IN_CURRENT_SESSION',
  HIDE_VISIBLE_HINT: 'HINTS/HIDE_VISIBLE_HINT',
  UPDATE_OVERLAY_SEEN_COUNT: 'HINTS/UPDATE_OVERLAY_SEEN_COUNT',
  UPDATE_HINTS_ROLLBACK: 'HINTS/UPDATE_HINTS_ROLLBACK',
} as const;
const types = HINTS_ACTION_TYPES;

/** Stays on this phone unless it comes with a request for the account. */
export const hintViewedRequest = createAction(
  types.SET_HINT_VIEWED_REQUEST,
  (hints: SeenHints, offline?: OfflineDescription) => ({
    payload: { hints },
    meta: offline ? { offline } : {},
  }),
);
export const hintViewedSuccess = createAction(types.SET_HINT_VIEWED_SUCCESS, (hints?: SeenHints) => ({
  payload: { hints },
}));
export const hintViewedFailure = createAction(types.SET_HINT_VIEWED_FAILURE);
export const resetHintsRequest = createAction(types.RESET_HINTS_REQUEST);
export const resetHintsSuccess = createAction(types.RESET_HINTS_SUCCESS, (user: User) => ({
  payload: { user },
}));
export const resetHintsFailure = createAction(types.RESET_HINTS_FAILURE);
const withHint = (hint: string) => ({ payload: { hint } });
export const setVisibleHint = createAction(types.SET_VISIBLE_HINT, withHint);
export const setVisibleHintInCurrentSession = createAction(
  types.SET_VISIBLE_HINT_IN_CURRENT_SESSION,
  withHint,
);
export const hideVisibleHint = createAction(types.HIDE_VISIBLE_HINT);
export const updateOverlaySeenCount = createAction(types.UPDATE_OVERLAY_SEEN_COUNT, (count: number) => ({
  payload: { count },
}));
export const updateHintsRollback = createAction(types.UPDATE_HINTS_ROLLBACK, (hints: SeenHints) => ({
  payload: {},
  meta: { hints },
}));

interface HintsState {
  isLoading: boolean;
  visibleHint?: string;
  /** One hint that comes by itself is enough until the next start. */
  isHintViewedInCurrentSession: boolean;
  /** Something asked for the visible hint. */
  isHintTriggeredManually: boolean;
  hints: SeenHints;
}

/** A tip of the route editor, which draws it itself. */
const ROUTE_POINT_DRAG = 'route_point_drag';
const FIRST_HINTS = [
  MAIN_MENU,
  PLAN_MODE,
  SETTINGS,
  ON_BOARDING,
  OPEN_CHART,
  PRT,
  MANAGE_DEVICES,
  HELP,
  WEATHER,
  ROUTE_POINT_DRAG,
];
export const nothingSeen: SeenHints = Object.fromEntries(FIRST_HINTS.map((hint) => [hint, false]));

const untouched = {
  isLoading: false,
  visibleHint: undefined,
  isHintViewedInCurrentSession: false,
  isHintTriggeredManually: false,
};
const initialState: HintsState = { ...untouched, hints: nothingSeen };

/** Every answer that brings the whole account record. */
const USER_ANSWERS = [...SIGN_INS, AUTH_ACTION_TYPES.GET_USER_SUCCESS];

const flagsOf = (stored: Record<string, unknown>): SeenHints =>
  Object.fromEntries(Object.entries(stored).map(([hint, seen]) => [hint, Boolean(seen)]));

/** The account's flags win. An early version stored one without a name. */
const withAccountFlags = (state: HintsState, user: unknown): HintsState => {
  if (!isRecord(user) || !isRecord(user.features_accessed)) {
    return state;
  }
  const { null: _nameless, ...flags } = flagsOf(user.features_accessed);
  return { ...state, hints: { ...state.hints, ...flags } };
};

export const hintsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(hideVisibleHint, (state) => ({ ...state, visibleHint: undefined }))
    .addCase(hintViewedRequest, (state, { payload }) => ({
      ...state,
      visibleHint: undefined,
      hints: { ...payload.hints },
    }))
    .addCase(updateHintsRollback, (state, { meta }) => ({
      ...state,
      hints: meta.hints,
      isLoading: false,
      isHintTriggeredManually: false,
    }))
    .addCase(resetHintsRequest, (state) => ({ ...state, isLoading: true }))
    .addCase(resetHintsFailure, (state) => ({ ...state, isLoading: false }))
    .addCase(resetHintsSuccess, () => initialState)
    .addCase(setVisibleHint, (state, { payload: { hint } }) => ({
      ...state,
      hints: { ...state.hints, [hint]: false },
      visibleHint: hint,
      isHintTriggeredManually: true,
    }))
    .addCase(setVisibleHintInCurrentSession, (state, { payload: { hint } }) => ({
      ...state,
      hints: { ...state.hints, [hint]: false },
      visibleHint: hint,
      isHintViewedInCurrentSession: true,
    }))
    .addCase(restored, (state, { payload }) =>
      isRecord(payload.hints) && isRecord(payload.hints.hints)
        ? { ...untouched, hints: flagsOf(payload.hints.hints) }
        : state,
    )
    .addMatcher(isAnyOf(hintViewedSuccess, hintViewedFailure), (state) => ({
      ...state,
      isLoading: false,
      isHintTriggeredManually: false,
    }))
    .addMatcher(
      (action): action is { type: string; payload?: unknown } => USER_ANSWERS.includes(action.type),
      (state, { payload }) => withAccountFlags(state, isRecord(payload) ? payload.user : undefined),
    );
});

export const getHintsStatus = (state: RootState) => state.hints.hints;
export const getHintByKey = (state: RootState, key: string): boolean | undefined => state.hints.hints?.[key];
export const getVisibleHint = (state: RootState) => state.hints.visibleHint;
export const getIsHintViewedInCurrentSession = (state: RootState) => state.hints.isHintViewedInCurrentSession;
export const getIsHintTriggeredManually = (state: RootState) => state.hints.isHintTriggeredManually;
export const getIsHintLoading = (state: RootState) => state.hints.isLoading;

export const outboxHints: OutboxKind = {
  changes: { [types.SET_HINT_VIEWED_REQUEST]: { isOwnCount: () => true } },
};
