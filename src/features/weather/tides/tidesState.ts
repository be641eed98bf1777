import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import type { TideStationInfo } from './predictions';

/** A station of tides or currents on the chart. `iconName` is the picture of its present state. */
export interface StationPoint {
  tide_id: string;
  name: string;
  position: Position;
  iconName: string;
  type: string;
}

export const TIDES_ACTION_TYPES = {
  TIDES_AND_CURRENTS_SET_LOADING: 'TIDES_AND_CURRENTS/SET_LOADING',
  TIDES_SET_DATA: 'TIDES/SET_DATA',
  TIDES_SET_ERROR: 'TIDES/SET_ERROR',
  SELECT_TIDE_STATION_REQUEST: 'TIDES/SELECT_TIDE_STATION_REQUEST',
  SELECT_TIDE_STATION_SUCCESS: 'TIDES/SELECT_TIDE_STATION_SUCCESS',
  SELECT_TIDE_STATION_ERROR: 'TIDES/SELECT_TIDE_STATION_ERROR',
  FETCH_NEAREST_TIDE_STATION_REQUEST: 'TIDES/FETCH_NEAREST_TIDE_STATION_REQUEST',
  GET_TIDE_STATION_EXTRA_DATA_REQUEST: 'TIDES/GET_TIDE_STATION_EXTRA_DATA_REQUEST',
  CLEAR_STATION_DATA: 'TIDES_AND_CURRENTS/CLEAR_STATION_DATA',
} as const;
const types = TIDES_ACTION_TYPES;

/** A station is being loaded. */
export const tidesAndCurrentsIsLoading = createAction(types.TIDES_AND_CURRENTS_SET_LOADING);
export const tidesSetData = createAction(types.TIDES_SET_DATA, (tideStationPoints: StationPoint[]) => ({
  payload: { tideStationPoints },
}));
export const tidesSetError = createAction(types.TIDES_SET_ERROR, (error: unknown) => ({
  payload: { error },
}));
export const selectTideStationRequest = createAction(
  types.SELECT_TIDE_STATION_REQUEST,
  (selectedTideStationId: string, name: string, position: Position, withRedirect = false) => ({
    payload: { selectedTideStationId, name, position, withRedirect },
  }),
);
export const selectTideStationSuccess = createAction(
  types.SELECT_TIDE_STATION_SUCCESS,
  (tideStationInfo: TideStationInfo) => ({ payload: { tideStationInfo } }),
);
/** The end of every load of a station that brought nothing. */
export const selectTideStationError = createAction(types.SELECT_TIDE_STATION_ERROR, (error?: unknown) => ({
  payload: { error },
}));
export const fetchNearestTideStationRequest = createAction(
  types.FETCH_NEAREST_TIDE_STATION_REQUEST,
  (position: Position) => ({ payload: { position } }),
);
export const getTideStationExtraDataRequest = createAction(
  types.GET_TIDE_STATION_EXTRA_DATA_REQUEST,
  /** For the day in which `utc` lies, or the one before it. */
  (day: { selectedTideStationId: string; utc: number; setBefore?: boolean }) => ({
    payload: { setBefore: false, ...day },
  }),
);
export const clearStationData = createAction(types.CLEAR_STATION_DATA);

interface TidesAndCurrentsState {
  tideStationPoints: StationPoint[];
  /** Nobody knows any yet. */
  currentStationPoints: StationPoint[];
  selectedStation: TideStationInfo | null;
  error: unknown;
  loading: boolean;
}

const initialState: TidesAndCurrentsState = {
  tideStationPoints: [],
  currentStationPoints: [],
  selectedStation: null,
  error: null,
  loading: false,
};

export const tidesAndCurrentsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(tidesAndCurrentsIsLoading, (state) => ({ ...state, error: null, loading: true }))
    .addCase(tidesSetData, (state, { payload }) => ({ ...state, ...payload, error: null }))
    .addCase(tidesSetError, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(selectTideStationSuccess, (state, { payload }) => ({
      ...state,
      selectedStation: payload.tideStationInfo,
      error: null,
      loading: false,
    }))
    .addCase(selectTideStationError, (state) => ({ ...state, loading: false }))
    .addCase(clearStationData, (state) => ({ ...state, selectedStation: null, error: null, loading: false }));
});

export const getTideStationsPositionPoints = (state: RootState) => state.tidesAndCurrents.tideStationPoints;
export const getCurrentStationsPositionPoints = (state: RootState) =>
  state.tidesAndCurrents.currentStationPoints;
export const getSelectedStationInfo = (state: RootState) => state.tidesAndCurrents.selectedStation;
export const getTidesAndCurrentsLoading = (state: RootState) => state.tidesAndCurrents.loading;
