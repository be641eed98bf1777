/*
 * Listens for actions on the chart settings and carries them to the engine. A change to a filter
 * or category is worked out from what is stored and put back as another action; a watcher below
 * may then do the sending, so one wish of the user can pass through here twice. The filter switch
 * and the depths of the account go to the engine directly. The handlers run after the reducers, so
 * what they select already has the action in it.
 */
import { call, put, select } from 'typed-redux-saga';
import { getUserSuccess, putUserRollback, putUserSuccess } from '@/core/session/authActions';
import { store } from '@/core/store/holder';
import { takeLatest } from '@/core/tasks/guarded';
import { modifyVisibilityOfChartSettingsCategories } from '../engine/mapManager';
import { getDepthsToTakeOver } from './accountDepths';
import {
  type ChartCategory,
  type ChartFilters,
  disableTelvarChartFilters,
  setTelvarChartFiltersMaxDepth,
  transformCategoriesToTelvarBody,
  withAllFeatures,
  withFeature,
} from './categories';
import { updateTelvarChartConfiguration } from './changeChartSettings';
import * as actions from './chartSettingsState';
import { getTelvarChartSettings } from './chartSettingsState';
import { restoreSettings } from './restoreSettings';

/**
 * The thunk goes through the store's own dispatch inside call, so that the saga waits if a promise
 * comes back; a plain put wouldn't wait.
 */
const sendFilters = (filters: ChartFilters) => store().dispatch(updateTelvarChartConfiguration(filters));

function* sendStoredFilters() {
  yield* call(sendFilters, (yield* select(getTelvarChartSettings)).filters);
}

/** Each filter keeps its own switch, for the next time. */
function* switchFilterUsage() {
  const { filters, filtersEnabled } = yield* select(getTelvarChartSettings);
  // The switched-off copies are meant for the engine: no filter action is put here, so turning the
  // switch on again sends the user's own values.
  yield* call(sendFilters, filtersEnabled ? filters : disableTelvarChartFilters(filters));
}

/** While filtering is off, the engine needs no word of a change. */
function* changeFilters(changed: ChartFilters) {
  const { filtersEnabled } = yield* select(getTelvarChartSettings);
  // The first of these has a watcher below, which leads to sendStoredFilters; the second has none
  // there, so it sends nothing.
  const change = filtersEnabled
    ? actions.updateTelvarChartSettingsFilters
    : actions.setTelvarChartSettingsFilters;
  yield* put(change(changed));
}

function* changeMaxDepth() {
  const { filters, maxDepth } = yield* select(getTelvarChartSettings);
  yield* call(changeFilters, setTelvarChartFiltersMaxDepth(maxDepth, filters));
}

function* changeFilter({ payload }: ReturnType<typeof actions.changeFilterValue>) {
  const { filterKey, enabled } = payload;
  const filter = (yield* select(getTelvarChartSettings)).filters[filterKey];
  if (filter) {
    // One key with the whole filter in it: the spread keeps its other fields while enabled is
    // replaced.
    yield* call(changeFilters, { [filterKey]: { ...filter, enabled } });
  }
}

function* changeCategory(key: string, change: (category: ChartCategory) => ChartCategory) {
  // Without categories, or with a key that isn't among them, nothing is put and the engine hears
  // nothing.
  const category = (yield* select(getTelvarChartSettings)).categories?.[key];
  if (category) {
    yield* put(actions.updateTelvarChartSettingsCategories({ [key]: change(category) }));
  }
}

function* changeRootCategory({ payload }: ReturnType<typeof actions.changeRootCategoryVisibility>) {
  yield* changeCategory(payload.rootCategoryKey, (category) => withAllFeatures(category, payload.visible));
}

function* changeFeature({ payload }: ReturnType<typeof actions.changeCategoryVisibility>) {
  const { rootCategoryKey, categoryKey, visible } = payload;
  yield* changeCategory(rootCategoryKey, (category) => withFeature(category, categoryKey, visible));
}

/** What the engine doesn't take stays as the user wants it, all the same. */
function* sendCategories({ payload }: ReturnType<typeof actions.updateTelvarChartSettingsCategories>) {
  // Works from the payload, so a change to one category sends that one, whereas a changed filter
  // sends the whole stored set.
  const body = transformCategoriesToTelvarBody(payload.categories ?? {});
  yield* call(() => modifyVisibilityOfChartSettingsCategories(body).catch(() => {}));
}

/** The account may bring other depths while the chart is up, or not have taken those that the user chose. */
function* followDepths() {
  const depths = yield* select(getDepthsToTakeOver);
  // An empty object means that there is nothing to take over, and spares the engine a call.
  if (Object.keys(depths).length > 0) {
    yield* call(() => store().dispatch(updateTelvarChartConfiguration(depths)));
  }
}

function* reset() {
  const { filters, categories } = yield* select(getTelvarChartSettings);
  // The filters are sent first; the categories follow through their own action and sendCategories,
  // each with its features made visible.
  yield* call(sendFilters, filters);
  if (categories) {
    const visible = Object.entries(categories).map(([key, category]) => [
      key,
      withAllFeatures(category, true),
    ]);
    yield* put(actions.updateTelvarChartSettingsCategories(Object.fromEntries(visible)));
  }
}

/** Keeps the engine's settings and the stored ones alike. */
export function* telvarChartSettingsSaga() {
  yield* takeLatest(actions.initTelvarChartSettings.match, restoreSettings);
  yield* takeLatest(actions.reInitTelvarChartSettings.match, restoreSettings);
  yield* takeLatest(actions.switchTelvarChartSettingsFilterUsage.match, switchFilterUsage);
  yield* takeLatest(actions.changeFilterMaxDepth.match, changeMaxDepth);
  yield* takeLatest(actions.changeFilterValue.match, changeFilter);
  yield* takeLatest(actions.changeRootCategoryVisibility.match, changeRootCategory);
  yield* takeLatest(actions.changeCategoryVisibility.match, changeFeature);
  yield* takeLatest(actions.updateTelvarChartSettingsFilters.match, sendStoredFilters);
  yield* takeLatest(actions.updateTelvarChartSettingsCategories.match, sendCategories);
  yield* takeLatest(actions.resetTelvarChartSettings.match, reset);
  yield* takeLatest([getUserSuccess.match, putUserSuccess.match, putUserRollback.match], followDepths);
}
