import { createAction } from '@reduxjs/toolkit';
import type { Position } from '@/measures/geodesy';
import type { Route } from './route';

export const ROUTES_ACTION_TYPES = {
  GET_ROUTES_REQUEST: 'ROUTES/GET_ROUTES_REQUEST',
  GET_ROUTES_SUCCESS: 'ROUTES/GET_ROUTES_SUCCESS',
  GET_ROUTES_FAILURE: 'ROUTES/GET_ROUTES_FAILURE',
  POST_ROUTE_REQUEST: 'ROUTES/POST_ROUTE_REQUEST',
  POST_ROUTE_SUCCESS: 'ROUTES/POST_ROUTE_SUCCESS',
  POST_ROUTES_REQUEST: 'ROUTES/POST_ROUTES_REQUEST',
  POST_ROUTES_SUCCESS: 'ROUTES/POST_ROUTES_SUCCESS',
  POST_ROUTES_ROLLBACK: 'ROUTES/POST_ROUTES_ROLLBACK',
  PUT_ROUTES_REQUEST: 'ROUTES/PUT_ROUTES_REQUEST',
  PUT_ROUTES_SUCCESS: 'ROUTES/PUT_ROUTES_SUCCESS',
  PUT_ROUTES_ROLLBACK: 'ROUTES/PUT_ROUTES_ROLLBACK',
  DELETE_ROUTE_REQUEST: 'ROUTES/DELETE_ROUTE_REQUEST',
  DELETE_ROUTE_SUCCESS: 'ROUTES/DELETE_ROUTE_SUCCESS',
  DELETE_ROUTE_ROLLBACK: 'ROUTES/DELETE_ROUTE_ROLLBACK',
  DELETE_ROUTES_REQUEST: 'ROUTES/DELETE_ROUTES_REQUEST',
  DELETE_ROUTES_SUCCESS: 'ROUTES/DELETE_ROUTES_SUCCESS',
  DELETE_ROUTES_ROLLBACK: 'ROUTES/DELETE_ROUTES_ROLLBACK',
  UPSERT_ROUTES: 'ROUTES/UPSERT_ROUTES',
  MARK_ROUTES_DELETED: 'ROUTES/MARK_ROUTES_DELETED',
  RESET_ROUTES: 'ROUTES/RESET_ROUTES',
  SET_ROUTE_MARKER_POSITION: 'ROUTES/SET_ROUTE_MARKER_POSITION',
  SET_ROUTES_LAST_CLOUD_SYNC_TIME: 'ROUTES/SET_ROUTES_LAST_CLOUD_SYNC_TIME',
  ROUTES_START_SYNC: 'ROUTES/ROUTES_START_SYNC',
  ROUTES_END_SYNC: 'ROUTES/ROUTES_END_SYNC',
  RESET_ROUTES_LOADING_STATE: 'ROUTES/RESET_ROUTES_LOADING_STATE',
} as const;
const types = ROUTES_ACTION_TYPES;

const withRoutes = (routes: Route[]) => ({ payload: { routes } });
/** The outbox puts the error into the payload. */
const withEarlier = (routes: Route[]) => ({ payload: {}, meta: { routes } });

export const getRoutesRequest = createAction(types.GET_ROUTES_REQUEST);
export const getRoutesSuccess = createAction(types.GET_ROUTES_SUCCESS, withRoutes);
export const getRoutesFailure = createAction(types.GET_ROUTES_FAILURE, (error: unknown) => ({
  payload: { error },
}));

/** The ends of queued changes: the outbox puts the cloud's answer in the place of a commit's payload. */
export const postRouteSuccess = createAction(types.POST_ROUTE_SUCCESS, withRoutes);
export const postRoutesSuccess = createAction(types.POST_ROUTES_SUCCESS, withRoutes);
export const postRoutesRollback = createAction(types.POST_ROUTES_ROLLBACK, withEarlier);
export const putRoutesSuccess = createAction(types.PUT_ROUTES_SUCCESS, withRoutes);
export const putRoutesRollback = createAction(types.PUT_ROUTES_ROLLBACK, withEarlier);
export const deleteRouteSuccess = createAction(types.DELETE_ROUTE_SUCCESS, withRoutes);
export const deleteRouteRollback = createAction(types.DELETE_ROUTE_ROLLBACK, withEarlier);
export const deleteRoutesSuccess = createAction(types.DELETE_ROUTES_SUCCESS, withRoutes);
export const deleteRoutesRollback = createAction(types.DELETE_ROUTES_ROLLBACK, withEarlier);

export const upsertRoutes = createAction(types.UPSERT_ROUTES, (upsertedRoutes: Route[]) => ({
  payload: { upsertedRoutes },
}));
export const markRoutesDeleted = createAction(types.MARK_ROUTES_DELETED, (deletedRoutes: Route[]) => ({
  payload: { deletedRoutes },
}));
export const resetRoutes = createAction(types.RESET_ROUTES);
export const setRouteMarkerPosition = createAction(
  types.SET_ROUTE_MARKER_POSITION,
  (markerPosition: Position) => ({ payload: { markerPosition } }),
);
export const setRoutesLastSyncTime = createAction(types.SET_ROUTES_LAST_CLOUD_SYNC_TIME, (time: string) => ({
  payload: { time },
}));
export const startRoutesSync = createAction(types.ROUTES_START_SYNC);
export const endRoutesSync = createAction(types.ROUTES_END_SYNC);
export const resetRoutesLoadingState = createAction(types.RESET_ROUTES_LOADING_STATE);
