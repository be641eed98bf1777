import { createAction } from '@reduxjs/toolkit';

// For whoever counts how routes are made.

export const routeStarted = createAction('ANALYTICS/ROUTE_STARTED');
export const routeFirstLegCreated = createAction(
  'ANALYTICS/ROUTE_FIRST_LEG_CREATED',
  (payload: { was_autorouted: boolean }) => ({ payload }),
);
export const routePointRenamed = createAction('ANALYTICS/ROUTE_POINT_RENAMED');
export const routeSaved = createAction(
  'ANALYTICS/ROUTE_SAVED',
  (payload: { total_autorouted_legs: number; total_manual_legs: number }) => ({ payload }),
);
/** Somebody looks at the weather along a route. */
export const ruroWeatherViewed = createAction(
  'RURO/WEATHER_VIEWED',
  (referrer: 'auto' | 'preview_route' | 'edit_route') => ({ payload: { referrer } }),
);
