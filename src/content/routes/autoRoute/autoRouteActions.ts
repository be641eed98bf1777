import { createAction } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import type { SearchResultFeature } from '../../search/searchResult';

/** Ends automatic routing and forgets what it has computed. */
export const deactivateAutoRouteMode = createAction('AUTO_ROUTE/DEACTIVATE_AUTO_ROUTE_MODE');

export const getIsAutoRouteModeEnabled = (state: RootState) => state.autoRoute.autoRouteMode === true;

/** Begins a new route, to what is selected. */
export const navigateToAutoRoute = createAction('AUTOROUTE/NAVIGATE_TO_AUTOROUTE');

// What is chosen for an end of an automatic route, the start or the destination.

export const selectCurrentLocation = createAction('AUTOROUTE/SELECT_CURRENT_LOCATION');
const choice = (selectStartingPoint: boolean) => ({ payload: { selectStartingPoint } });
export const selectFromMap = createAction('AUTOROUTE/SELECT_FROM_MAP', choice);
export const selectHomeHarbor = createAction('AUTOROUTE/SELECT_HOME_HARBOR', choice);
export const selectLocationPoint = createAction(
  'AUTOROUTE/SELECT_LOCATION_POINT',
  (item: SearchResultFeature, selectStartingPoint: boolean) => ({ payload: { selectStartingPoint, item } }),
);
