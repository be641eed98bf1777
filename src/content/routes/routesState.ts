import { createAction, createSelector } from '@reduxjs/toolkit';
import { getIsBinOpen } from '@/chart/modes/overlayState';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getItemVisibility } from '@/core/items/itemVisibility';
import { createListReducer } from '@/core/items/listReducer';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { describeItems, type ItemsState } from '../items/itemsSlice';
import { getSavedRoutes } from '../items/shares/sharesSelectors';
import { ROUTE_PLACE_TYPE, ROUTE_TYPES, type Route, type RoutePlace } from './route';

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
/** The outbox puts the error into the payload, and the lists right. */
const refused = () => ({ payload: {} });

export const getRoutesRequest = createAction(types.GET_ROUTES_REQUEST);
export const getRoutesSuccess = createAction(types.GET_ROUTES_SUCCESS, withRoutes);
export const getRoutesFailure = createAction(types.GET_ROUTES_FAILURE, (error: unknown) => ({
  payload: { error },
}));

/** The ends of queued changes: the outbox puts the cloud's answer in the place of a commit's payload. */
export const postRouteSuccess = createAction(types.POST_ROUTE_SUCCESS, withRoutes);
export const postRoutesSuccess = createAction(types.POST_ROUTES_SUCCESS, withRoutes);
export const postRoutesRollback = createAction(types.POST_ROUTES_ROLLBACK, refused);
export const putRoutesSuccess = createAction(types.PUT_ROUTES_SUCCESS, withRoutes);
export const putRoutesRollback = createAction(types.PUT_ROUTES_ROLLBACK, refused);
export const deleteRouteSuccess = createAction(types.DELETE_ROUTE_SUCCESS, withRoutes);
export const deleteRouteRollback = createAction(types.DELETE_ROUTE_ROLLBACK, refused);
export const deleteRoutesSuccess = createAction(types.DELETE_ROUTES_SUCCESS, withRoutes);
export const deleteRoutesRollback = createAction(types.DELETE_ROUTES_ROLLBACK, refused);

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

interface RoutesState extends ItemsState {
  /** The user's own routes, the bin included, in no order. */
  routes: Route[];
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

export const routesReducer = createListReducer(initialState, (on) => {
  describeItems(on, {
    name: 'routes',
    itemType: ROUTE_TYPES.ROUTE,
    initialState,
    types: {
      fetching: types.GET_ROUTES_REQUEST,
      fetched: types.GET_ROUTES_SUCCESS,
      notFetched: types.GET_ROUTES_FAILURE,
      done: [
        types.POST_ROUTE_SUCCESS,
        types.POST_ROUTES_SUCCESS,
        types.PUT_ROUTES_SUCCESS,
        types.DELETE_ROUTE_SUCCESS,
        types.DELETE_ROUTES_SUCCESS,
      ],
      refused: [
        types.POST_ROUTES_ROLLBACK,
        types.PUT_ROUTES_ROLLBACK,
        types.DELETE_ROUTE_ROLLBACK,
        types.DELETE_ROUTES_ROLLBACK,
      ],
      failed: [],
      upserted: types.UPSERT_ROUTES,
      markedDeleted: types.MARK_ROUTES_DELETED,
      reset: types.RESET_ROUTES,
      syncing: types.ROUTES_START_SYNC,
      synced: types.ROUTES_END_SYNC,
      syncTime: types.SET_ROUTES_LAST_CLOUD_SYNC_TIME,
      loadingReset: types.RESET_ROUTES_LOADING_STATE,
    },
  });
  on(setRouteMarkerPosition, (state, { payload }) => ({ ...state, ...payload }));
});

const isInUse = ({ deleted }: Route) => !deleted;
const getOwnRoutes = (state: RootState) => state.routes.routes;
const getRoutesInUse = createSelector(getOwnRoutes, (routes) => routes.filter(isInUse));

/** The user's own routes, with `all` those in the bin too. */
export const getRoutes = (state: RootState, all = false): Route[] =>
  all ? getOwnRoutes(state) : getRoutesInUse(state);

/** Own routes, then those saved from shares, without the bin. */
export const getAllRoutes = createSelector(getRoutesInUse, getSavedRoutes, (own, saved): Route[] => [
  ...own,
  ...saved.filter(isInUse),
]);

export const getAllDeletedRoutes = createSelector(getOwnRoutes, getSavedRoutes, (own, saved): Route[] =>
  [...own, ...saved].filter(({ deleted }) => deleted),
);

/** What may be looked at: in the bin, too, which the chart shows while that is open. */
export const getAllRoutesAndBin = createSelector(
  getAllRoutes,
  getAllDeletedRoutes,
  (inUse, deleted): Route[] => [...inUse, ...deleted],
);

/** What the chart draws: while a bin is open, what lies in it. Hidden ones only while they are selected. */
export const getVisibleRoutes = createSelector(
  (state: RootState) => (getIsBinOpen(state) ? getAllDeletedRoutes(state) : getAllRoutes(state)),
  (state: RootState) =>
    getSelectedItem(state)?.item_type === ROUTE_TYPES.ROUTE ? getSelectedItem(state)?._id : undefined,
  (routes, selectedId): Route[] =>
    routes.filter((item) => getItemVisibility(item) || (selectedId !== undefined && item._id === selectedId)),
);

/** Places that can't go while a route leads over them. */
export const getPlaceIdsUsedByRoutes = createSelector(
  [getRoutesInUse, ({ places }: RootState) => places.places],
  (routes, places): string[] => {
    const points = routes
      .filter(({ route_type }) => route_type === ROUTE_PLACE_TYPE)
      .flatMap(({ route_places }): (string | RoutePlace)[] => route_places ?? []);
    const ids = points.filter((point) => typeof point === 'string');
    // A route from a chartplotter has points of its own, which have the names that the places have there.
    const names = new Set(points.flatMap((point) => (typeof point === 'string' ? [] : point._id)));
    const ofUnits = places.flatMap(({ _id, sync_id }) => (_id && sync_id && names.has(sync_id) ? _id : []));
    return [...new Set([...ids, ...ofUnits])];
  },
);

export const getRouteById = (state: RootState, id: string) =>
  [...getSavedRoutes(state), ...getRoutesInUse(state)].find(({ _id }) => _id === id);

export const getIsRoutesLoading = (state: RootState) => state.routes.loading;
export const getHaveCreatedRoute = (state: RootState) => getOwnRoutes(state).length > 0;
export const getRouteMarkerPosition = (state: RootState) => state.routes.markerPosition;
