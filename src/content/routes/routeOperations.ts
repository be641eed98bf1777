import { deleteItemEffect } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import { getAutoRouteAverageCruiseSpeedSetting } from '@/core/settings/selectors';
import type { AppThunk } from '@/core/store/types';
import { i18n } from '@/i18n/texts';
import { isServerId } from '../items/itemLists';
import { completed, createItems, type ItemKind, removeItem, saveItem } from '../items/itemOperations';
import type { Place } from '../places/place';
import {
  type GroupedRoute,
  transformLegacyRouteToLegsGroups,
  transformRouteToLegsGroups,
} from './legsGroups';
import { ROUTE_TYPES, type Route, type RoutePoint } from './route';
import {
  deleteRouteRequest,
  postRouteEffect,
  postRouteRequest,
  postRoutesEffect,
  postRoutesRequest,
  postRouteV4Effect,
  upsertRoutesEffect,
} from './routesCloud';
import {
  deleteRouteRollback,
  deleteRouteSuccess,
  getRoutes,
  postRouteSuccess,
  postRoutesRollback,
  postRoutesSuccess,
} from './routesState';
import { getRouteDTOV4 } from './savedRoute';

// What a user does with saved routes, whoever asks for it: the editors, the inspector, a list, an import.

const ROUTES: ItemKind<Route> = {
  name: 'routes',
  itemType: ROUTE_TYPES.ROUTE,
  itemsOf: (state) => getRoutes(state, true),
  save: { request: postRouteRequest, done: postRouteSuccess, refused: postRoutesRollback },
  createAll: { request: postRoutesRequest, done: postRoutesSuccess, refused: postRoutesRollback },
  remove: { request: deleteRouteRequest, done: deleteRouteSuccess, refused: deleteRouteRollback },
  upsert: upsertRoutesEffect,
};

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
    const places = (route.places ?? []).map(({ _id, ...point }) =>
      isServerId(_id) ? { _id, ...point } : point,
    );
    const record: Route = { ...completed(route, ROUTES.itemsOf(state)), places };
    dispatch(
      saveItem(ROUTES, record, {
        effect: postRouteEffect(record),
        alongside: { places: withMovedPlaces(state.places.places, places), loading: true },
      }),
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
    const { legsGroups = [], routePlaces = {} } = grouped(route) ?? {};
    const data = { name: route.name ?? '', showInMap: true };
    const speed = getAutoRouteAverageCruiseSpeedSetting(state);
    const { _id, client_id } = completed(route, ROUTES.itemsOf(state));
    const record: Route = {
      ...getRouteDTOV4(legsGroups, routePlaces, data, route.geometry, speed, i18n, route),
      ...(legsGroups.length === 0 && { legs: route.legs, route_places: route.route_places }),
      client_id,
      _id,
      description: route.description,
    };
    dispatch(
      saveItem(ROUTES, record, {
        effect: postRouteV4Effect(record, getUserToken(state)),
        alongside: { loading: true },
      }),
    );
  };

/** Creates imported routes, all in one request. */
export const postRoutes = (imported: Route[]): AppThunk => createItems(ROUTES, imported, postRoutesEffect);

/** Makes an operation that moves a route to the bin; `before` gives what is to happen first. */
export const getDeleteRouteThunk =
  (before?: () => AppThunk<unknown>) =>
  (route: Route, time?: string): AppThunk =>
  (dispatch, getState) => {
    if (before) {
      dispatch(before());
    }
    const effectOf = ({ _id }: { _id: string }) =>
      deleteItemEffect('routes')({ _id }, getUserToken(getState()), false);
    dispatch(removeItem(ROUTES, route, effectOf, { time }));
  };

export const deleteRoute = getDeleteRouteThunk();
