import type { UnknownAction } from '@reduxjs/toolkit';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppDispatch, AppThunk, RootState } from '@/core/store/types';

/** Whoever has begun the sync isn't signed in any more. */
class UserLeftError extends Error {}

/** The store for as long as the same user is signed in: a sync may take minutes, and outlive a sign-out. */
export interface OwnStore {
  state(): RootState;
  change(action: UnknownAction | AppThunk<unknown>): void;
  isOwnerThere(): boolean;
}

export const ownStore = (dispatch: AppDispatch, getState: () => RootState): OwnStore => {
  const isOwnerThere = rememberUser(getState);
  const expectOwner = () => {
    if (!isOwnerThere()) {
      throw new UserLeftError('The user has signed out');
    }
  };
  return {
    isOwnerThere,
    state() {
      expectOwner();
      return getState();
    },
    change(action) {
      expectOwner();
      // Thunks and plain actions are two forms of the same call.
      typeof action === 'function' ? dispatch(action) : dispatch(action);
    },
  };
};
