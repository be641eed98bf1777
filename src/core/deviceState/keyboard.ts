import { createAction, createReducer } from '@reduxjs/toolkit';
import { platform } from '@/platform';
import type { AppThunk, RootState } from '../store/types';

export const setKeyboardHeight = createAction('KEYBOARD/SET_HEIGHT', (height: number) => ({
  payload: { height },
}));
export const setKeyboardIsOpen = createAction('KEYBOARD/SET_IS_OPEN', (isOpen: boolean) => ({
  payload: { isOpen },
}));

interface KeyboardState {
  /** Points, as last measured; absent until the keyboard has been shown once. */
  height?: number;
  isOpen: boolean;
}
const initialState: KeyboardState = { isOpen: false };

export const keyboardReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setKeyboardHeight, (state, { payload }) => {
      state.height = payload.height;
    })
    .addCase(setKeyboardIsOpen, (state, { payload }) => {
      state.isOpen = payload.isOpen;
    });
});

export const getKeyboardHeightOffset = (state: RootState) => state.keyboard.height;
export const getKeyboardIsOpen = (state: RootState) => state.keyboard.isOpen;

/** Listens for the life of the process; the answer ends it where a test ends a run. */
export const setKeyboardStateListener = (): AppThunk<() => void> => (dispatch, getState) => {
  const { keyboard, device } = platform();
  const stopShown = keyboard.onShown((top) => {
    if (!getKeyboardIsOpen(getState())) {
      dispatch(setKeyboardHeight(keyboard.windowHeight() - top + device.statusBarHeight()));
      dispatch(setKeyboardIsOpen(true));
    }
  });
  const stopHidden = keyboard.onHidden(() => dispatch(setKeyboardIsOpen(false)));
  return () => {
    stopShown();
    stopHidden();
  };
};
