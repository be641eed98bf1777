/*
 * Keeps the chart's filters, categories and engine settings in one Redux slice, with the actions
 * that change it and the selectors that read it. An action's payload is merged over what is
 * stored, so what it doesn't mention stays. Restored data has its categories checked first, as
 * they may not have the expected shape. Selectors turn the keyed records into lists or pick out
 * single parts, and cope with engine data that isn't there yet. The reducer returns new objects,
 * which the memoized selectors rely on to notice a change.
 */
import { createAction, createReducer, createSelector, isAnyOf } from '@reduxjs/toolkit';
import { laidOver } from '@/core/persistence/laidOver';
import { restored } from '@/core/persistence/restoreAction';
import { ENABLED, TELVAR_CHART_SETTINGS } from '@/core/remoteFlags/flags';
import { getRemoteScreenConfig } from '@/core/remoteFlags/remoteFlags';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import {
  type ChartCategories,
  type ChartCategory,
  type ChartFilters,
  DEFAULT_FILTERS,
  isFeatureVisible,
} from './categories';
import type { ChartSettingsDTO, ProtectedArea } from './settingsRecord';

export const types = {
  INIT_TELVAR_CHART_SETTINGS: 'TELVAR_CHART_SETTINGS/INIT',
  RE_INIT_TELVAR_CHART_SETTINGS: 'TELVAR_CHART_SETTINGS/RE_INIT',
  SWITCH_TELVAR_CHART_SETTINGS_FILTER_USAGE: 'TELVAR_CHART_SETTINGS/SWITCH_FILTER_USAGE',
  CHANGE_TELVAR_CHART_SETTINGS_FILTER_MAX_DEPTH: 'TELVAR_CHART_SETTINGS/CHANGE_FILTER_MAX_DEPTH',
  CHANGE_TELVAR_CHART_SETTINGS_FILTER_VALUE: 'TELVAR_CHART_SETTINGS/CHANGE_FILTER_VALUE',
  SET_TELVAR_CHART_SETTINGS_FILTERS: 'TELVAR_CHART_SETTINGS/SET_FILTERS',
  UPDATE_TELVAR_CHART_SETTINGS_FILTERS: 'TELVAR_CHART_SETTINGS/UPDATE_FILTERS',
  CHANGE_TELVAR_CHART_SETTINGS_ROOT_CATEGORY_VISIBILITY:
    'TELVAR_CHART_SETTINGS/CHANGE_ROOT_CATEGORY_VISIBILITY',
  CHANGE_TELVAR_CHART_SETTINGS_CATEGORY_VISIBILITY: 'TELVAR_CHART_SETTINGS/CHANGE_CATEGORY_VISIBILITY',
  SET_TELVAR_CHART_SETTINGS_CATEGORIES: 'TELVAR_CHART_SETTINGS/SET_CATEGORIES',
  UPDATE_TELVAR_CHART_SETTINGS_CATEGORIES: 'TELVAR_CHART_SETTINGS/UPDATE_CATEGORIES',
  SET_TELVAR_CHART_SETTINGS: 'TELVAR_CHART_SETTINGS/SET_SETTINGS',
  UPDATE_TELVAR_CHART_SETTINGS: 'TELVAR_CHART_SETTINGS/UPDATE_SETTINGS',
  RESET_TELVAR_CHART_SETTINGS: 'TELVAR_CHART_SETTINGS/RESET',
} as const;

export const initTelvarChartSettings = createAction(types.INIT_TELVAR_CHART_SETTINGS);
/** Builds the chart's settings anew; their names come in the language of the moment. */
export const reInitTelvarChartSettings = createAction(types.RE_INIT_TELVAR_CHART_SETTINGS);

export const switchTelvarChartSettingsFilterUsage = createAction(
  types.SWITCH_TELVAR_CHART_SETTINGS_FILTER_USAGE,
  (filtersEnabled: boolean) => ({ payload: { filtersEnabled } }),
);
export const changeFilterMaxDepth = createAction(
  types.CHANGE_TELVAR_CHART_SETTINGS_FILTER_MAX_DEPTH,
  (maxDepth: number) => ({ payload: { maxDepth } }),
);
export const changeFilterValue = createAction(
  types.CHANGE_TELVAR_CHART_SETTINGS_FILTER_VALUE,
  (filterKey: string, enabled: boolean) => ({ payload: { filterKey, enabled } }),
);
export const changeRootCategoryVisibility = createAction(
  types.CHANGE_TELVAR_CHART_SETTINGS_ROOT_CATEGORY_VISIBILITY,
  (rootCategoryKey: string, visible: boolean) => ({ payload: { rootCategoryKey, visible } }),
);
export const changeCategoryVisibility = createAction(
  types.CHANGE_TELVAR_CHART_SETTINGS_CATEGORY_VISIBILITY,
  (rootCategoryKey: string, categoryKey: string, visible: boolean) => ({
    payload: { rootCategoryKey, categoryKey, visible },
  }),
);

// "Set" and "update" change the store alike. An update of filters or categories goes on to the engine.

const withFilters = (filters: ChartFilters) => ({ payload: { filters } });
export const setTelvarChartSettingsFilters = createAction(
  types.SET_TELVAR_CHART_SETTINGS_FILTERS,
  withFilters,
);
export const updateTelvarChartSettingsFilters = createAction(
  types.UPDATE_TELVAR_CHART_SETTINGS_FILTERS,
  withFilters,
);

const withCategories = (categories: ChartCategories | null) => ({ payload: { categories } });
export const setTelvarChartSettingsCategories = createAction(
  types.SET_TELVAR_CHART_SETTINGS_CATEGORIES,
  withCategories,
);
export const updateTelvarChartSettingsCategories = createAction(
  types.UPDATE_TELVAR_CHART_SETTINGS_CATEGORIES,
  withCategories,
);

/**
 * Null adds no setting, yet it turns settings that were null into an empty record, since spreading
 * two nulls gives {}. Whoever asks whether settings are there has to count keys, as
 * fetchSettingsOnce does.
 */
const withSettings = (settings: ChartSettingsDTO | null) => ({ payload: { settings } });
export const setTelvarChartSettings = createAction(types.SET_TELVAR_CHART_SETTINGS, withSettings);
export const updateTelvarChartSettings = createAction(types.UPDATE_TELVAR_CHART_SETTINGS, withSettings);

/** Filters and categories as they were at first. */
export const resetTelvarChartSettings = createAction(types.RESET_TELVAR_CHART_SETTINGS);

interface ChartSettingsState {
  /** Metres. */
  maxDepth: number;
  filtersEnabled: boolean;
  /**
   * Merged filter by filter: one that comes in a payload replaces the stored one whole.
   */
  filters: ChartFilters;
  /** As the engine told them once, with every change since then. */
  settings: ChartSettingsDTO | null;
  /**
   * Null until categories are set or restored; once set, a record, maybe an empty one.
   */
  categories: ChartCategories | null;
}

/**
 * A reset goes back to these values for maxDepth, filtersEnabled and filters, but keeps the
 * settings and categories of the moment.
 */
const initialState: ChartSettingsState = {
  maxDepth: 5,
  filtersEnabled: false,
  filters: DEFAULT_FILTERS,
  settings: null,
  categories: null,
};

/**
 * One feature that is no record rules out the whole category, while an empty list of features
 * passes. The features' own fields aren't checked.
 */
const isCategory = (stored: unknown): stored is ChartCategory =>
  isRecord(stored) && Array.isArray(stored.features) && stored.features.every(isRecord);

/** The engine tells them anew at each start: one that is damaged is missing until then. */
const categoriesFrom = (stored: unknown): ChartCategories | null =>
  isRecord(stored)
    ? Object.fromEntries(
        Object.entries(stored).flatMap(([key, category]) => (isCategory(category) ? [[key, category]] : [])),
      )
    : null;

/**
 * Merges are one level deep. With categories {a, b} stored, a payload of {b, c} leaves a, replaces
 * b with all its features and adds c. So a payload must hold full entries, and leaving a key out
 * removes nothing.
 */
export const telvarChartSettingsReducer = createReducer(initialState, (builder) => {
  // Redux Toolkit wants the addCase calls before addMatcher, so a new case for a single action
  // belongs above the matchers.
  builder
    .addCase(restored, (state, { payload }) => {
      // The check runs on the merged result and covers categories only. From {a: {features: [{}]},
      // b: {features: 5}} just a is kept; categories that are no record at all become null.
      const stored = laidOver(state, payload.telvarChartSettings);
      return { ...stored, categories: categoriesFrom(stored.categories) };
    })
    .addCase(resetTelvarChartSettings, ({ categories, settings }) => ({
      ...initialState,
      categories,
      settings,
    }))
    .addMatcher(
      isAnyOf(switchTelvarChartSettingsFilterUsage, changeFilterMaxDepth),
      (state, { payload }) => ({ ...state, ...payload }),
    )
    .addMatcher(
      isAnyOf(setTelvarChartSettingsFilters, updateTelvarChartSettingsFilters),
      (state, { payload }) => ({ ...state, filters: { ...state.filters, ...payload.filters } }),
    )
    .addMatcher(
      isAnyOf(setTelvarChartSettingsCategories, updateTelvarChartSettingsCategories),
      (state, { payload }) => ({ ...state, categories: { ...state.categories, ...payload.categories } }),
    )
    .addMatcher(isAnyOf(setTelvarChartSettings, updateTelvarChartSettings), (state, { payload }) => ({
      ...state,
      settings: { ...state.settings, ...payload.settings },
    }));
});

export const getTelvarChartSettings = (state: RootState) => state.telvarChartSettings;

/**
 * The key is added last, so it wins over a field of that name in the filter. A change anywhere in
 * the slice builds a new list, as the whole slice is the selector's input.
 */
export const getReadableChartFilters = createSelector(getTelvarChartSettings, ({ filters }) =>
  Object.entries(filters).map(([filterKey, filter]) => ({ ...filter, filterKey })),
);

/**
 * Null while no categories are stored, but an empty list for an empty record, so a caller can tell
 * the two apart.
 */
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

/**
 * Looks no further than the list of zones; the names and the zones themselves are taken as they
 * come.
 */
const isArea = (value: unknown): value is ProtectedArea => isRecord(value) && Array.isArray(value.value);

/** As the engine has them; empty until it has told its settings. */
export const getProtectedAreas = createSelector(
  [(state: RootState) => getTelvarChartSettings(state).settings?.enable_mpa],
  (setting): ProtectedArea[] =>
    Array.isArray(setting?.feature_list) ? setting.feature_list.filter(isArea) : [],
);
