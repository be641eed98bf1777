import { isAction } from '@reduxjs/toolkit';
import { TIME } from '@/core/config';
import type { AppMiddleware, RootState } from '@/core/store/types';
import { showUserSatisfactionDialog } from '@/ui/dialogs/satisfactionDialog';
import { getAppLaunchCount, getUserSatisfactionDialogShowTimestamp } from './appRatingState';

/** Somebody who has just saved something of their own has a moment. */
const SAVING = ['PLACES/POST_PLACE_REQUEST', 'ROUTES/POST_ROUTE_REQUEST', 'TRACKS/POST_TRACK_REQUEST'];

const LEAST_LAUNCHES = 5;
/** Milliseconds. */
const PAUSE_AFTER_ANSWER = 3 * TIME.MONTH * 1000;
const DELAY = 3000;

const isDue = (state: RootState) => {
  const answered = getUserSatisfactionDialogShowTimestamp(state);
  return (
    getAppLaunchCount(state) >= LEAST_LAUNCHES &&
    (answered === undefined || Date.now() - Date.parse(answered) > PAUSE_AFTER_ANSWER)
  );
};

/** Asks users now and then whether they like the application. */
export const appRating: AppMiddleware =
  ({ getState }) =>
  (next) =>
  (action) => {
    const result = next(action);
    if (isAction(action) && SAVING.includes(action.type) && isDue(getState())) {
      setTimeout(showUserSatisfactionDialog, DELAY);
    }
    return result;
  };
