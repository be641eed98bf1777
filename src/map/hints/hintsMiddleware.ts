import { isAction } from '@reduxjs/toolkit';
import type { AppMiddleware } from '@/core/store/types';
import { getHintConfiguration } from './hintConfiguration';
import { manuallySetHints } from './hintKeys';
import { getHintFromEntryAction, getHintFromExitAction, isFoundExitHintSetManually } from './hintMatching';
import { setVisibleHintInCurrentSession } from './hintsState';
import { setHintViewed } from './seenHints';

/** Shows a hint when its moment comes, and ticks off what the user has found. */
export const hintsMiddleware: AppMiddleware = (store) => (next) => (action) => {
  const result = next(action);
  if (!isAction(action)) {
    return result;
  }
  // Read once: the dispatches below come through here again and change it.
  const { hints, visibleHint, isHintViewedInCurrentSession, isHintTriggeredManually } =
    store.getState().hints;
  const view = (key: string | undefined) =>
    store.dispatch(setHintViewed(key, key !== undefined && hints[key] === false));

  const found = getHintFromExitAction(getHintConfiguration(), action);
  if (found && !isHintTriggeredManually) {
    view(found);
  }
  if (found && isFoundExitHintSetManually(found, manuallySetHints)) {
    view(visibleHint);
  }

  const entered = isHintViewedInCurrentSession
    ? undefined
    : getHintFromEntryAction(getHintConfiguration(), action);
  if (entered && hints[entered.label] === false) {
    store.dispatch(setVisibleHintInCurrentSession(entered.label));
  }
  return result;
};
