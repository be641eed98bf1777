import { createSelector } from '@reduxjs/toolkit';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getItemVisibility } from '@/core/items/itemVisibility';
import type { RootState } from '@/core/store/types';
import { getSavedRoutes } from '../items/shares/sharesSelectors';
import { ROUTE_PLACE_TYPE, ROUTE_TYPES, type Route, type RoutePlace } from './route';

const getOwnRoutes = (state: RootState) => state.routes.routes;
const getRoutesInUse = createSelector(getOwnRoutes, (routes) => routes.filter(({ deleted }) => !deleted));

/** The user's own routes, with `all` those in the bin too. */
export const getRoutes = (state: RootState, all = false): Route[] =>
  all ? getOwnRoutes(state) : getRoutesInUse(state);

/** Own routes, then those saved from shares. */
export const getAllRoutes = createSelector(getRoutesInUse, getSavedRoutes, (own, saved): Route[] => [
  ...own,
  ...saved,
]);

/** What the chart draws: hidden ones only while they are selected. */
export const getVisibleRoutes = createSelector(
  getAllRoutes,
  (state: RootState) =>
    getSelectedItem(state)?.item_type === ROUTE_TYPES.ROUTE ? getSelectedItem(state)?._id : undefined,
  (routes, selectedId): Route[] =>
    routes.filter((item) => getItemVisibility(item) || (selectedId !== undefined && item._id === selectedId)),
);

export const getAllDeletedRoutes = createSelector(getOwnRoutes, getSavedRoutes, (own, saved): Route[] =>
  [...own, ...saved].filter(({ deleted }) => deleted),
);

/** Places that can't go while a route leads over them. */
export const getPlaceIdsUsedByRoutes = createSelector(getRoutesInUse, (routes): string[] => {
  const ids = routes
    .filter(({ route_type }) => route_type === ROUTE_PLACE_TYPE)
    .flatMap(({ route_places }): (string | RoutePlace)[] => route_places ?? [])
    .filter((point) => typeof point === 'string');
  return [...new Set(ids)];
});

export const getRouteById = (state: RootState, id: string) =>
  [...getSavedRoutes(state), ...getRoutesInUse(state)].find(({ _id }) => _id === id);

export const getIsRoutesLoading = (state: RootState) => state.routes.loading;
export const getHaveCreatedRoute = (state: RootState) => getOwnRoutes(state).length > 0;
export const getRouteMarkerPosition = (state: RootState) => state.routes.markerPosition;
