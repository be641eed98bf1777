import { isAction, type UnknownAction } from '@reduxjs/toolkit';
import { TIME } from '@/core/config';
import type { Item } from '@/core/items/item';
import { perRun } from '@/core/store/holder';
import type { AppMiddleware, RootState } from '@/core/store/types';
import { ageOf } from '@/measures/time';
import { isRecord } from '@/platform/isRecord';
import { getAppLaunchCount, getUserSatisfactionDialogShowTimestamp } from './appRatingState';
import { showUserSatisfactionDialog } from './satisfactionDialog';
import { isUnderWay } from './underWay';

/** The actions that save an item, with the list in which it is from then on. */
const SAVING: Partial<Record<string, (state: RootState) => readonly Item[]>> = {
  'PLACES/POST_PLACE_REQUEST': ({ places }) => places.places,
  'ROUTES/POST_ROUTE_REQUEST': ({ routes }) => routes.routes,
  'TRACKS/POST_TRACK_REQUEST': ({ tracks }) => tracks.tracks,
};

/** Somebody who has just saved something new of their own has a moment. Who changes what they have is at work. */
const isNewItem = (action: UnknownAction, before: RootState) => {
  const id = isRecord(action.payload) ? action.payload._id : undefined;
  const known = SAVING[action.type]?.(before);
  return known !== undefined && !known.some(({ _id }) => _id !== undefined && _id === id);
};

const LEAST_LAUNCHES = 5;
/** Milliseconds. */
const PAUSE_AFTER_ANSWER = 3 * TIME.MONTH * 1000;
const DELAY = 3000;

const isDue = (state: RootState) => {
  const answered = getUserSatisfactionDialogShowTimestamp(state);
  return (
    getAppLaunchCount(state) >= LEAST_LAUNCHES &&
    (answered === undefined || ageOf(answered) > PAUSE_AFTER_ANSWER)
  );
};

/** Several new items in a row bring one question. */
const waiting = perRun(() => ({ isAsked: false }));

/** Asks users now and then whether they like the application. */
export const appRating: AppMiddleware =
  ({ getState }) =>
  (next) =>
  (action) => {
    const isNew = isAction(action) && isNewItem(action, getState());
    const result = next(action);
    const question = waiting();
    if (isNew && !question.isAsked && isDue(getState())) {
      question.isAsked = true;
      setTimeout(() => {
        question.isAsked = false;
        // Of who is busy at sea, the next new item asks again.
        if (isDue(getState()) && !isUnderWay(getState())) {
          showUserSatisfactionDialog();
        }
      }, DELAY);
    }
    return result;
  };
