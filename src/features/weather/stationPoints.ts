import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { isNumeric } from '@/measures/validators';
import { isRecord } from '@/platform/isRecord';

/** A station of tides or currents on the chart. `iconName` is the picture of its present state. */
export interface StationPoint {
  tide_id: string;
  name: string;
  position: Position;
  iconName: string;
  type: string;
}

const isPoint = (value: unknown): value is StationPoint =>
  isRecord(value) && Array.isArray(value.position) && value.position.every(isNumeric);

const pointsOf = (points: unknown) => (Array.isArray(points) ? points.filter(isPoint) : []);

// Nothing loads the stations yet.
export const getTideStationsPositionPoints = createSelector(
  (state: RootState) => state.tidesAndCurrents.tideStationPoints,
  pointsOf,
);
export const getCurrentStationsPositionPoints = createSelector(
  (state: RootState) => state.tidesAndCurrents.currentStationPoints,
  pointsOf,
);
