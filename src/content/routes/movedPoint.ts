import type { Place } from '../places/place';
import type { Route } from './route';

/** The routes, with the points that stand on a place where that place is now. */
export const withMovedPoint = (routes: Route[], { _id, geometry }: Place): Route[] => {
  const pointOf = ({ route_places = [] }: Route) => {
    const points: unknown[] = route_places;
    return points.indexOf(_id);
  };
  if (!_id || !geometry || routes.every((route) => pointOf(route) < 0)) {
    return routes;
  }
  return routes.map((route) => {
    const moved = pointOf(route);
    const line = route.geometry?.coordinates ?? [];
    return moved < 0
      ? route
      : {
          ...route,
          geometry: {
            type: 'LineString',
            coordinates: line.map((position, index) => (index === moved ? geometry.coordinates : position)),
          },
        };
  });
};
