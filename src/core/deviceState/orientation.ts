import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '../store/types';

/** The compass: heading and accuracy in degrees. */
interface OrientationState {
  orientation: number;
  accuracy: number;
}

export const onOrientationChange = createAction<OrientationState, 'ORIENTATION/ON_CHANGE'>(
  'ORIENTATION/ON_CHANGE',
);

const initialState: OrientationState = { orientation: 0, accuracy: 180 };

export const orientationReducer = createReducer(initialState, (builder) => {
  builder.addCase(onOrientationChange, (_state, { payload: { orientation, accuracy } }) => ({
    orientation,
    accuracy,
  }));
});

export const getOrientation = (state: RootState) => state.orientation.orientation;
export const getOrientationAccuracy = (state: RootState) => state.orientation.accuracy;
