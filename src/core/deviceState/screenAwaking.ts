import { isAction } from '@reduxjs/toolkit';
import { platform } from '@/platform';
import { LOCATION_TYPES } from '../location/locationState';
import { AUTH_ACTION_TYPES } from '../session/authActions';
import { getUserSettings } from '../settings/selectors';
import { perRun, store } from '../store/holder';
import type { AppMiddleware, RootState } from '../store/types';

const CHANGING: string[] = [
  AUTH_ACTION_TYPES.PUT_USER_REQUEST,
  AUTH_ACTION_TYPES.GET_USER_SUCCESS,
  LOCATION_TYPES.ON_BACKGROUND_STATE_CHANGE,
];

/** Works that a phone would end in its sleep. */
const works = perRun(() => ({ count: 0 }));

const apply = (state: RootState) => {
  platform().keepAwake(works().count > 0 || getUserSettings(state).overrideDeviceAutolock);
};

/** Keeps the screen on, whatever its user has set, until the answer is called. */
export const holdAwake = () => {
  works().count += 1;
  apply(store().getState());
  return () => {
    works().count -= 1;
    apply(store().getState());
  };
};

/** Keeps the screen on while the user wants it so: a chart that goes dark under way is no help. */
export const screenAwaking: AppMiddleware =
  ({ getState }) =>
  (next) =>
  (action) => {
    const result = next(action);
    if (isAction(action) && CHANGING.includes(action.type)) {
      apply(getState());
    }
    return result;
  };
