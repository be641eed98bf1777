import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

const HINTS_BUNDLE_ACTION_TYPES = {
  SET_VISIBLE_HINTS_BUNDLE: 'HINTS_BUNDLE/SET_VISIBLE_HINTS_BUNDLE',
  ADD_HINT_TO_BUNDLE: 'HINTS_BUNDLE/ADD_HINT_TO_BUNDLE',
  REMOVE_HINT_FROM_BUNDLE: 'HINTS_BUNDLE/REMOVE_HINT_FROM_BUNDLE',
  START_WAYPOINTS_HINTS_GUIDE: 'HINTS_BUNDLE/START_WAYPOINTS_HINTS_GUIDE',
  START_RURO_HINTS_GUIDE: 'HINTS_BUNDLE/START_RURO_HINTS_GUIDE',
  START_WEATHER_OVERLAY_HINTS_GUIDE: 'HINTS_BUNDLE/START_WEATHER_OVERLAY_HINTS_GUIDE',
  START_GOODWEATHER_HH_HINTS_GUIDE: 'HINTS_BUNDLE/START_GOODWEATHER_HH_HINTS_GUIDE',
  START_WINDOVERLAY_TIMELINE_HINTS_GUIDE: 'HINTS_BUNDLE/START_WINDOVERLAY_TIMELINE_HINTS_GUIDE',
  START_TRAFFIC_HINTS_GUIDE: 'HINTS_BUNDLE/START_TRAFFIC_HINTS_GUIDE',
} as const;
const types = HINTS_BUNDLE_ACTION_TYPES;

export const setHintsBundle = createAction(types.SET_VISIBLE_HINTS_BUNDLE, (hintsBundle: string[]) => ({
  payload: { hintsBundle },
}));
const withHint = (hint: string) => ({ payload: { hint } });
export const addHintToBundle = createAction(types.ADD_HINT_TO_BUNDLE, withHint);
export const removeHintFromBundle = createAction(types.REMOVE_HINT_FROM_BUNDLE, withHint);
export const startWaypointsHintsGuide = createAction(types.START_WAYPOINTS_HINTS_GUIDE);
export const startRuroHintsGuide = createAction(types.START_RURO_HINTS_GUIDE);
export const startWeatherOverlayHintsGuide = createAction(types.START_WEATHER_OVERLAY_HINTS_GUIDE);
export const startGoodWeatherHHHintsGuide = createAction(types.START_GOODWEATHER_HH_HINTS_GUIDE);
export const startWindOverlayTimelineHintsGuide = createAction(types.START_WINDOVERLAY_TIMELINE_HINTS_GUIDE);
export const startTrafficHintsGuide = createAction(types.START_TRAFFIC_HINTS_GUIDE);

/** The hints of the present step of a guided tour. */
const initialState: { hintsBundle: string[] } = { hintsBundle: [] };

export const hintsBundleReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setHintsBundle, (_, { payload }) => ({ hintsBundle: payload.hintsBundle }))
    .addCase(addHintToBundle, ({ hintsBundle }, { payload }) => ({
      hintsBundle: [...hintsBundle, payload.hint],
    }))
    .addCase(removeHintFromBundle, ({ hintsBundle }, { payload }) => ({
      hintsBundle: hintsBundle.filter((hint) => hint !== payload.hint),
    }));
});

export const getHintsBundle = (state: RootState) => state.hintsBundle.hintsBundle;
