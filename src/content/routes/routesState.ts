import { answered, createListReducer, failed, refused } from '@/core/items/listReducer';
import type { Commit, Rollback } from '@/core/outbox/queuedChange';
import { logoutSuccess } from '@/core/session/authActions';
import type { Position } from '@/measures/geodesy';
import { answeredItems, takenBack, withCopies, withStored, withUpserted } from '../items/itemLists';
import { ROUTE_TYPES, type Route } from './route';
import * as actions from './routesActions';

export interface RoutesState {
  /** The user's own routes, the bin included, in no order. */
  routes: Route[];
  loading: boolean;
  error?: unknown;
  /** Where the boat would be on the selected route at the time that the weather timeline shows. */
  markerPosition: Position;
  last_cloud_sync_at: string;
}

const initialState: RoutesState = {
  routes: [],
  loading: false,
  markerPosition: [0, 0],
  last_cloud_sync_at: '',
};

const stopLoading = (state: RoutesState): RoutesState => ({ ...state, loading: false });

interface WithRoutes {
  routes?: Route[];
}

const save = (state: RoutesState, { payload, meta }: Commit<Route | Route[]>): RoutesState => ({
  ...state,
  loading: false,
  routes:
    !meta || meta.success
      ? withStored(state.routes, answeredItems(payload, ROUTE_TYPES.ROUTE))
      : state.routes,
});

const remove = (state: RoutesState, { payload }: Commit<WithRoutes>): RoutesState => ({
  ...state,
  routes: payload.routes ?? state.routes,
});

const takeBack = (state: RoutesState, { payload, meta }: Rollback<WithRoutes>): RoutesState => ({
  ...state,
  loading: false,
  error: payload,
  routes: meta.routes ? takenBack(meta.routes, state.routes) : state.routes,
});

export const routesReducer = createListReducer(initialState, (on) => {
  const types = actions.ROUTES_ACTION_TYPES;
  on(logoutSuccess, () => initialState);
  on(actions.resetRoutes, (state) => ({ ...state, routes: [] }));

  on(actions.getRoutesRequest, (state) => ({ ...state, loading: true, error: undefined }));
  on(actions.getRoutesSuccess, (state, { payload }) => ({
    ...state,
    loading: false,
    routes: payload.routes,
  }));
  on(failed(types.GET_ROUTES_FAILURE), (state, { payload }) => ({
    ...state,
    loading: false,
    error: payload?.error,
  }));

  on(answered<Route | Route[]>(types.POST_ROUTE_SUCCESS), save);
  on(answered<Route | Route[]>(types.POST_ROUTES_SUCCESS), save);
  on(answered<WithRoutes>(types.PUT_ROUTES_SUCCESS), (state, { payload, meta }) => ({
    ...state,
    loading: false,
    error: meta ? undefined : state.error,
    routes: (!meta && payload.routes) || state.routes,
  }));
  on(answered<WithRoutes>(types.DELETE_ROUTE_SUCCESS), remove);
  on(answered<WithRoutes>(types.DELETE_ROUTES_SUCCESS), remove);
  on(refused<WithRoutes>(types.POST_ROUTES_ROLLBACK), takeBack);
  on(refused<WithRoutes>(types.PUT_ROUTES_ROLLBACK), takeBack);
  on(refused<WithRoutes>(types.DELETE_ROUTE_ROLLBACK), takeBack);
  on(refused<WithRoutes>(types.DELETE_ROUTES_ROLLBACK), takeBack);

  on(actions.upsertRoutes, (state, { payload: { upsertedRoutes } }) => ({
    ...state,
    routes: withUpserted(state.routes, upsertedRoutes),
  }));
  on(actions.markRoutesDeleted, (state, { payload: { deletedRoutes } }) => ({
    ...state,
    routes: withCopies(state.routes, deletedRoutes),
  }));

  on(actions.startRoutesSync, (state) => ({ ...state, loading: true }));
  on(actions.endRoutesSync, stopLoading);
  on(actions.resetRoutesLoadingState, stopLoading);
  on(actions.setRoutesLastSyncTime, (state, { payload }) => ({
    ...state,
    last_cloud_sync_at: payload.time,
  }));
  on(actions.setRouteMarkerPosition, (state, { payload }) => ({
    ...state,
    markerPosition: payload.markerPosition,
  }));
});
