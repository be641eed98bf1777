import { createAction, createReducer } from '@reduxjs/toolkit';
import { logoutSuccess } from '@/core/session/authActions';
import type { AppThunk, RootState } from '@/core/store/types';
import { ACTIVITY, type Activity, ROOT_MODE, type RootMode } from './rootModes';
import { BOTTOM_SHEET_POSITION_NAMES, type BottomSheetPositionName } from './sheetModes';

/** What the screen that opened a mode hands to its parts. */
export type OverlayParams = Record<string, unknown>;

/** Two texts differ from their keys; hints, tours and analytics wait for them as they are. */
export const MAP_OVERLAY_ACTION_TYPES = {
  SET_BOTTOM_SHEET_POSITION: 'MAP_OVERLAY/SET_BOTTOM_SHEET_POSITION',
  SET_ROOT_MODE: 'MAP_OVERLAY/SET_ROOT_MODE',
  POP_ROOT_MODE: 'MAP_OVERLAY/POP_ROOT_MODE',
  SET_ACTIVITY: 'MAP_OVERLAY/SET_ACTIVITY_MODE',
  SET_OVERLAY_SELECTOR_VISIBLE: 'MAP_OVERLAY/SET_OVERLAY_SELECTOR_VISIBLE',
  SET_SCREEN_BUFFER: 'MAP_OVERLAY/SET_SCREEN_BUFFER',
  SET_IS_TABLED_ALLOWED: 'MAP_OVERLAY/SET_IS_TABLED_ALLOWED',
  SET_INITIALIZED: 'MAP_OVERLAY/SET_INITIALIZED',
} as const;
const types = MAP_OVERLAY_ACTION_TYPES;

/** Opens a mode, or cuts the stack back to it where it is already open. */
export const setMapOverlayRootMode = createAction(
  types.SET_ROOT_MODE,
  (mode: RootMode, params: OverlayParams = {}, replace?: boolean) => ({
    payload: { mode, params, replace },
  }),
);
export const popMapOverlayRootMode = createAction(types.POP_ROOT_MODE);
export const setMapOverlayActivity = createAction(types.SET_ACTIVITY, (activity: Activity) => ({
  payload: { activity },
}));
export const setMapOverlaySelectorVisible = createAction(
  types.SET_OVERLAY_SELECTOR_VISIBLE,
  (isVisible: boolean, extra: Record<string, unknown> = {}) => ({ payload: { isVisible, ...extra } }),
);
export const setMapOverlayScreenBuffer = createAction(types.SET_SCREEN_BUFFER, (screenBuffer: unknown[]) => ({
  payload: { screenBuffer },
}));
export const resetMapOverlayScreenBuffer = () => setMapOverlayScreenBuffer([]);
export const setInitialized = createAction(types.SET_INITIALIZED);
/** The map has gone with its window. Another one may come in the same run. */
export const mapHasGone = createAction('MAP_OVERLAY/MAP_HAS_GONE');
const setIsTabletAllowed = createAction<Partial<MapOverlayState>>(types.SET_IS_TABLED_ALLOWED);

interface MapOverlayState {
  bottomSheetPosition: { name: BottomSheetPositionName; value: number };
  activity: Activity;
  /** Always the top of the stack. */
  rootMode: RootMode;
  isLayerSelectorVisible: boolean;
  /** Bottom first; never empty, and no mode twice. */
  rootModeStack: RootMode[];
  screenBuffer: unknown[];
  /** Of the top mode only. */
  params: OverlayParams;
  initialized: boolean;
}

const initialState: MapOverlayState = {
  bottomSheetPosition: { name: BOTTOM_SHEET_POSITION_NAMES.CLOSED, value: 0 },
  activity: ACTIVITY.HOME,
  rootMode: ROOT_MODE.ACTIVITY,
  isLayerSelectorVisible: false,
  rootModeStack: [ROOT_MODE.ACTIVITY],
  screenBuffer: [],
  params: {},
  initialized: false,
};

const opened = (stack: RootMode[], mode: RootMode, replace?: boolean): RootMode[] => {
  const position = stack.indexOf(mode);
  if (position >= 0) {
    return stack.slice(0, position + 1);
  }
  return [...(replace ? stack.slice(0, -1) : stack), mode];
};

export const mapOverlayReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setMapOverlayRootMode, (state, { payload: { mode, params, replace } }) => ({
      ...state,
      rootMode: mode,
      rootModeStack: opened(state.rootModeStack, mode, replace),
      params,
    }))
    .addCase(popMapOverlayRootMode, (state) => {
      const rootModeStack = state.rootModeStack.slice(0, -1);
      const rootMode = rootModeStack.at(-1);
      return rootMode ? { ...state, rootMode, rootModeStack, params: {} } : state;
    })
    .addCase(setMapOverlayActivity, (state, { payload }) => ({ ...state, activity: payload.activity }))
    .addCase(setMapOverlaySelectorVisible, (state, { payload }) => ({
      ...state,
      isLayerSelectorVisible: payload.isVisible,
    }))
    .addCase(setMapOverlayScreenBuffer, (state, { payload }) => ({
      ...state,
      screenBuffer: payload.screenBuffer,
    }))
    .addCase(setIsTabletAllowed, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(setInitialized, (state) => ({ ...state, initialized: true }))
    .addCase(mapHasGone, (state) => ({ ...state, initialized: false }))
    .addCase(logoutSuccess, () => initialState);
});

export const getMapOverlayRootMode = (state: RootState) => state.mapOverlay.rootMode;
export const getMapOverlayRootModeStack = (state: RootState) => state.mapOverlay.rootModeStack;
/** The bin of a list is open, or one of the steps that are taken from it. */
export const getIsBinOpen = (state: RootState) =>
  getMapOverlayRootModeStack(state).some((mode) => mode.includes('DATA_MANAGEMENT_MY_BIN'));
export const getMapOverlayParams = (state: RootState) => state.mapOverlay.params;
export const getMapOverlayRootModeParams = getMapOverlayParams;
export const getMapOverlayActivity = (state: RootState) => state.mapOverlay.activity;
export const getTransportMode = (state: RootState) => getMapOverlayActivity(state) === ACTIVITY.NAVIGATE;
export const getMapOverlayIsLayerSelectorVisible = (state: RootState) =>
  state.mapOverlay.isLayerSelectorVisible;
export const getMapOverlayScreenBuffer = (state: RootState) => state.mapOverlay.screenBuffer;
export const getInitialized = (state: RootState) => state.mapOverlay.initialized;
/** What the phone's back button goes by. */
export const getOverlayMode = (state: RootState) => ({
  rootMode: getMapOverlayRootMode(state),
  editLocationMode: getMapOverlayParams(state).editLocationMode,
});
export const getIsAutoRouteWeather = (state: RootState) =>
  getMapOverlayRootMode(state) === ROOT_MODE.AUTO_ROUTE_WIND_OVERLAY;

/** The user begins to move the map: the sheet of the activity shows itself anew. */
export const setBottomSheetForMapMoveEvent = (): AppThunk => (dispatch, getState) => {
  if (getMapOverlayRootMode(getState()) === ROOT_MODE.ACTIVITY) {
    dispatch(setMapOverlayActivity(getMapOverlayActivity(getState())));
  }
};
