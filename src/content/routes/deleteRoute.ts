import type { OfflineEffect } from '@/app/outbox/queuedChange';
import { deleteItemEffect } from '@/app/rest';
import { getUserToken } from '@/app/rest/userTokens';
import type { AppThunk } from '@/app/store/types';
import { isServerId } from '../itemIds';
import { movedToBin } from '../itemLists';
import { currentId, deleteUnsent } from '../pendingItems';
import type { Route } from './route';
import { deleteRouteRollback, deleteRouteSuccess } from './routesActions';
import { deleteRouteRequest } from './routesChanges';
import { upsertRoutesEffect } from './routesRequests';

/** Makes an operation that moves a route to the bin; `before` gives what is to happen first. */
export const getDeleteRouteThunk =
  (before?: () => AppThunk<unknown>) =>
  (route: Route, time = new Date().toISOString()): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { routes } = state.routes;
    const _id = currentId(route, routes);
    const left = movedToBin(routes, { ...route, _id }, time);
    const request = (effect: OfflineEffect) =>
      deleteRouteRequest(
        { routes: left, _id },
        { effect, commit: deleteRouteSuccess(left), rollback: deleteRouteRollback(routes) },
      );

    if (before) {
      dispatch(before());
    }
    if (isServerId(_id)) {
      dispatch(request(deleteItemEffect('routes')({ _id }, getUserToken(state), false)));
      return;
    }
    const { _id: _local, ...record } = { ...route, deleted: true, deleted_at: time, updated_at: time };
    dispatch(
      deleteUnsent({
        item: route,
        inList: deleteRouteSuccess(left),
        inCloud: request(upsertRoutesEffect([record])),
      }),
    );
  };

export const deleteRoute = getDeleteRouteThunk();
