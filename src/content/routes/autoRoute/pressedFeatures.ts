import { AUTO_ROUTE_FEATURES, AUTO_ROUTE_WAYPOINTS_FEATURES } from '@/chart/mapConstants';
import type { AppThunk } from '@/core/store/types';
import type { Coordinates } from '@/measures/geodesy';
import type { FoundFeature } from '@/platform/mapRenderer/mapRenderer';
import { generate, TYPES } from '../haptics';
import {
  addAutoRouteWaypointAndFetchRoute,
  removeAutoRouteWaypointAndFetchRoute,
  selectAutoRouteById,
} from './autoRouteOperations';

/** A property of the first pressed feature that is of one of the types. */
const findProperty = (features: FoundFeature[], types: Record<string, string>, name: string) => {
  const found = features.find(({ properties }) =>
    Object.values(types).some((type) => type === properties?.type),
  );
  const value = found?.properties?.[name];
  return typeof value === 'string' ? value : undefined;
};

/** A press on a route, or on anything that belongs to it. */
export const chooseAutoRoute =
  (features: FoundFeature[]): AppThunk =>
  (dispatch) => {
    const routeId = findProperty(features, AUTO_ROUTE_FEATURES, 'routeId');
    if (routeId) {
      dispatch(selectAutoRouteById(routeId));
    }
  };

/** A long press takes the point under the finger out of the route, or puts a new one in. */
export const changeAutoRoute =
  (position: Coordinates, features: FoundFeature[]): AppThunk =>
  (dispatch) => {
    generate(TYPES.IMPACT);
    const id = findProperty(features, AUTO_ROUTE_WAYPOINTS_FEATURES, 'id');
    dispatch(id ? removeAutoRouteWaypointAndFetchRoute(id) : addAutoRouteWaypointAndFetchRoute(position));
  };
