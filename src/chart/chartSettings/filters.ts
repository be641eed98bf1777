/*
 * Describes depth filters as records by key, gives a starting set that is switched off, and offers
 * helpers that change one field in all of them, returning new records and leaving the given ones
 * untouched.
 */
import type { DepthRange } from './settingsRecord';

/** Hides what lies deeper than the range on the chart. */
export interface ChartFilter extends DepthRange {
  name: string;
}
export type ChartFilters = Record<string, ChartFilter>;

const filter = (name: string): ChartFilter => ({ name, min_value: -999_999, max_value: 5, enabled: false });

/** Soundings, wrecks, rocks and depth contours. */
export const DEFAULT_FILTERS: ChartFilters = {
  soundg_filter: filter('soundg_filter'),
  wreck_filter: filter('wreck_filter'),
  rock_filter: filter('rock_filter'),
  depcnt_filter: filter('depcnt_filter'),
};

/**
 * The change is spread last and wins: with max_value 10, each filter gets 10 and keeps its enabled
 * flag.
 */
const withEach = (filters: ChartFilters, change: Partial<ChartFilter>): ChartFilters =>
  Object.fromEntries(Object.entries(filters).map(([key, value]) => [key, { ...value, ...change }]));

export const disableTelvarChartFilters = (filters: ChartFilters) => withEach(filters, { enabled: false });
export const setTelvarChartFiltersMaxDepth = (max_value: number, filters: ChartFilters) =>
  withEach(filters, { max_value });
