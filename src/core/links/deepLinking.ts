import { createAction, createReducer, isAnyOf } from '@reduxjs/toolkit';
import type { AppThunk, RootState } from '../store/types';

export const DEEP_LINKING_ACTION_TYPES = {
  SET_PARAMS: 'DEEP_LINKING/SET_PARAMS',
  PUT_BACK: 'DEEP_LINKING/PUT_BACK',
  RESET: 'DEEP_LINKING/RESET',
  STACK_COMPLETED: 'DEEP_LINKING/STACK_COMPLETED',
  SET_DEFERRED_LINK_STATE: 'DEEP_LINKING/SET_DEFERRED_LINK_STATE',
} as const;
export { DEEP_LINKING_ACTION_TYPES as types };

const types = DEEP_LINKING_ACTION_TYPES;

/** What a link says to the screen that it opens. */
export type DeepLinkParams = Record<string, unknown>;

export const navigationStackComplete = createAction(types.STACK_COMPLETED);
export const clearDeepLinkParams = createAction(types.RESET);
const linkTo = (params: DeepLinkParams | undefined, navigationScreen: string) => ({
  payload: { params, navigationScreen },
});
export const setDeepLinkingParams = createAction(types.SET_PARAMS, linkTo);
/** It could not be opened, and waits for the next sign-in. */
export const putBackDeepLink = createAction(types.PUT_BACK, linkTo);
export const setIsDeferredLink = createAction(types.SET_DEFERRED_LINK_STATE, (isDeferredLink: boolean) => ({
  payload: { isDeferredLink },
}));

/** The link that waits until its screen can be shown. */
interface DeepLinkingState {
  /** The first screens are in place; true for the rest of the run once it is. */
  stackCompleted: boolean;
  params?: DeepLinkParams;
  navigationScreen?: string;
  isDeferredLink: boolean;
}

const initialState: DeepLinkingState = { stackCompleted: false, isDeferredLink: false };

export const deepLinkingReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(clearDeepLinkParams, () => ({ ...initialState, stackCompleted: true }))
    .addCase(navigationStackComplete, (state) => {
      state.stackCompleted = true;
    })
    .addCase(setIsDeferredLink, (state, { payload }) => {
      state.isDeferredLink = payload.isDeferredLink;
    })
    .addMatcher(isAnyOf(setDeepLinkingParams, putBackDeepLink), (state, { payload }) => {
      state.params = { ...payload.params };
      state.navigationScreen = payload.navigationScreen;
    });
});

export const getDeepLinkingParams = (state: RootState) => state.deepLinking.params;
export const getDeepLinkingScreen = (state: RootState) => state.deepLinking.navigationScreen;
export const getIsStackCompleted = (state: RootState) => state.deepLinking.stackCompleted;
export const getIsDeferredLink = (state: RootState) => state.deepLinking.isDeferredLink;

export const setNavigationStackComplete = (): AppThunk => (dispatch) => {
  dispatch(navigationStackComplete());
};

export const setDeepLinking =
  (params: DeepLinkParams, navigationScreen: string, isDeferredLink = false): AppThunk =>
  (dispatch) => {
    dispatch(setIsDeferredLink(isDeferredLink));
    dispatch(setDeepLinkingParams(params, navigationScreen));
  };
