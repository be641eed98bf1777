import { isAction } from '@reduxjs/toolkit';
import { platform } from '@/platform';
import { LOCATION_TYPES } from '../location/locationState';
import { AUTH_ACTION_TYPES } from '../session/authActions';
import { getUserSettings } from '../settings/selectors';
import type { AppMiddleware } from '../store/types';

const CHANGING: string[] = [
  AUTH_ACTION_TYPES.PUT_USER_REQUEST,
  AUTH_ACTION_TYPES.GET_USER_SUCCESS,
  LOCATION_TYPES.ON_BACKGROUND_STATE_CHANGE,
];

/** Keeps the screen on while the user wants it so: a chart that goes dark under way is no help. */
export const screenAwaking: AppMiddleware =
  ({ getState }) =>
  (next) =>
  (action) => {
    const result = next(action);
    if (isAction(action) && CHANGING.includes(action.type)) {
      platform().keepAwake(getUserSettings(getState()).overrideDeviceAutolock);
    }
    return result;
  };
