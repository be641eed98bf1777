import { createAction, createReducer } from '@reduxjs/toolkit';
import { isRouteSelected } from '@/chart/selection/selectedItem';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import type { RootState } from '@/core/store/types';
import type { Coordinates } from '@/measures/geodesy';
import type { Route } from '../route';

/** A route as a plain line. `ids` names its points, where they have an identity. */
export interface DrawnLine {
  type: 'Feature';
  geometry: { type: 'LineString'; coordinates: Coordinates[] };
  properties: { ids?: string[] } | null;
}

/** In the older editor the points are drawn, or a departure is chosen by the weather on the way. */
export const EditRouteMode = { defaultEdit: 'defaultEdit', weatherEdit: 'weatherEdit' } as const;
export type EditRouteMode = (typeof EditRouteMode)[keyof typeof EditRouteMode];

/** The route that is drawn in the older editor, or that the router has found, until it is saved. */
export interface DrawnRoute {
  geoJson?: DrawnLine;
  name?: string;
  /** Knots. */
  speed?: number;
  /** Milliseconds since 1970. */
  departureTime?: number;
  showInMap?: boolean;
  /**
   * The stored route that was opened, and that a save replaces. By then something else may be selected. Once the form is
   * there, it is whole, as the form was filled from it.
   */
  opened?: Route;
}

export const EDIT_ROUTE_ACTION_TYPES = {
  SET_GEOJSON: 'EDIT_ROUTE/SET_GEOJSON',
  RESET: 'EDIT_ROUTE/RESET',
  SET_ROUTE: 'EDIT_ROUTE/SET_ROUTE',
  SET_INFO: 'EDIT_ROUTE/SET_INFO',
  SET_DEPARTURE_TIME: 'EDIT_ROUTE/SET_DEPARTURE_TIME',
} as const;
const types = EDIT_ROUTE_ACTION_TYPES;

export const setGeojson = createAction(types.SET_GEOJSON, (geoJson?: DrawnLine) => ({
  payload: { geoJson },
}));
export const reset = createAction(types.RESET);
/** What the given route lacks is forgotten. */
export const setRoute = createAction(types.SET_ROUTE, (route: DrawnRoute) => ({ payload: { route } }));
export const setInfo = createAction(types.SET_INFO, (routeInfo: DrawnRoute) => ({ payload: { routeInfo } }));
export const setDepartureTime = createAction(types.SET_DEPARTURE_TIME, (departureTime?: number) => ({
  payload: { departureTime },
}));

const initialState: DrawnRoute = { showInMap: true };

export const editRouteReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setGeojson, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(reset, () => initialState)
    .addCase(setRoute, (_state, { payload }) => ({ ...payload.route }))
    .addCase(setInfo, (state, { payload }) => ({ ...state, ...payload.routeInfo }))
    .addCase(setDepartureTime, (state, { payload }) => ({ ...state, ...payload }));
});

export const getEditRouteGeoJson = (state: RootState) => state.editRoute.geoJson;
export const getEditRouteName = (state: RootState) => state.editRoute.name;
export const getEditRouteSpeed = (state: RootState) => state.editRoute.speed;
export const getEditRouteDepartureTime = (state: RootState) => state.editRoute.departureTime;
export const getEditRouteShowInMap = (state: RootState) => state.editRoute.showInMap;

/** Milliseconds since 1970, of a stored route. */
export const departureOf = (route: object | null | undefined): number | undefined => {
  const stored = route && 'departure_time' in route ? route.departure_time : undefined;
  const time = typeof stored === 'string' ? Date.parse(stored) : Number.NaN;
  return Number.isNaN(time) ? undefined : time;
};

/** What has been chosen, else when the selected route departs. */
export const getRouteDepartureTime = (state: RootState): number | undefined => {
  const item = getSelectedItem(state);
  return getEditRouteDepartureTime(state) ?? (isRouteSelected(item) ? departureOf(item) : undefined);
};
