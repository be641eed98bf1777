/*
 * Makes the Redux actions for a chart's filters, categories and settings, each with a type string
 * from one table and, where it carries data, a prepare function that names the payload's fields.
 * The creators hold no state and change nothing on their own: a reducer merges the payload once
 * the action is dispatched. Set and update pairs share one prepare function, so their payloads
 * have the same shape and only the type tells them apart.
 */
import { createAction } from '@reduxjs/toolkit';
import type { ChartCategories } from './categories';
import type { ChartFilters } from './filters';
import type { ChartSettingsDTO } from './settingsRecord';

/**
 * Actions are matched by these strings, so each must stay equal to its twin in chartSettingsState,
 * or the reducer there would pass the action by. The const assertion keeps every string a literal
 * type.
 */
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
/**
 * The reducer spreads this payload into the state, so the field must be called maxDepth as it is
 * there. The max_value of the single filters stays as it is.
 */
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
/**
 * Both keys are strings, so swapped arguments would still compile: the root category comes first,
 * the category within it second.
 */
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

/**
 * Null is allowed and adds nothing when the reducer spreads it over the stored categories.
 */
const withCategories = (categories: ChartCategories | null) => ({ payload: { categories } });
export const setTelvarChartSettingsCategories = createAction(
  types.SET_TELVAR_CHART_SETTINGS_CATEGORIES,
  withCategories,
);
export const updateTelvarChartSettingsCategories = createAction(
  types.UPDATE_TELVAR_CHART_SETTINGS_CATEGORIES,
  withCategories,
);

const withSettings = (settings: ChartSettingsDTO | null) => ({ payload: { settings } });
export const setTelvarChartSettings = createAction(types.SET_TELVAR_CHART_SETTINGS, withSettings);
export const updateTelvarChartSettings = createAction(types.UPDATE_TELVAR_CHART_SETTINGS, withSettings);

/** Filters and categories as they were at first. */
export const resetTelvarChartSettings = createAction(types.RESET_TELVAR_CHART_SETTINGS);
