import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

export const POPUPS_TYPES = {
  SHOW_HINT: 'POPUPS/TOGGLE_HINT',
  /** Shows the snackbar of the map, not the stack of toasts. */
  SHOW_TOAST: 'POPUPS/TOGGLE_SNACKBAR',
  FIRE_ACTION: 'POPUPS/FIRE_ACTION',
} as const;

/** All texts are in the user's language. */
export interface Snackbar {
  text: string;
  /** The label of its button; without it there is none. */
  actionName?: string;
  /** What the button dispatches: "POPUPS/FIRE_ACTION" unless given. */
  actionType?: string;
  actionPayload?: unknown;
}
export interface Hint {
  text: string;
}
interface PopupsState {
  hint: Hint | null;
  snackbar: Snackbar | null;
}

/** Null hides it. */
export const setShowSnackbar = createAction<Snackbar | null, typeof POPUPS_TYPES.SHOW_TOAST>(
  POPUPS_TYPES.SHOW_TOAST,
);
/** Null hides it. */
export const setShowHint = createAction<Hint | null, typeof POPUPS_TYPES.SHOW_HINT>(POPUPS_TYPES.SHOW_HINT);

export const fireAction = (type: string = POPUPS_TYPES.FIRE_ACTION, payload?: unknown) => ({ type, payload });

const initialState: PopupsState = { hint: null, snackbar: null };

export const popupsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setShowHint, (state, { payload }) => {
      state.hint = payload;
    })
    .addCase(setShowSnackbar, (state, { payload }) => {
      state.snackbar = payload;
    });
});

export const getSnackbar = (state: RootState) => state.popups.snackbar;
export const getHint = (state: RootState) => state.popups.hint;
