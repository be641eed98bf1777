import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import type { Position } from '@/measures/geodesy';
import type { PermissionStatus } from '@/platform';
import { getOrientation } from '../deviceState/orientation';
import { laidOver } from '../persistence/laidOver';
import { restored } from '../persistence/restoreAction';
import type { RootState } from '../store/types';

export interface LocationRecord {
  latitude: number;
  longitude: number;
  /** Metres, like the altitude. */
  accuracy?: number;
  altitude: number;
  heading: number;
  /** Metres per second. */
  speed: number;
  /** Milliseconds since 1970. */
  time: number;
}

interface AtSeaCheck {
  /** Null before the first answer. */
  isAtSea: boolean | null;
  lastCheckTimestamp: number | null;
  lastCheckCoordinates: [longitude: number, latitude: number] | null;
}

export const LOCATION_TYPES = {
  ON_LOCATION: 'LOCATION/ON_LOCATION',
  ON_BACKGROUND_LOCATION: 'LOCATION/ON_BACKGROUND_LOCATION',
  ON_MOTION_CHANGE: 'LOCATION/ON_MOTION_CHANGE',
  ON_PROVIDER_CHANGE: 'LOCATION/ON_PROVIDER_CHANGE',
  ON_ERROR: 'LOCATION/ON_ERROR',
  ON_ACTIVITY_CHANGE: 'LOCATION/ON_ACTIVITY_CHANGE',
  ON_ENABLED_CHANGE: 'LOCATION/ON_ENABLED_CHANGE',
  ON_BACKGROUND_STATE_CHANGE: 'LOCATION/ON_BACKGROUND_STATE_CHANGE',
  ON_IS_FOREGROUND_WATCHING_ENABLED: 'LOCATION/ON_IS_FOREGROUND_WATCHING_ENABLED',
  ON_IS_AT_SEA_CHECK: 'LOCATION/ON_IS_AT_SEA_CHECK',
  ON_PERMISSION_PRIMED: 'LOCATION/ON_PERMISSION_PRIMED',
  RESET_SPEED: 'LOCATION/RESET_SPEED',
  ON_PERMISSION_CHANGE: 'LOCATION/ON_PERMISSION_CHANGE',
} as const;
const types = LOCATION_TYPES;

export const onLocation = createAction(types.ON_LOCATION, (location: LocationRecord) => ({
  payload: { location },
}));
/** The phone no longer knows where it is. */
export const positionLost = createAction('LOCATION/POSITION_LOST');
export const onError = createAction(types.ON_ERROR, (error: string) => ({ payload: { error } }));
export const onBackgroundStateChange = createAction(
  types.ON_BACKGROUND_STATE_CHANGE,
  (isBackground: boolean) => ({
    payload: { isBackground },
  }),
);
export const isForegroundWatchingEnabled = createAction(
  types.ON_IS_FOREGROUND_WATCHING_ENABLED,
  (isEnabled: boolean) => ({ payload: { isEnabled } }),
);
export const onIsLocationAtSeaCheck = createAction(types.ON_IS_AT_SEA_CHECK, (isAtSeaCheck: AtSeaCheck) => ({
  payload: { isAtSeaCheck },
}));
export const onPermissionPrimed = createAction(types.ON_PERMISSION_PRIMED);
export const resetSpeed = createAction(types.RESET_SPEED);
export const onLocationPermissionChange = createAction(
  types.ON_PERMISSION_CHANGE,
  (locationPermissionStatus: PermissionStatus) => ({ payload: { locationPermissionStatus } }),
);

interface LocationState {
  /** The last one, also that of an earlier run. */
  location: LocationRecord | null;
  /** The boat is still there, as far as anybody knows. */
  isPresent: boolean;
  /** Speeds of the latest fixes, ten at most. */
  speedPoints: number[];
  isAtSeaCheck: AtSeaCheck;
  isBackground: boolean;
  locationPermissionStatus: PermissionStatus | null;
  isPermissionPrimed: boolean;
  isForegroundWatchingEnabled: boolean;
  error?: string;
  isEnabled: boolean;
  isMoving: boolean;
  providers: unknown;
  activity: unknown;
}

const SPEED_POINTS = 10;
const initialState: LocationState = {
  location: null,
  isPresent: false,
  speedPoints: [0],
  isAtSeaCheck: { isAtSea: null, lastCheckTimestamp: null, lastCheckCoordinates: null },
  isBackground: false,
  locationPermissionStatus: null,
  isPermissionPrimed: false,
  isForegroundWatchingEnabled: false,
  isEnabled: false,
  isMoving: false,
  providers: null,
  activity: null,
};

const stop = (state: LocationState): LocationState =>
  state.location ? { ...state, location: { ...state.location, speed: 0, heading: 0 } } : state;
const lose = (state: LocationState): LocationState => ({
  ...state,
  isPresent: false,
  speedPoints: initialState.speedPoints,
});

export const locationReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(onLocation, (state, { payload: { location } }) => {
      state.speedPoints = [...state.speedPoints.slice(1 - SPEED_POINTS), location.speed];
      state.location = location;
      state.isPresent = true;
      state.error = undefined;
    })
    .addCase(positionLost, lose)
    .addCase(onError, (state, { payload }) => {
      state.error = payload.error;
    })
    .addCase(onBackgroundStateChange, (state, { payload }) => {
      state.isBackground = payload.isBackground;
    })
    .addCase(isForegroundWatchingEnabled, (state, { payload }) => {
      state.isForegroundWatchingEnabled = payload.isEnabled;
    })
    .addCase(onIsLocationAtSeaCheck, (state, { payload }) => {
      state.isAtSeaCheck = payload.isAtSeaCheck;
    })
    .addCase(onPermissionPrimed, (state) => {
      state.isPermissionPrimed = true;
    })
    .addCase(onLocationPermissionChange, (state, { payload }) => {
      state.locationPermissionStatus = payload.locationPermissionStatus;
    })
    .addCase(resetSpeed, stop)
    // A position from an earlier run is no sign of where the boat is now, nor of how fast it goes.
    .addCase(restored, (state, { payload }) => {
      const { providers } = state;
      const kept = laidOver(state, payload.location);
      return stop(lose({ ...kept, providers, isEnabled: false }));
    });
});

/** Where the boat is now, with its speed and course. Nothing as soon as nobody knows. */
export const getLocation = ({ location }: RootState) => (location.isPresent ? location.location : null);
/** Where it was last, perhaps days ago: for its sign on the chart. */
export const getLastLocation = (state: RootState) => state.location.location;
export const getIsAtSeaCheck = (state: RootState) => state.location.isAtSeaCheck;
export const getIsInBackground = (state: RootState) => state.location.isBackground;
export const getLocationPermissionStatus = (state: RootState) => state.location.locationPermissionStatus;
export const getLocationSpeed = (state: RootState) => getLocation(state)?.speed || 0;
/** Of the latest fixes. */
export const getAverageSpeed = ({ location: { speedPoints } }: RootState) =>
  speedPoints.reduce((sum, speed) => sum + speed, 0) / (speedPoints.length || 1);
export const getIsMoving = (state: RootState) => getLocationSpeed(state) > 0;
/** Over ground. */
export const getLocationHeadingState = (state: RootState) => getLocation(state)?.heading || 0;
/** Over ground while the boat moves; a boat that lies still turns by the compass. */
export const getLocationHeading = (state: RootState) =>
  getIsMoving(state) ? getLocationHeadingState(state) : getOrientation(state);

const positionOf = (location: LocationRecord | null): Position | null =>
  location && Number.isFinite(location.longitude) && Number.isFinite(location.latitude)
    ? [location.longitude, location.latitude]
    : null;

/** The position of `getLocation`. */
export const getValidLocation = createSelector(getLocation, positionOf);
/** The position of `getLastLocation`: only for where the chart, a search or a forecast begins, and for the order of a list. */
export const getLastPlace = createSelector(getLastLocation, positionOf);
