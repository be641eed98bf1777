import { createAction, createReducer, isAnyOf } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { type OverlayType, OverlayTypes } from './overlayTypes';

export const WEATHER_OVERLAY_ACTION_TYPES = {
  SET_IS_WIND_OVERLAY_ENABLED: 'WEATHER_OVERLAY/SET_IS_WIND_OVERLAY_ENABLED',
  TOGGLE_NO_DATA_WARNING: 'WEATHER_OVERLAY/TOGGLE_NO_DATA_WARNING',
  CHANGE_OVERLAY_TYPE: 'WEATHER_OVERLAY/CHANGE_OVERLAY_TYPE',
} as const;
const types = WEATHER_OVERLAY_ACTION_TYPES;

interface WeatherOverlayState {
  /** Over the chart of the present mode; some modes show the weather without this. */
  isWindOverlayEnabled: boolean;
  /** The chosen time lies beyond the forecast. */
  isNoDataWarningEnabled: boolean;
  overlayType: OverlayType;
}

export const setIsWindOverlayEnabled = createAction(
  types.SET_IS_WIND_OVERLAY_ENABLED,
  (isWindOverlayEnabled: boolean) => ({ payload: { isWindOverlayEnabled } }),
);
export const toggleNoDataWarning = createAction(
  types.TOGGLE_NO_DATA_WARNING,
  (isNoDataWarningEnabled: boolean) => ({ payload: { isNoDataWarningEnabled } }),
);
export const changeOverlayType = createAction(types.CHANGE_OVERLAY_TYPE, (overlayType: OverlayType) => ({
  payload: { overlayType },
}));

const initialState: WeatherOverlayState = {
  isWindOverlayEnabled: false,
  isNoDataWarningEnabled: false,
  overlayType: OverlayTypes.WIND,
};

export const weatherOverlayReducer = createReducer(initialState, (builder) => {
  builder.addMatcher(
    isAnyOf(setIsWindOverlayEnabled, toggleNoDataWarning, changeOverlayType),
    (state, { payload }) => ({ ...state, ...payload }),
  );
});

export const getIsWindOverlayEnabled = (state: RootState) => state.weatherOverlay.isWindOverlayEnabled;
export const getIsNoDataWarningEnabled = (state: RootState) => state.weatherOverlay.isNoDataWarningEnabled;
export const getOverlayType = (state: RootState) => state.weatherOverlay.overlayType;
