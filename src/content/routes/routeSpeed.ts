import { getAutoRouteAverageCruiseSpeedSetting } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import { DEFAULT_AVERAGE_SPEED, ROUTE_TYPES, type Route } from './route';

/** Knots that the user has typed for this route. Whoever has shared one has another boat. */
export const typedSpeedOf = ({ item_type, point_names }: Route = {}): number | undefined => {
  const speed = Number(point_names?.avgSpeed);
  const isOwn = item_type === undefined || item_type === ROUTE_TYPES.ROUTE;
  return isOwn && speed > 0 && speed !== DEFAULT_AVERAGE_SPEED ? speed : undefined;
};

/** How fast the boat goes on a route, wherever its duration is told, in knots. */
export const getRouteSpeed = (state: RootState, route?: Route): number =>
  typedSpeedOf(route) ?? getAutoRouteAverageCruiseSpeedSetting(state);
