import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '../store/types';

/** Remembers for which feature it was explained why it needs the location at all times. */
export const addPermissionDisplayed = createAction('PERMISSIONS/SHOW_MESSAGE', (permission: string) => ({
  payload: { permission },
}));

interface PermissionsState {
  displayed: Record<string, boolean>;
}
const initialState: PermissionsState = { displayed: {} };

export const permissionsReducer = createReducer(initialState, (builder) => {
  builder.addCase(addPermissionDisplayed, (state, { payload }) => {
    state.displayed = { ...state.displayed, [payload.permission]: true };
  });
});

const NONE: Record<string, boolean> = {};
export const getPermissionsDisplayed = (state: RootState) => state.permissions.displayed ?? NONE;
