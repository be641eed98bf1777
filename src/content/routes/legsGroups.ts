import { localGuid } from '@/core/ids';
import type { TextLookup } from '@/i18n/texts';
import {
  type Coordinates,
  getDistanceForCoordinates,
  getDistanceToCoordinates,
  type LineGeometry,
} from '@/measures/geodesy';
import { computeLengthLabel } from '@/measures/readable';
import type { DistanceUnit } from '@/measures/units';
import { type Route, type RouteLeg, RouteLegStatus, type RoutePlace, RoutePointType } from './route';
import {
  createRouteLeg,
  createRoutePlace,
  type RoutePlaces,
  routePlacesOf,
  transfromRouteCoordinatesToLegs,
} from './routePoints';
import { NoWayError } from './routerFailure';

export const RouteLegsGroupType = {
  /** One leg drawn by hand. */
  Manual: 'Manual',
  /** Legs that the router has found between two of the user's points. */
  Auto: 'Auto',
  /** Where the router has found no way: one straight leg. */
  AutoError: 'AutoError',
} as const;
export type RouteLegsGroupType = (typeof RouteLegsGroupType)[keyof typeof RouteLegsGroupType];

/** What the editor handles as one: the legs from one of the user's points to the next. */
export interface RouteLegsGroup {
  groupId: string;
  /** Each begins where the one before it ends. */
  legs: RouteLeg[];
  type: RouteLegsGroupType;
  /** In the order of the route. */
  routePlacesIds: string[];
}

export interface GroupedRoute {
  legsGroups: RouteLegsGroup[];
  routePlaces: RoutePlaces;
}

/**
 * The leg groups that a point ends and begins. An inner point of an automatic group does neither. A route that comes by
 * a second time, as from a chartplotter, is changed at the first.
 */
export const groupsAt = (groups: readonly RouteLegsGroup[], id: string) => {
  const next = groups.findIndex(({ routePlacesIds }) => routePlacesIds[0] === id);
  return {
    before: next < 0 ? groups.find(({ routePlacesIds }) => routePlacesIds.at(-1) === id) : groups[next - 1],
    after: groups[next],
  };
};

const groupOf = (type: RouteLegsGroupType, legs: RouteLeg[]): RouteLegsGroup => ({
  groupId: localGuid(),
  legs,
  type,
  routePlacesIds: [...legs.slice(0, 1).map((leg) => leg.pointStartId), ...legs.map((leg) => leg.pointEndId)],
});

export const createManualRouteLegGroup = (start: RoutePlace, end: RoutePlace, isError = false) => ({
  legsGroup: groupOf(isError ? RouteLegsGroupType.AutoError : RouteLegsGroupType.Manual, [
    createRouteLeg(start._id, end._id),
  ]),
  routePlaces: routePlacesOf([start, end]),
});

export interface RouterFeature {
  geometry: LineGeometry;
  properties?: {
    /** The least depth of each leg in metres, by the leg's number. */
    depth_res?: Readonly<Record<string, number | null>>;
    /** Kilometres from the water to the lowest bridge or cable. */
    overhead?: number | null;
  } | null;
}

/** Kilometres. Ending farther from a point, the router has found no way to it. */
export const FARTHEST_END = 0.1;

/**
 * Makes one group of the router's line. Its ends are the user's own points, not where the router put them. What the
 * line lacks to such a point may be land: that is a leg of its own, and a dangerous one. Fails on a line that isn't
 * one, or that tells no depths.
 */
export const transformAutoRouteFeaturesToLegsGroup = (
  [feature]: readonly RouterFeature[],
  start: RoutePlace,
  end: RoutePlace,
  depthThreshold: number,
) => {
  const depths = feature?.properties?.depth_res;
  const line = feature?.geometry.coordinates ?? [];
  const [first] = line;
  const last = line.at(-1);
  if (!depths || !first || !last || line.length < 2) {
    throw new NoWayError();
  }
  const isMissed = ({ geometry }: RoutePlace, position: Coordinates) =>
    getDistanceToCoordinates(geometry.coordinates, position) > FARTHEST_END;
  const missesStart = isMissed(start, first);
  const missesEnd = isMissed(end, last);
  const inner = line
    .slice(missesStart ? 0 : 1, missesEnd ? undefined : -1)
    .map((position) => createRoutePlace(position, RoutePointType.AutomaticallyGenerated));
  const statusOf = (leg: number) => {
    const depth = depths[leg];
    return typeof depth === 'number' && depth <= depthThreshold
      ? RouteLegStatus.Danger
      : RouteLegStatus.Normal;
  };
  const statuses = [
    ...(missesStart ? [RouteLegStatus.Danger] : []),
    ...line.slice(1).map((_, leg) => statusOf(leg)),
    ...(missesEnd ? [RouteLegStatus.Danger] : []),
  ];
  const places = [start, ...inner, end];
  const legs = places
    .slice(1)
    .map((place, index) => createRouteLeg(places[index]?._id ?? '', place._id, statuses[index]));
  return { legsGroup: groupOf(RouteLegsGroupType.Auto, legs), routePlaces: routePlacesOf(places) };
};

const withoutSyncIds = ({ pointStartSyncId: _start, pointEndSyncId: _end, ...leg }: RouteLeg): RouteLeg =>
  leg;

/** Fails on a route whose legs and points don't fit together. */
export const transformRouteToLegsGroups = ({ legs = [], route_places = [] }: Route): GroupedRoute => {
  const routePlaces = routePlacesOf(
    route_places
      .filter((place) => typeof place !== 'string')
      .map(({ sync_id: _syncId, ...place }): RoutePlace => place),
  );
  const isUsers = (id: string) => {
    const place = routePlaces[id];
    if (!place) {
      throw new Error(`The route has a leg to or from ${id}, which is none of its points`);
    }
    return place.pointType === RoutePointType.UserGenerated;
  };

  const grouped: { type: RouteLegsGroupType; legs: RouteLeg[] }[] = [];
  for (const leg of legs.map(withoutSyncIds)) {
    const isManual = isUsers(leg.pointEndId);
    if (isUsers(leg.pointStartId)) {
      grouped.push({ type: isManual ? RouteLegsGroupType.Manual : RouteLegsGroupType.Auto, legs: [leg] });
    } else {
      const last = grouped.at(-1);
      if (!last) {
        throw new Error('The route begins at a point that the user has not placed');
      }
      last.legs.push(leg);
    }
  }
  return { legsGroups: grouped.map((group) => groupOf(group.type, group.legs)), routePlaces };
};

/** The same for a route that is a line and no more. */
export const transformLegacyRouteToLegsGroups = ({ geometry }: Route): GroupedRoute => {
  const { legs, routePlaces } = transfromRouteCoordinatesToLegs(geometry?.coordinates ?? []);
  return { legsGroups: legs.map((leg) => groupOf(RouteLegsGroupType.Manual, [leg])), routePlaces };
};

const endsOf = (leg: RouteLeg, places: RoutePlaces): Coordinates[] =>
  [leg.pointStartId, leg.pointEndId].flatMap((id) => {
    const position = places[id]?.geometry.coordinates;
    return position ? [position] : [];
  });

/** Positions that two legs share come twice. */
export const getLegsGroupCoordinates = ({ legs }: Pick<RouteLegsGroup, 'legs'>, places: RoutePlaces) =>
  legs.flatMap((leg) => endsOf(leg, places));

export const getLegsGroupDistance = (
  group: RouteLegsGroup,
  places: RoutePlaces,
  unit: DistanceUnit,
  texts: TextLookup,
): string =>
  computeLengthLabel(
    getDistanceForCoordinates(getLegsGroupCoordinates(group, places)),
    unit,
    texts,
  ).toUpperCase();

/** Runs of legs that are alike in safety, to be drawn as one line each. */
export const groupLegsBySafety = (legs: readonly RouteLeg[], places: RoutePlaces) => {
  const runs: { coords: Coordinates[]; isShallow: boolean }[] = [];
  for (const leg of legs) {
    const isShallow = leg.status === RouteLegStatus.Danger;
    const last = runs.at(-1);
    if (last?.isShallow === isShallow) {
      last.coords.push(...endsOf(leg, places));
    } else {
      runs.push({ isShallow, coords: endsOf(leg, places) });
    }
  }
  return runs;
};
