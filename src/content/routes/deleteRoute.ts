import type { OfflineEffect } from '@/core/outbox/queuedChange';
import { deleteItemEffect } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { isServerId } from '../items/itemIds';
import { movedToBin } from '../items/itemLists';
import { currentId, deleteUnsent } from '../items/pendingItems';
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
