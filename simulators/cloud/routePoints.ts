import { isRecord, isText } from '../http/record';
import type { Item, Items } from './items';

/** Points of routes from chartplotters lie among the places; their flags begin here. */
const FIRST_POINT_FLAG = 4;

const isRoutePoint = ({ place_type, flags }: Item) =>
  place_type === 'route_point' || Number(flags) >= FIRST_POINT_FLAG;

/** Points are named by their ids alone, or lie whole in the route. */
const pointIds = ({ route_places, places }: Item): unknown[] =>
  [route_places, places]
    .flatMap((points): unknown[] => (Array.isArray(points) ? points : []))
    .map((point) => (isRecord(point) ? point._id : point));

/** Deletes routes for good, with the points that no other route passes. Tells which places went with them. */
export const removeRoutes = (routes: Items, places: Items, ids: string[]): string[] => {
  const left = new Set(ids.flatMap((id) => pointIds(routes.find(id) ?? { _id: id })));
  for (const id of ids) {
    routes.remove(id);
  }
  const used = new Set(left.size ? routes.list().flatMap(pointIds) : []);
  return [...left].filter(isText).flatMap((id) => {
    const place = used.has(id) ? undefined : places.find(id);
    if (!place || !isRoutePoint(place)) {
      return [];
    }
    places.remove(id);
    return [id];
  });
};
