import isEqual from 'fast-deep-equal';
import type { Item } from '@/core/items/item';
import { RuROFlag } from '@/core/items/itemVisibility';
import type { TextLookup } from '@/i18n/texts';
import type { LineGeometry, PointGeometry } from '@/measures/geodesy';
import { convertSpeedToKnots, type SpeedUnit } from '@/measures/units';
import type { RouteLegsGroup } from './legsGroups';
import { ROUTE_TYPES, type Route, type RoutePlace } from './route';
import type { RoutePlaces } from './routePoints';

// What is stored of a route that comes out of an editor.

const flagsOf = (showInMap: boolean) => (showInMap ? RuROFlag.IconAndNameWTR : RuROFlag.HideWTR);

type Selected = (Item & { geometry?: LineGeometry | PointGeometry | null }) | null | undefined;
const isRoute = (item: Selected): item is Route =>
  item?.geometry !== undefined &&
  item.geometry !== null &&
  'type' in item.geometry &&
  item.geometry.type === 'LineString';

interface RouteData {
  name: string;
  showInMap: boolean;
}

/**
 * The user's points are numbered along the route. Those with a name keep it, and a later point that stands where the
 * route has such a number already gets the next free one.
 */
const namedPlaces = (groups: readonly RouteLegsGroup[], places: RoutePlaces, texts: TextLookup) => {
  const named = { ...places };
  const taken = new Set(Object.values(places).map(({ title }) => title));
  const freeTitle = (index: number) => {
    const titleOf = (number: number) => texts.t('routing_editor_route_point', { index: number });
    let free = index;
    while (taken.has(titleOf(free))) {
      free += 1;
    }
    return titleOf(free);
  };
  const name = (id: string | undefined, index: number) => {
    const place = id === undefined ? undefined : named[id];
    if (place && !place.title) {
      const title = freeTitle(index);
      taken.add(title);
      named[place._id] = { ...place, title };
    }
  };
  for (const [index, { routePlacesIds }] of groups.entries()) {
    name(routePlacesIds.at(0), index + 1);
    name(routePlacesIds.at(-1), index + 2);
  }
  return Object.values(named);
};

export const tranformLegsGroupsToRouteV4 = (
  groups: readonly RouteLegsGroup[],
  places: RoutePlaces,
  { name, showInMap }: RouteData,
  geometry: Route['geometry'],
  avgSpeed: number,
  texts: TextLookup,
): Route & { route_places: RoutePlace[] } => ({
  name,
  geometry,
  legs: groups.flatMap(({ legs }) => legs),
  route_places: namedPlaces(groups, places, texts),
  flags: flagsOf(showInMap),
  item_type: ROUTE_TYPES.ROUTE,
  point_names: { avgSpeed },
});

/** Without what only routes without legs have, what would leave the route in the bin, and the length of another way. */
const keptOf = (
  { places, route_type, deleted, deleted_at, distance, ...route }: Route,
  way: Route['geometry'],
): Route => ({
  ...route,
  ...(isEqual(route.geometry?.coordinates, way?.coordinates) && { distance }),
});

/** The same for a route that is stored already: what the editor doesn't change stays, its speed too. */
export const getRouteDTOV4 = (
  groups: readonly RouteLegsGroup[],
  places: RoutePlaces,
  data: RouteData,
  geometry: Route['geometry'],
  avgSpeed: number,
  texts: TextLookup,
  stored: Route | undefined,
): Route => ({
  ...(stored && keptOf(stored, geometry)),
  ...tranformLegsGroupsToRouteV4(groups, places, data, geometry, avgSpeed, texts),
  point_names: { avgSpeed, ...stored?.point_names },
});

interface EditedLine {
  geometry?: Route['geometry'] | null;
  /** For each position, the user's place that stands there. */
  properties?: { ids?: readonly (string | undefined)[] } | null;
}

const inKnots = (speed: number, unit: SpeedUnit | undefined) =>
  unit ? convertSpeedToKnots(speed, unit) : speed;

/** What an older route keeps when it is saved again. */
const keptFields = (route: Route): Route => ({
  _id: route._id,
  client_id: route.client_id,
  created_at: route.created_at,
  short_id: route.short_id,
  description: route.description,
  shares_count: route.shares_count,
  route_type: route.route_type,
  color_id: route.color_id,
  client_timestamp: route.client_timestamp,
  links: route.links,
  sync_id: route.sync_id,
});

/** The older form, with a point for each position in place of legs. */
export const getRouteDto = (
  name: string,
  { geometry, properties }: EditedLine,
  showInMap: boolean,
  /** In which the speed was entered. */
  speedUnit: SpeedUnit | undefined,
  /** Knots. */
  defaultSpeed: number,
  enteredSpeed: string | number | undefined,
  departureTime: string | number | undefined,
  selected: Selected,
): Route => ({
  ...(isRoute(selected) && selected.item_type !== ROUTE_TYPES.SAVED_ROUTE && keptFields(selected)),
  name,
  geometry: geometry ?? undefined,
  point_names: { avgSpeed: inKnots(Number.parseFloat(String(enteredSpeed)), speedUnit) || defaultSpeed },
  places: (geometry?.coordinates ?? []).map((coordinates, index) => ({
    _id: properties?.ids?.[index],
    geometry: { type: 'Point', coordinates },
  })),
  flags: flagsOf(showInMap),
  ...(departureTime && { departure_time: new Date(departureTime).toISOString() }),
  item_type: ROUTE_TYPES.ROUTE,
});
