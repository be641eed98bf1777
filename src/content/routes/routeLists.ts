import { createSelector } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import { getCurrentLocation } from '@/chart/camera/camera';
import { getVerticalUnitsSetting } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import type { TextLookup } from '@/i18n/texts';
import { getDistanceToCoordinates, type Position } from '@/measures/geodesy';
import { getItemsWithTitlesFunction, type SortedItem } from '@/measures/readable';
import { kmToNauticalMiles, toFloat } from '@/measures/units';
import {
  FILTERING_ENTITY,
  type FilterSelection,
  getFilters,
  getIsFiltersEnabled,
  getPrimaryFiltering,
} from '../items/filtering/filteringState';
import { createPremiumFilters, type PrimaryFilterLimits } from '../items/filtering/primaryFilters';
import { processFiltering } from '../items/filtering/processFiltering';
import { newestFirst } from '../items/newestFirst';
import {
  getItemsWithSyncedCreatedAt,
  sortAlphabeticallyByKey,
  sortArrayByDistance,
  sortByDate,
  sortByLength,
  type WithLength,
} from '../items/sorting/orders';
import { getRoutesSorting } from '../items/sorting/sortingState';
import { SORTING_ENTITIES, type SortingSetting } from '../items/sorting/sortingTypes';
import type { Route } from './route';
import { getAllDeletedRoutes, getAllRoutes } from './routesState';

// The routes as lists show them.

type SortedRoute = WithLength<Route & SortedItem>;

const withDistance =
  (from: Position) =>
  (route: SortedRoute): SortedRoute => {
    const start = route.geometry?.coordinates[0];
    return start
      ? { ...route, distance: toFloat(kmToNauticalMiles(getDistanceToCoordinates(from, start))) }
      : route;
  };

/** Marks the first route of each group. An order that routes don't have leaves them as they are. */
export const sortRoutes = (
  routes: SortedRoute[],
  sorting: SortingSetting,
  location: Position,
): SortedRoute[] => {
  switch (sorting.type) {
    case 'ALPHABETICALLY':
      return sortAlphabeticallyByKey(routes, sorting, 'name');
    case 'TIME':
      return sortByDate(routes, sorting);
    case 'LENGTH':
      return sortByLength(routes, sorting);
    case 'DISTANCE':
      return sortArrayByDistance(routes.map(withDistance(location)), sorting);
    default:
      return routes;
  }
};

const { Routes } = FILTERING_ENTITY;
const NO_FILTERS: FilterSelection[] = [];
const getAppliedFilters = (state: RootState) =>
  getIsFiltersEnabled(Routes)(state) ? getFilters(Routes)(state) : NO_FILTERS;
const getPosition = (state: RootState) => getCurrentLocation(state, true);

/** Those of the open tab that match the user's filters, which choose among what lies in the bin too. */
const getFilteredRoutes = createSelector(
  [
    getAllRoutes,
    getAllDeletedRoutes,
    getIsFiltersEnabled(Routes),
    getAppliedFilters,
    getPrimaryFiltering(Routes),
    getPosition,
  ],
  (inUse, deleted, isEnabled, filters, itemType, location) =>
    processFiltering(isEnabled ? [...inUse, ...deleted] : inUse, itemType, filters, location),
  { memoizeOptions: { resultEqualityCheck: shallowEqual } },
);

const withTitles = getItemsWithTitlesFunction(SORTING_ENTITIES.ROUTES);

/** The rows of the list, with what it says of each route and of each group. */
export const getSortedAndFilteredRoutes = createSelector(
  [
    getFilteredRoutes,
    getRoutesSorting,
    getVerticalUnitsSetting,
    // Only this order follows the boat.
    (state: RootState): Position =>
      getRoutesSorting(state).type === 'DISTANCE' ? getPosition(state) : NOWHERE,
    (_state: RootState, texts: TextLookup) => texts,
  ],
  (routes, sorting, verticalUnits, location, texts) =>
    withTitles(
      sortRoutes(newestFirst(getItemsWithSyncedCreatedAt(routes)), sorting, location),
      sorting,
      texts,
      { verticalUnits, hideSummaryString: true },
    ),
);
const NOWHERE: Position = [0, 0];

/** Makes the selector of the list's tabs. */
export const makeGetRoutesPrimaryFilters = (
  texts: TextLookup,
  inBin: boolean,
  limits?: PrimaryFilterLimits,
) =>
  createSelector(inBin ? getAllDeletedRoutes : getAllRoutes, (routes) =>
    createPremiumFilters(routes, texts, limits),
  );
