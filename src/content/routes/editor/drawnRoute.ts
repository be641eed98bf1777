import { createAction, createSelector } from '@reduxjs/toolkit';
import isEqual from 'fast-deep-equal';
import { put, select, take } from 'typed-redux-saga';
import { createListReducer } from '@/core/items/listReducer';
import { persistence } from '@/core/persistence/holder';
import { restored } from '@/core/persistence/restoreAction';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { findStored } from '../../items/itemLists';
import type { Route } from '../route';
import {
  type EditedRouteData,
  getEditedRoute,
  getIsRouteChanged,
  getRouteData,
  getRouteLegsGroups,
  getRoutePlaces,
  isEditorAction,
  lineOf,
  type RouteStep,
} from './routeEditorState';

// What is being drawn outlives a reload and a kill: the editor has it again when it opens next for the same route. The
// steps that led there end with the application.

export interface DrawnRoute extends Pick<RouteStep, 'legsGroups' | 'routePlaces'> {
  routeData: EditedRouteData;
  /** The record that a save would replace, as it was when the editor took it; none for a new route. */
  editedRoute?: Route;
}

const keepDrawnRoute = createAction('ROUTE/KEEP_DRAWN_ROUTE', (route?: DrawnRoute) => ({
  payload: { route },
}));

interface DrawnRouteState {
  route?: DrawnRoute;
  /** An earlier run has left it. What the user leaves in this one is theirs to leave. */
  isLeft?: boolean;
}
const initialState: DrawnRouteState = {};
export const drawnRouteReducer = createListReducer(initialState, (on) => {
  on(keepDrawnRoute, (_state, { payload }) => payload);
  on(restored, () => ({ isLeft: true }));
  on(logoutSuccess, () => initialState);
});

/** What would be lost with the editor. */
const getUnsaved = createSelector(
  [getRouteLegsGroups, getRoutePlaces, getRouteData, getEditedRoute, getIsRouteChanged],
  (legsGroups, routePlaces, routeData, editedRoute, isUnsaved): DrawnRoute | undefined =>
    isUnsaved && legsGroups.length > 0 ? { legsGroups, routePlaces, routeData, editedRoute } : undefined,
);

/** Keeps up with the editor. What an earlier run has left stays until something newer is drawn. */
export function* keepDrawnRouteSaga() {
  let kept: DrawnRoute | undefined;
  while (true) {
    yield* take(isEditorAction);
    const drawn = yield* select(getUnsaved);
    if (drawn !== kept) {
      kept = drawn;
      yield* put(keepDrawnRoute(drawn));
      if (!drawn) {
        // After a kill it would be there beside the route that was saved.
        persistence().writeNow('drawnRoute').catch(dispatchCatchError);
      }
    }
  }
}

/** All that the editor replaces. */
const wayOf = ({ geometry, route_places = [] }: Route) => [
  geometry?.coordinates,
  route_places.map((place) =>
    typeof place === 'string' ? place : [place.title ?? '', place.geometry.coordinates],
  ),
];

/** A kill may come right after a new route has been saved, before the disk knows that nothing of it is left. */
const isSaved = ({ routes }: RootState, drawn: DrawnRoute) => {
  const line = lineOf(drawn);
  return routes.routes.some(({ geometry }) => isEqual(geometry?.coordinates, line));
};

/** What an earlier run has left of a route, unless another device has changed its way since; without one, of a new route. */
export const getDrawnRoute = (state: RootState, route?: Route) => {
  const drawn = state.drawnRoute.isLeft ? state.drawnRoute.route : undefined;
  const edited = drawn?.editedRoute;
  if (!drawn || !route || !edited) {
    return !drawn || route || edited || isSaved(state, drawn) ? undefined : drawn;
  }
  const isSame = findStored([route], edited) || (route.share_id && route.share_id === edited.share_id);
  return isSame && isEqual(wayOf(route), wayOf(edited)) ? drawn : undefined;
};
