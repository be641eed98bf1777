import { createAction } from '@reduxjs/toolkit';
import type { OfflineDescription } from '@/core/outbox/queuedChange';
import type { Place } from '../places/place';
import type { Route } from './route';
import {
  deleteRoutesRollback,
  deleteRoutesSuccess,
  putRoutesRollback,
  putRoutesSuccess,
  ROUTES_ACTION_TYPES,
} from './routesActions';
import { deleteRoutesEffect, putRoutesEffect } from './routesRequests';

// Changes that show at once and reach the cloud through the outbox.

const types = ROUTES_ACTION_TYPES;

type ListChange = {
  routes: Route[];
  /** Places that move along. */
  places?: Place[];
  /** Of the one route that changes: a later change to it takes this one's place. */
  _id?: string;
  loading?: boolean;
};
const queued = (payload: ListChange, offline: OfflineDescription) => ({ payload, meta: { offline } });

export const postRouteRequest = createAction(types.POST_ROUTE_REQUEST, queued);
export const postRoutesRequest = createAction(types.POST_ROUTES_REQUEST, queued);
export const deleteRouteRequest = createAction(types.DELETE_ROUTE_REQUEST, queued);

export const putRoutesRequest = createAction(
  types.PUT_ROUTES_REQUEST,
  (changedRoutes: Route[], routes: Route[], previousRoutes: Route[], token: string) =>
    queued(
      { routes },
      {
        effect: putRoutesEffect(changedRoutes, token),
        commit: putRoutesSuccess(routes),
        rollback: putRoutesRollback(previousRoutes),
      },
    ),
);

export const deleteRoutesRequest = createAction(
  types.DELETE_ROUTES_REQUEST,
  (ids: string[], routes: Route[], previousRoutes: Route[], token: string, deletePermanently?: boolean) =>
    queued(
      { routes },
      {
        effect: deleteRoutesEffect(ids, token, deletePermanently),
        commit: deleteRoutesSuccess(routes),
        rollback: deleteRoutesRollback(previousRoutes),
      },
    ),
);
