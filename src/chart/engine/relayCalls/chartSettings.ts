/*
 * Reads and changes the chart settings and their categories at two engine paths; a POST to the
 * path that is read makes the change.
 */
import type { CategoriesBody, ChartCategories } from '../../chartSettings/categories';
import type { ChartSettingsDTO, ChartSettingsValues } from '../../chartSettings/settingsRecord';
import { query, relay } from './call';

const SETTINGS = '/plugin/chartsettings';
const CATEGORIES = '/plugin/chartsettings/categories';

/** The first element holds them all. */
export const callGetChartSettings = (authToken: string, lan = 'en') =>
  relay<ChartSettingsDTO>(authToken, `${SETTINGS}?${query({ lan })}`);

/** The first element holds them all. */
export const callGetChartSettingsCategories = (authToken: string, lan: string) =>
  relay<ChartCategories>(authToken, `${CATEGORIES}?${query({ lan })}`);

/**
 * Hands the engine's answer on to the caller, unlike `callChangeChartSettings`.
 */
export const callModifyVisibilityOfChartSettingsCategories = (authToken: string, body: CategoriesBody) =>
  relay(authToken, CATEGORIES, 'POST', body);

export const callChangeChartSettings = async (settings: ChartSettingsValues, authToken: string) => {
  // Awaited but not returned, so callers learn only whether the request failed.
  await relay(authToken, SETTINGS, 'POST', settings);
};
