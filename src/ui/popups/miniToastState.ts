import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

export const MINI_TOAST_TYPES = {
  SHOW_MINI_TOAST: 'SNACKBAR/SHOW_MINI_TOAST',
  HIDE_MINI_TOAST: 'SNACKBAR/HIDE_MINI_TOAST',
} as const;

export interface MiniToast {
  /** In the user's language. An empty one shows nothing. */
  message: string;
  /** Milliseconds that it takes to fade out. */
  duration?: number;
  /** Lifts it by this instead of by what the screen's lower edge needs. */
  bottomOffset?: number;
}

export const showMiniToast = createAction(MINI_TOAST_TYPES.SHOW_MINI_TOAST, (toast: MiniToast) => ({
  payload: { ...toast },
}));
export const hideMiniToast = createAction(MINI_TOAST_TYPES.HIDE_MINI_TOAST);

const initialState: MiniToast = { message: '' };

export const miniToastReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(showMiniToast, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(hideMiniToast, () => initialState);
});

export const getMiniToast = (state: RootState) => state.miniToast;
