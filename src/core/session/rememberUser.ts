import type { RootState } from '../store/types';
import { getUserId } from './accountSelectors';

/**
 * Tells later on whether the same user is still signed in. What the cloud answers to one of them must never reach the
 * lists of the next.
 */
export const rememberUser = (getState: () => RootState) => {
  const owner = getUserId(getState());
  return () => getUserId(getState()) === owner && !getState().auth.hasLeft;
};
