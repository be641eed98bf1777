import type { UnknownAction } from '@reduxjs/toolkit';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk, RootState } from '@/core/store/types';

export interface Download<Content> {
  request: () => UnknownAction;
  fetch: (state: RootState) => Promise<Content>;
  success: (content: Content) => UnknownAction;
  failure: (error: unknown) => UnknownAction;
  /** What else is due once it has arrived. */
  follow?: AppThunk<unknown>;
}

/**
 * Asks the cloud for something of the signed-in user's. Never fails: the slice keeps the error. What arrives
 * after that user has left is dropped.
 */
export const download =
  <Content>({ request, fetch, success, failure, follow }: Download<Content>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isSameUser = rememberUser(getState);
    dispatch(request());
    const end = await fetch(getState()).then(
      (content) => () => {
        dispatch(success(content));
        if (follow) {
          dispatch(follow);
        }
      },
      (error: unknown) => () => {
        dispatch(failure(error));
      },
    );
    if (isSameUser()) {
      end();
    }
  };
