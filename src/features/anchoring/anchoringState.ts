import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import type { Bounds } from '@/chart/camera/viewport';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';

/** Of the chart around an anchor. */
export const ANCHORING_POSITION_ZOOM = 17;
/** Metres. */
const DEFAULT_DEPTH_VALUE = 10;
const DEFAULT_RADIUS_VALUE = 120;

/** Analytics are told by these texts why an alarm was raised. */
export const AlertReason = {
  OUT_OF_GEO_FENCE: 'ANCHORING_ALERT/OUT_OF_GEO_FENCE',
  LOW_BATTERY: 'ANCHORING_ALERT/LOW_BATTERY',
  POOR_GPS_SIGNAL: 'ANCHORING_ALERT/POOR_GPS_SIGNAL',
} as const;
export type AlertReason = (typeof AlertReason)[keyof typeof AlertReason];

/** An empty list where there was an anchor. */
type AnchorPosition = Position | readonly [];

/** What an edit began with, for whoever cancels it. */
interface AnchoringBackUp {
  anchoringAlarmDepth: number;
  anchoringAlarmRadius: number;
  anchoringAlarmPosition?: AnchorPosition;
}

/** A restart ends the alarm: nothing of this is stored. */
interface AnchoringAlarmState {
  /** From the first look at the set-up until the alarm is off again. */
  anchoringAlarmIsInProgress: boolean;
  /** It is armed. */
  anchoringAlarmIsEnabled: boolean;
  anchoringAlarmPosition?: AnchorPosition;
  /** Metres, like the depth. */
  anchoringAlarmRadius: number;
  anchoringAlarmDepth: number;
  /** The circle is changed on the chart, which holds still meanwhile. */
  anchoringAlarmRadiusEditMode: boolean;
  anchoringAlarmZoom: number;
  anchoringAlarmBounds?: Bounds;
  anchoringBackUp?: AnchoringBackUp;
}

const initialState: AnchoringAlarmState = {
  anchoringAlarmIsInProgress: false,
  anchoringAlarmIsEnabled: false,
  anchoringAlarmRadius: DEFAULT_RADIUS_VALUE,
  anchoringAlarmDepth: DEFAULT_DEPTH_VALUE,
  anchoringAlarmRadiusEditMode: false,
  anchoringAlarmZoom: ANCHORING_POSITION_ZOOM,
};

const type = <Name extends string>(name: Name) => `ANCHORING_ALARM/${name}` as const;
const withField = <Key extends keyof AnchoringAlarmState, Name extends string>(name: Name, field: Key) =>
  createAction(type(name), (value: AnchoringAlarmState[Key]) => ({ payload: { [field]: value } }));

export const setAnchoringAlarmIsInProgress = withField(
  'SET_ANCHORING_ALARM_IS_IN_PROGRESS',
  'anchoringAlarmIsInProgress',
);
export const setAnchoringAlarmPosition = withField('SET_ANCHORING_ALARM_POSITION', 'anchoringAlarmPosition');
export const setAnchoringAlarmRadius = withField('SET_ANCHORING_ALARM_RADIUS', 'anchoringAlarmRadius');
export const setAnchoringAlarmDepth = withField('SET_ANCHORING_ALARM_DEPTH', 'anchoringAlarmDepth');
export const setAnchoringAlarmRadiusEditMode = withField(
  'SET_ANCHORING_ALARM_RADIUS_EDIT_MODE',
  'anchoringAlarmRadiusEditMode',
);
export const setAnchoringAlarmIsEnabled = withField(
  'SET_ANCHORING_ALARM_IS_ENABLED',
  'anchoringAlarmIsEnabled',
);
export const setAnchoringAlarmZoomAndBounds = createAction(
  type('SET_ANCHORING_ALARM_ZOOM_AND_BOUNDS'),
  (zoom: number, bounds: Bounds) => ({ payload: { zoom, bounds } }),
);
export const setAnchoringAlarmBackUp = createAction(
  type('SET_ANCHORING_ALARM_BACKUP'),
  (anchoringBackUp?: AnchoringBackUp) => ({ payload: { anchoringBackUp } }),
);
export const anchoringAlarmTriggeredAnalytics = createAction(
  type('ANCHORING_ALARM_TRIGGERED_ANALYTICS'),
  (reason: AlertReason) => ({ payload: { reason } }),
);

export const ANCHORING_ALARM_ANALYTICS_TYPES = {
  ANCHORING_ALARM_SETTINGS_CHANGE_ANALYTICS: 'ANCHORING_ALARM/ANCHORING_ALARM_SETTINGS_CHANGE_ANALYTICS',
  ANCHORING_ALARM_SETTINGS_CHANGE_REJECT_ANALYTICS:
    'ANCHORING_ALARM/ANCHORING_ALARM_SETTINGS_CHANGE_REJECT_ANALYTICS',
} as const;

export const anchoringAlarmReducer = createReducer(initialState, (builder) => {
  const setFields = (state: AnchoringAlarmState, { payload }: { payload: object }) => ({
    ...state,
    ...payload,
  });
  builder
    .addCase(setAnchoringAlarmIsInProgress, setFields)
    .addCase(setAnchoringAlarmPosition, setFields)
    .addCase(setAnchoringAlarmRadius, setFields)
    .addCase(setAnchoringAlarmDepth, setFields)
    .addCase(setAnchoringAlarmRadiusEditMode, setFields)
    .addCase(setAnchoringAlarmIsEnabled, setFields)
    .addCase(setAnchoringAlarmBackUp, setFields)
    .addCase(setAnchoringAlarmZoomAndBounds, (state, { payload: { zoom, bounds } }) => ({
      ...state,
      anchoringAlarmZoom: zoom,
      anchoringAlarmBounds: bounds,
    }));
});

const field =
  <Key extends keyof AnchoringAlarmState>(key: Key) =>
  (state: RootState) =>
    state.anchoringAlarm[key];
export const getAnchoringAlarmIsInProgress = field('anchoringAlarmIsInProgress');
export const getAnchoringAlarmIsEnabled = field('anchoringAlarmIsEnabled');
export const getAnchoringAlarmPosition = field('anchoringAlarmPosition');
export const getAnchoringAlarmRadius = field('anchoringAlarmRadius');
export const getAnchoringAlarmDepth = field('anchoringAlarmDepth');
export const getAnchoringAlarmRadiusEditMode = field('anchoringAlarmRadiusEditMode');
export const getAnchoringAlarmBackUp = field('anchoringBackUp');
export const getAnchoringAlarmRadiusZoomAndBounds = createSelector(
  [field('anchoringAlarmZoom'), field('anchoringAlarmBounds')],
  (anchoringAlarmZoom, anchoringAlarmBounds) => ({ anchoringAlarmZoom, anchoringAlarmBounds }),
);

/** Where the anchor lies, if it does. */
export const getAnchor = (state: RootState): Position | null => {
  const position = getAnchoringAlarmPosition(state);
  return position && position.length > 0 ? (position as Position) : null;
};
/** An alarm is being set up, and not on yet. */
export const getIsInSetUp = (state: RootState) =>
  getAnchoringAlarmIsInProgress(state) && !getAnchoringAlarmIsEnabled(state);
export const getAnchoringPositionIsSet = (state: RootState) => getAnchor(state) !== null;
