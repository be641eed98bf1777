import { createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { applySorting, resetSorting, setSelectedSorting } from './sortingActions';
import type { SortingEntity, SortingSetting } from './sortingTypes';

interface SortingState extends Record<SortingEntity, SortingSetting> {
  /** What is being chosen. No list is sorted by it yet. */
  selected: SortingSetting | null;
}

const initialState: SortingState = {
  places: { type: 'DISTANCE', isReverse: false },
  routes: { type: 'TIME', isReverse: false },
  tracks: { type: 'ALPHABETICALLY', isReverse: false },
  selected: null,
};

export const sortingReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(applySorting, (state, { payload: { entity, sorting } }) => ({
      ...state,
      [entity]: { ...sorting },
      selected: null,
    }))
    .addCase(setSelectedSorting, (state, { payload }) => ({ ...state, selected: payload.sorting }))
    .addCase(resetSorting, () => initialState);
});

export const getPlaceSorting = (state: RootState) => state.sorting.places;
export const getRoutesSorting = (state: RootState) => state.sorting.routes;
export const getTracksSorting = (state: RootState) => state.sorting.tracks;
export const getSelectedSorting = (state: RootState) => state.sorting.selected;
