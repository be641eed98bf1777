import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';

export const MEASURE_DISTANCE_ACTION_TYPES = {
  ADD_POINTS: 'MEASURE_DISTANCE/ADD_POINTS',
  UPDATE_LAST: 'MEASURE_DISTANCE/UPDATE_LAST',
  ADD_LAST: 'MEASURE_DISTANCE/ADD_LAST',
  POP: 'MEASURE_DISTANCE/POP',
  RESET: 'MEASURE_DISTANCE/RESET',
  CLEAR: 'MEASURE_DISTANCE/CLEAR',
} as const;
const types = MEASURE_DISTANCE_ACTION_TYPES;

export const addPoints = createAction(types.ADD_POINTS, (points: Position[]) => ({ payload: { points } }));
export const updateLast = createAction(types.UPDATE_LAST, (point: Position) => ({ payload: { point } }));
export const addLastPoint = createAction(types.ADD_LAST);
export const popPoint = createAction(types.POP);
export const resetPoints = createAction(types.RESET);
export const clearPoints = createAction(types.CLEAR);

interface MeasureDistanceState {
  /** The fixed points in order, then one that moves with the middle of the chart. */
  points: Position[];
  /** The last point follows the chart. */
  isActive: boolean;
}

const initialState: MeasureDistanceState = { points: [], isActive: false };

export const measureDistanceReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(addPoints, ({ points }, { payload }) => ({
      points: [...points, ...payload.points],
      isActive: true,
    }))
    .addCase(updateLast, (state, { payload }) => ({
      ...state,
      points: [...state.points.slice(0, -1), payload.point],
    }))
    .addCase(addLastPoint, ({ points }) => ({ points: [...points, ...points.slice(-1)], isActive: true }))
    .addCase(popPoint, (state) => ({
      ...state,
      points: [...state.points.slice(0, -2), ...state.points.slice(-1)],
    }))
    .addCase(resetPoints, () => ({ points: [], isActive: true }))
    .addCase(clearPoints, () => initialState);
});

export const getMeasureDistancePoints = (state: RootState) => state.measureDistance.points;
export const getLastPoint = (state: RootState) => state.measureDistance.points.at(-1);
export const getSecondLastPoint = (state: RootState) => state.measureDistance.points.at(-2);
/** There is a line, be it only from where the measuring began. */
export const getIsLineMeasured = (state: RootState) => state.measureDistance.points.length > 1;
/** Beyond the first leg. */
export const getWasPointAdded = (state: RootState) => state.measureDistance.points.length > 2;
