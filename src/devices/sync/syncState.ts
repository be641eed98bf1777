/*
 * Keeps in the Redux store whether a sync runs, how far it is, its last error and the latest
 * success with each unit. A run opens with start, which clears progress and error, and closes with
 * end or setError. Neither of these adds to the history: a success is remembered only through
 * addSyncRecord. Serial numbers are matched by isSameSerialNumber on writing and on reading, so a
 * record is found by the same rule that replaces it. Logging out brings back the initial state,
 * history included.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import { i18n, t } from '@/i18n/texts';
import { getTimeAgoString } from '@/measures/readable';
import { isSameSerialNumber } from '../device/detectedUnit';

/** The last successful sync with a chartplotter. */
interface SyncRecord {
  /** Its serial number. */
  mfdId: string;
  /** Milliseconds. */
  duration: number;
  /**
   * An ISO string in UTC, unlike the duration, which is a number.
   */
  last_sync_at: string;
  summary: string;
}

/** Of one that has just succeeded. */
export const recordOf = (mfdId: string, began: number): SyncRecord => ({
  mfdId,
  duration: Date.now() - began,
  last_sync_at: new Date().toISOString(),
  summary: 'Sync completed',
});

interface SyncState {
  /** Serial number of the unit with which a sync runs. */
  mfdId: string | null;
  isSynchronising: boolean;
  /**
   * Stays after a failure until the next start, end or logout. The mfdId stays with it, as only
   * end and logout set that to null.
   */
  error: unknown;
  /** From 0 to 1. */
  progress: number;
  /** One for each unit. */
  sync_history: SyncRecord[];
}

const ofUnit = (id: string) => ({ payload: { id } });
export const start = createAction('WAYPOINTS_ROUTES_AND_TRACKS_SYNC/START', ofUnit);
export const end = createAction('WAYPOINTS_ROUTES_AND_TRACKS_SYNC/END', ofUnit);
export const setError = createAction(
  'WAYPOINTS_ROUTES_AND_TRACKS_SYNC/ERROR',
  (id: string, error: unknown) => ({ payload: { id, error } }),
);
/**
 * A new record drops the older one of the same unit and goes to the end: after A, B and A again,
 * the history is B, A.
 */
export const addSyncRecord = createAction(
  'WAYPOINTS_ROUTES_AND_TRACKS_SYNC/ADD_SYNC_RECORD',
  (record: SyncRecord) => ({ payload: { record } }),
);
/**
 * The reducer spreads this payload into the state, so its key must be the name of the state's
 * field. The number is stored as given, without clamping.
 */
export const setSyncProgress = createAction(
  'WAYPOINTS_ROUTES_AND_TRACKS_SYNC/SET_SYNC_PROGRESS',
  (progress: number) => ({ payload: { progress } }),
);

const initialState: SyncState = {
  mfdId: null,
  isSynchronising: false,
  error: null,
  progress: 0,
  sync_history: [],
};

export const syncReducer = createReducer(initialState, (builder) =>
  builder
    .addCase(start, (state, { payload }) => ({
      ...state,
      mfdId: payload.id,
      isSynchronising: true,
      progress: 0,
      error: null,
    }))
    .addCase(end, (state) => ({ ...state, mfdId: null, isSynchronising: false, error: null }))
    .addCase(setError, (state, { payload }) => ({ ...state, isSynchronising: false, error: payload.error }))
    .addCase(addSyncRecord, (state, { payload: { record } }) => ({
      ...state,
      sync_history: [
        ...state.sync_history.filter(({ mfdId }) => !isSameSerialNumber(mfdId, record.mfdId)),
        record,
      ],
    }))
    .addCase(setSyncProgress, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(logoutSuccess, () => initialState),
);

const ofSync = (state: RootState) => state.waypointsRoutesAndTracksSyncState;
export const isSynchronising = (state: RootState) => ofSync(state).isSynchronising;

/** For the user. */
export const getLastSyncMessageForMfd = (state: RootState, serialNumber: string) => {
  const record = ofSync(state).sync_history.find(({ mfdId }) => isSameSerialNumber(mfdId, serialNumber));
  return record
    ? t('last_synchronised', { time: getTimeAgoString(record.last_sync_at, Date.now(), i18n) })
    : t('not_yet_been_sycnhronised');
};
