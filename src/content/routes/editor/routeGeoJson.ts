import type { Feature, FeatureCollection } from 'geojson';
import { collectionOf, lineFeature, pointFeature } from '@/chart/layers/features';
import { AUTO_ROUTE_FEATURES, EDITABLE_ROUTE_FEATURES } from '@/chart/mapConstants';
import {
  adjustCoordinates,
  type Coordinates,
  getBearing,
  getDestination,
  getDistanceForCoordinates,
  longitudeNear,
} from '@/measures/geodesy';
import { getBearingLabel } from '@/measures/readable';
import {
  getLegsGroupCoordinates,
  groupLegsBySafety,
  type RouteLegsGroup,
  RouteLegsGroupType,
} from '../legsGroups';
import type { RoutePlace } from '../route';
import { LineStringStatus, RoutePointPositionStatus } from '../routeDrawing';
import { type RoutePlaces, updateRoutePointCoordinates } from '../routePoints';

// What is drawn of the route that is being edited, and of a line that is being measured.

type PositionStatus = (typeof RoutePointPositionStatus)[keyof typeof RoutePointPositionStatus];

export const toPointElement = (
  { _id, geometry }: RoutePlace,
  positionStatus: PositionStatus,
  mapIndex?: number,
) =>
  pointFeature(geometry.coordinates, {
    id: _id,
    type: EDITABLE_ROUTE_FEATURES.POINT,
    positionStatus,
    ...(mapIndex !== undefined && { mapIndex }),
  });

export const toLineElement = (group: RouteLegsGroup, places: RoutePlaces) =>
  lineFeature(getLegsGroupCoordinates(group, places), {
    id: group.groupId,
    type: EDITABLE_ROUTE_FEATURES.LINESTRING,
    groupType: group.type,
    status: LineStringStatus.Visable,
    isShallow: 0,
  });

export const isRouteLegsLineStringFeature = (
  feature: { properties: Record<string, unknown> | null } | undefined,
) => feature?.properties?.type === EDITABLE_ROUTE_FEATURES.LINESTRING;

const statusOf = ({ groupId, type }: RouteLegsGroup, disabled: readonly RouteLegsGroup[]) => {
  if (disabled.some((group) => group.groupId === groupId)) {
    return LineStringStatus.Disabled;
  }
  return type === RouteLegsGroupType.AutoError ? LineStringStatus.Error : LineStringStatus.Visable;
};

/** The route's points and lines, in the order of the route. */
export const toAutoManualRouteGeojson = (
  groups: readonly RouteLegsGroup[],
  places: RoutePlaces,
  disabled: readonly RouteLegsGroup[] = [],
): FeatureCollection => {
  const { Start, InBetween, End } = RoutePointPositionStatus;
  const point = (id: string | undefined, status: PositionStatus, mapIndex: number): Feature[] => {
    const place = id === undefined ? undefined : places[id];
    return place ? [toPointElement(place, status, mapIndex)] : [];
  };
  const features = groups.flatMap((group, index) => {
    const { groupId, type, legs, routePlacesIds } = group;
    const status = statusOf(group, disabled);
    const lines = groupLegsBySafety(legs, places).map(({ coords, isShallow }) =>
      lineFeature(coords, {
        isShallow: isShallow ? 1 : 0,
        groupType: type,
        type: EDITABLE_ROUTE_FEATURES.LINESTRING,
        status,
        id: groupId,
        mapIndex: index + 1,
      }),
    );
    return [
      ...(index === 0 ? point(routePlacesIds.at(0), Start, 1) : []),
      ...lines,
      ...point(routePlacesIds.at(-1), index === groups.length - 1 ? End : InBetween, index + 2),
    ];
  });
  return collectionOf(features);
};

/** The ends of a route that has no leg yet. */
export const toAutoManuaRoutelEndsPointsGeoJson = (
  start: RoutePlace | undefined,
  destination?: RoutePlace,
): FeatureCollection =>
  collectionOf([
    ...(start ? [toPointElement(start, RoutePointPositionStatus.Start, 1)] : []),
    ...(destination ? [toPointElement(destination, RoutePointPositionStatus.End, 2)] : []),
  ]);

/** The point that lies so many kilometres along a line. */
const pointAlong = (line: readonly Coordinates[], way: number): Coordinates | undefined => {
  let left = way;
  for (const [index, to] of line.slice(1).entries()) {
    const from = line[index] ?? to;
    const length = getDistanceForCoordinates([from, to]);
    if (length > 0 && left <= length) {
      const [longitude, latitude] = getDestination(from, left, getBearing(from, to));
      return [longitudeNear(longitude, from[0] ?? longitude), latitude];
    }
    left -= length;
  }
  return line.at(-1);
};

/** A warning halfway along each shallow stretch. */
export const toAutoManualRouteWarningsGeoJson = (
  groups: readonly RouteLegsGroup[],
  places: RoutePlaces,
): FeatureCollection =>
  collectionOf(
    groups
      .flatMap(({ legs }) => groupLegsBySafety(legs, places))
      .flatMap(({ coords, isShallow }) => {
        const middle = isShallow && pointAlong(coords, getDistanceForCoordinates(coords) / 2);
        return middle ? [pointFeature(middle, { type: AUTO_ROUTE_FEATURES.WARNING_SHALLOW })] : [];
      }),
  );

/** The end of a leg, on the side of the date line from which the leg goes the short way. */
export const nearStart = (start: RoutePlace, end: RoutePlace): RoutePlace => {
  const { coordinates } = end.geometry;
  const [, adjusted = coordinates] = adjustCoordinates([start.geometry.coordinates, coordinates]);
  return adjusted === coordinates ? end : updateRoutePointCoordinates(end, adjusted);
};

/** The bearing of each part of a measured line, written along it. */
export const getBearingLabels = (coordinates: readonly Coordinates[], type: string): Feature[] =>
  coordinates.slice(1).flatMap((to, index) => {
    const from = coordinates[index] ?? to;
    const way = getDistanceForCoordinates([from, to]) / 2;
    const middle = way > 0 && pointAlong([from, to], way);
    if (!middle) {
      return [];
    }
    const clockwise = getBearing(from, to);
    const bearing = clockwise > 180 ? clockwise - 360 : clockwise;
    return [
      pointFeature(middle, {
        // So that no text stands on its head.
        orientation: bearing >= 0 ? bearing - 90 : bearing - 270,
        text: getBearingLabel(bearing, true),
        type,
      }),
    ];
  });

/** A measured line with its points, but for the last one, which is still in the user's hand. */
export const assembleGeojson = (
  coordinates: readonly Coordinates[],
  pointType: string,
  bearingType: string,
): FeatureCollection =>
  collectionOf([
    lineFeature(adjustCoordinates(coordinates), { type: 'lineSelection' }),
    ...coordinates.slice(0, -1).map((position) => pointFeature(position, { type: pointType })),
    ...getBearingLabels(coordinates, bearingType),
  ]);
