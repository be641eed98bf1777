import { localGuid } from '@/core/ids';
import { getUserToken } from '@/core/rest/userTokens';
import { getAutoRouteAverageCruiseSpeedSetting } from '@/core/settings/selectors';
import type { AppThunk } from '@/core/store/types';
import { i18n } from '@/i18n/texts';
import { generateSyncId, isServerId } from '../items/itemIds';
import { withSaved } from '../items/itemLists';
import { currentId, listBeforeChange } from '../items/pendingItems';
import type { Place } from '../places/place';
import {
  type GroupedRoute,
  transformLegacyRouteToLegsGroups,
  transformRouteToLegsGroups,
} from './legsGroups';
import { ROUTE_TYPES, type Route, type RoutePoint } from './route';
import { postRouteSuccess, postRoutesRollback, postRoutesSuccess } from './routesActions';
import { postRouteRequest, postRoutesRequest } from './routesChanges';
import { postRouteEffect, postRoutesEffect, postRouteV4Effect } from './routesRequests';
import { getRouteDTOV4 } from './savedRoute';

/** The user's places where the points that stand on them are now. */
const withMovedPlaces = (places: Place[], points: RoutePoint[]): Place[] => {
  const moved = new Map(points.flatMap(({ _id, geometry }) => (_id ? [[_id, geometry]] : [])));
  return places.some(({ _id }) => _id && moved.has(_id))
    ? places.map((place) => {
        const geometry = place._id && moved.get(place._id);
        return geometry ? { ...place, geometry } : place;
      })
    : places;
};

/** Saves a route of the older form, and moves the user's places on which its points stand. */
export const postRoute =
  (route: Route): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { routes } = state.routes;
    const now = new Date().toISOString();
    const points = (route.places ?? []).map(({ _id, ...point }) =>
      isServerId(_id) ? { _id, ...point } : point,
    );
    const record: Route = {
      ...route,
      client_id: route.client_id || localGuid(),
      _id: currentId(route, routes) || localGuid(),
      sync_id: route.sync_id || generateSyncId(),
      updated_at: now,
      created_at: route.created_at || now,
      places: points,
    };
    const saved = withSaved(routes, { ...record, item_type: ROUTE_TYPES.ROUTE });
    const places = withMovedPlaces(state.places.places, points);
    dispatch(
      postRouteRequest(
        { routes: saved, places, _id: record._id, loading: true },
        {
          effect: postRouteEffect(record),
          commit: postRouteSuccess(saved),
          rollback: postRoutesRollback(listBeforeChange(state, 'routes', routes, record._id)),
        },
      ),
    );
  };

/** Nothing for a route whose legs and points don't fit together. */
const grouped = (route: Route): GroupedRoute | undefined => {
  try {
    return route.legs ? transformRouteToLegsGroups(route) : transformLegacyRouteToLegsGroups(route);
  } catch {
    return undefined;
  }
};

/** Saves a stored route with new notes. */
export const postRouteV4Online =
  (route: Route): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { routes } = state.routes;
    const token = getUserToken(state);
    const { legsGroups = [], routePlaces = {} } = grouped(route) ?? {};
    const data = { name: route.name ?? '', showInMap: true };
    const speed = getAutoRouteAverageCruiseSpeedSetting(state);
    const record: Route = {
      ...getRouteDTOV4(legsGroups, routePlaces, data, route.geometry, speed, i18n, route),
      ...(legsGroups.length === 0 && { legs: route.legs, route_places: route.route_places }),
      client_id: route.client_id || localGuid(),
      _id: currentId(route, routes) || localGuid(),
      description: route.description,
    };
    const saved = withSaved(routes, record);
    dispatch(
      postRouteRequest(
        { routes: saved, _id: record._id, loading: true },
        {
          effect: postRouteV4Effect(record, token),
          commit: postRouteSuccess(saved),
          rollback: postRoutesRollback(listBeforeChange(state, 'routes', routes, record._id)),
        },
      ),
    );
  };

/** Creates imported routes, all in one request. They have no id until the cloud has given them one. */
export const postRoutes =
  (imported: Route[]): AppThunk =>
  (dispatch, getState) => {
    const { routes } = getState().routes;
    const now = new Date().toISOString();
    const created = imported.map(
      (route): Route => ({
        ...route,
        client_id: localGuid(),
        sync_id: route.sync_id || generateSyncId(),
        item_type: ROUTE_TYPES.ROUTE,
        updated_at: now,
        created_at: route.created_at || now,
      }),
    );
    const all = [...routes, ...created];
    dispatch(
      postRoutesRequest(
        // An id of its own, so that it never takes the place of another request.
        { routes: all, _id: localGuid() },
        {
          effect: postRoutesEffect(created),
          commit: postRoutesSuccess(all),
          rollback: postRoutesRollback(routes),
        },
      ),
    );
  };
