import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/app/store/types';

export type Position = [longitude: number, latitude: number];

/** Asks for what lies at a point of the chart. A long press makes a new place where nothing lies. */
export const selectItemRequest = createAction(
  'SELECTION/SELECT_ITEM_REQUEST',
  (coordinates: Position, isLongPressSelection: boolean, featuresAround: unknown[]) => ({
    payload: { coordinates, isLongPressSelection, featuresAround },
  }),
);

export interface SelectionState {
  coordinates?: Position;
  isLongPressSelection: boolean;
  featuresAround: unknown[];
}
const initialState: SelectionState = { isLongPressSelection: false, featuresAround: [] };

export const selectionReducer = createReducer(initialState, (builder) => {
  builder.addCase(selectItemRequest, (state, { payload }) => ({ ...state, ...payload }));
});

export const getSelectionCoordinates = (state: RootState) => state.selection.coordinates;
