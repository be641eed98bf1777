import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

export const FILTERING_ENTITY = { Places: 'places', Routes: 'routes', Tracks: 'tracks' } as const;
export type FilteringEntity = (typeof FILTERING_ENTITY)[keyof typeof FILTERING_ENTITY];

/** An option that the user has chosen, and the group in which it was offered. */
export interface FilterSelection {
  option: string;
  groupId: string;
}

interface EntityFiltering {
  /** The type of the items that the open tab shows. */
  primaryFilter: string;
  filters: FilterSelection[];
  /** The chosen options count, and items in the bin are among those to choose from. */
  isEnabled: boolean;
}

export const applyFilters = createAction(
  'FILTERING/APPLY_FILTERS',
  (filters: FilterSelection[], filterEntity: FilteringEntity) => ({ payload: { filters, filterEntity } }),
);
export const enableFilters = createAction(
  'FILTERING/ENABLE_FILTERS',
  (isEnabled: boolean, filterEntity: FilteringEntity) => ({ payload: { isEnabled, filterEntity } }),
);
export const applyPrimaryFilter = createAction(
  'FILTERING/APPLY_PRIMARY_FILTER',
  (primaryFilter: string, filterEntity: FilteringEntity) => ({ payload: { primaryFilter, filterEntity } }),
);
export const clearFilters = createAction('FILTERING/CLEAR_FILTERS', (filterEntity: FilteringEntity) => ({
  payload: { filterEntity },
}));

const showing = (primaryFilter: string): EntityFiltering => ({
  primaryFilter,
  filters: [],
  isEnabled: false,
});
const initialState: Record<FilteringEntity, EntityFiltering> = {
  places: showing('PLACE'),
  routes: showing('ROUTE'),
  tracks: showing('TRACK'),
};

export const filteringReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(applyFilters, (state, { payload }) => {
      state[payload.filterEntity].filters = payload.filters;
    })
    .addCase(enableFilters, (state, { payload }) => {
      state[payload.filterEntity].isEnabled = payload.isEnabled;
    })
    .addCase(applyPrimaryFilter, (state, { payload }) => {
      state[payload.filterEntity].primaryFilter = payload.primaryFilter;
    })
    .addCase(clearFilters, (state, { payload }) => {
      state[payload.filterEntity].filters = [];
    });
});

export const getPrimaryFiltering = (entity: FilteringEntity) => (state: RootState) =>
  state.filtering[entity].primaryFilter;
export const getFilters = (entity: FilteringEntity) => (state: RootState) => state.filtering[entity].filters;
export const getIsFiltersEnabled = (entity: FilteringEntity) => (state: RootState) =>
  state.filtering[entity].isEnabled;
