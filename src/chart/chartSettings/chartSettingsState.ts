import { createReducer, createSelector, isAnyOf } from '@reduxjs/toolkit';
import { ENABLED, TELVAR_CHART_SETTINGS } from '@/core/remoteFlags/flags';
import { getRemoteScreenConfig } from '@/core/remoteFlags/remoteFlags';
import type { RootState } from '@/core/store/types';
import { type ChartCategories, isFeatureVisible } from './categories';
import * as actions from './chartSettingsActions';
import { type ChartFilters, DEFAULT_FILTERS } from './filters';
import type { ChartSettingsDTO } from './settingsRecord';

export interface ChartSettingsState {
  /** Metres. */
  maxDepth: number;
  filtersEnabled: boolean;
  filters: ChartFilters;
  /** As the engine told them once, with every change since then. */
  settings: ChartSettingsDTO | null;
  categories: ChartCategories | null;
}

const initialState: ChartSettingsState = {
  maxDepth: 5,
  filtersEnabled: false,
  filters: DEFAULT_FILTERS,
  settings: null,
  categories: null,
};

export const telvarChartSettingsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(actions.resetTelvarChartSettings, ({ categories, settings }) => ({
      ...initialState,
      categories,
      settings,
    }))
    .addMatcher(
      isAnyOf(actions.switchTelvarChartSettingsFilterUsage, actions.changeFilterMaxDepth),
      (state, { payload }) => ({ ...state, ...payload }),
    )
    .addMatcher(
      isAnyOf(actions.setTelvarChartSettingsFilters, actions.updateTelvarChartSettingsFilters),
      (state, { payload }) => ({ ...state, filters: { ...state.filters, ...payload.filters } }),
    )
    .addMatcher(
      isAnyOf(actions.setTelvarChartSettingsCategories, actions.updateTelvarChartSettingsCategories),
      (state, { payload }) => ({ ...state, categories: { ...state.categories, ...payload.categories } }),
    )
    .addMatcher(
      isAnyOf(actions.setTelvarChartSettings, actions.updateTelvarChartSettings),
      (state, { payload }) => ({ ...state, settings: { ...state.settings, ...payload.settings } }),
    );
});

export const getTelvarChartSettings = (state: RootState) => state.telvarChartSettings;

export const getReadableChartFilters = createSelector(getTelvarChartSettings, ({ filters }) =>
  Object.entries(filters).map(([filterKey, filter]) => ({ ...filter, filterKey })),
);

export const getReadableRootCategories = createSelector(
  getTelvarChartSettings,
  ({ categories }) =>
    categories &&
    Object.entries(categories).map(([rootCategoryKey, category]) => ({ ...category, rootCategoryKey })),
);

/** By category, whether any of its objects is hidden. */
export const getChangedItemsInCategories = createSelector(
  getTelvarChartSettings,
  ({ categories }): Record<string, boolean> | null =>
    categories &&
    Object.fromEntries(
      Object.entries(categories).map(([key, { features }]) => [key, !features.every(isFeatureVisible)]),
    ),
);

export const getIsTelvarChartSettingsAvailable = (state: RootState) =>
  getRemoteScreenConfig(state)[TELVAR_CHART_SETTINGS] === ENABLED;
