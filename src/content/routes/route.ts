import type { Item } from '@/core/items/item';
import { ROUTE_TYPES } from '@/core/items/itemTypes';
import { RuROFlag } from '@/core/items/itemVisibility';
import type { LineGeometry, PointGeometry } from '@/measures/geodesy';

export { ROUTE_TYPES };

/** Who put a point into a route. */
export const RoutePointType = {
  UserGenerated: 'UserGenerated',
  AutomaticallyGenerated: 'AutomaticallyGenerated',
} as const;
export type RoutePointType = (typeof RoutePointType)[keyof typeof RoutePointType];

export const RouteLegStatus = {
  Unknown: 'unknown',
  Normal: 'normal',
  Caution: 'caution',
  Danger: 'danger',
} as const;
export type RouteLegStatus = (typeof RouteLegStatus)[keyof typeof RouteLegStatus];

/** On which side a leg's end is to be passed, as chartplotters give it. */
export const RouteLegRoundingHint = { Auto: 'auto', Port: 'port', Starboard: 'starboard' } as const;
export type RouteLegRoundingHint = (typeof RouteLegRoundingHint)[keyof typeof RouteLegRoundingHint];

export interface RoutePlace {
  _id: string;
  title?: string;
  geometry: PointGeometry & { type: 'Point' };
  pointType: RoutePointType;
  sync_id?: string;
  /** Of a point that a chartplotter has told of. */
  flags?: RuROFlag;
}

export interface RouteLeg {
  _id: string;
  pointStartId: string;
  pointEndId: string;
  /** Absent on legs drawn by hand. */
  status?: RouteLegStatus;
  pointStartSyncId?: string;
  pointEndSyncId?: string;
  // From chartplotters; they get it back as it came.
  sync_id?: string;
  speedLimit?: unknown;
  hazards?: unknown;
  roundingHint?: RouteLegRoundingHint;
}

/** One position of a route in the older form; it has the id of the user's place that stands there. */
export interface RoutePoint {
  _id?: string;
  geometry: PointGeometry & { type?: 'Point' };
}

/** Kinds of older routes: over the user's places, or over plain positions. */
export const ROUTE_PLACE_TYPE = 'place';
export const ROUTE_GEOMETRY_TYPE = 'geometry';

export interface Route extends Item {
  name?: string;
  description?: string | null;
  geometry?: LineGeometry & { type?: 'LineString' };
  /** In the order of the route. Routes of the older form have none. */
  legs?: RouteLeg[];
  /** The legs' points, in no order; in an older route over places, the ids of the places. */
  route_places?: RoutePlace[] | string[];
  places?: RoutePoint[];
  /** As a chartplotter has told it, which gets it back. */
  distance?: number;
  /** Knots. */
  point_names?: { avgSpeed?: number };
  departure_time?: string;
  route_type?: string;
  /** Whose it is. */
  user_id?: string;
  _user_id?: string;
  short_id?: string;
  shares_count?: number;
  color_id?: number;
  /** The same, as chartplotters name it. */
  colorId?: number;
  client_timestamp?: string;
  links?: unknown;
  /** Of a copy that the user has saved of somebody else's route: the share that it takes the place of. */
  share_id?: string;
}

/** Knots. A route that is completed has it, so nobody may have typed it. */
export const DEFAULT_AVERAGE_SPEED = 5;
/** As it is stored where somebody has. The boat takes as long. */
export const TYPED_DEFAULT_SPEED = 5.001;

/** Completes a route from the cloud with what the screens count on. */
export const getRouteCriticalData = (route: Route): Route => ({
  ...route,
  flags: route.flags ?? RuROFlag.IconAndNameWTR,
  point_names: route.point_names ?? { avgSpeed: DEFAULT_AVERAGE_SPEED },
  item_type: ROUTE_TYPES.ROUTE,
});
export const typeAndAppendCriticalRouteData = (routes: Route[]): Route[] => routes.map(getRouteCriticalData);
