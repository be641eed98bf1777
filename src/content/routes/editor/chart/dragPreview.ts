import type { FeatureCollection } from 'geojson';
import { collectionOf, lineFeature, pointFeature } from '@/chart/layers/features';
import { adjustCoordinates, type Coordinates } from '@/measures/geodesy';
import type { ViewPoint } from '@/platform/mapRenderer/mapRenderer';
import { groupsAt, type RouteLegsGroup, type RouteLegsGroupType } from '../../legsGroups';
import type { RoutePlace } from '../../route';
import { DRAGABLE_FEATURE_LINESTRING, DRAGABLE_FEATURE_POINT } from '../../routeDrawing';
import type { RoutePlaces } from '../../routePoints';
import type { PressedLine } from '../editRouteActions';

// What follows a finger that moves a point of the route: the point, and rubber bands to the points beside it.

export interface EditRouteConfiguration {
  /** The ends of the rubber bands that stay where they are. */
  startRoutePoint?: RoutePlace;
  endRoutePoint?: RoutePlace;
  /** Of the bands into the moving point and out of it. */
  lineStringBeforeType?: RouteLegsGroupType;
  lineStringAfterType?: RouteLegsGroupType;
  /** They will be replaced. */
  legsGroupsInEdit: RouteLegsGroup[];
}

export const getEmptyFeatureCollection = (): FeatureCollection => collectionOf([]);

/** The bands of a point between the start of one group and the end of another, which may be the same. */
const between = (
  places: RoutePlaces,
  before: RouteLegsGroup | undefined,
  after: RouteLegsGroup | undefined,
): EditRouteConfiguration => ({
  startRoutePoint: places[before?.routePlacesIds.at(0) ?? ''],
  endRoutePoint: places[after?.routePlacesIds.at(-1) ?? ''],
  lineStringBeforeType: before?.type,
  lineStringAfterType: after?.type,
  legsGroupsInEdit: [...new Set([before ?? [], after ?? []].flat())],
});

/** What is drawn while a point is in the user's hand. `capturedId` is that of a point of the route, or a new one. */
export const getEditRouteConfiguration = (
  groups: readonly RouteLegsGroup[],
  places: RoutePlaces,
  capturedId: string,
  isAppendedPoint: boolean,
  currentGroupType: RouteLegsGroupType,
  pressedLine?: PressedLine,
  tempStartingPlace?: RoutePlace,
): EditRouteConfiguration => {
  if (groups.length === 0) {
    return {
      startRoutePoint: tempStartingPlace?._id === capturedId ? undefined : tempStartingPlace,
      lineStringBeforeType: currentGroupType,
      legsGroupsInEdit: [],
    };
  }
  if (isAppendedPoint) {
    // It goes in before the destination.
    const last = groups.at(-1);
    const before = groups.at(-2) ?? last;
    return { ...between(places, before, last), startRoutePoint: places[last?.routePlacesIds.at(0) ?? ''] };
  }
  if (pressedLine) {
    const pressed = groups.find(({ groupId }) => groupId === pressedLine.properties?.id);
    return between(places, pressed, pressed);
  }
  const { before, after } = groupsAt(groups, capturedId);
  return between(places, before, after);
};

const band = (from: Coordinates, to: Coordinates, dragableType: RouteLegsGroupType | undefined) =>
  lineFeature(adjustCoordinates([from, to]), { type: DRAGABLE_FEATURE_LINESTRING, dragableType });

export const moveFeature = (
  position: Coordinates,
  { startRoutePoint, endRoutePoint, lineStringBeforeType, lineStringAfterType }: EditRouteConfiguration,
): FeatureCollection =>
  collectionOf([
    ...(startRoutePoint ? [band(startRoutePoint.geometry.coordinates, position, lineStringBeforeType)] : []),
    pointFeature(position, { type: DRAGABLE_FEATURE_POINT }),
    ...(endRoutePoint ? [band(position, endRoutePoint.geometry.coordinates, lineStringAfterType)] : []),
  ]);

interface ViewSize {
  width: number;
  height: number;
}
export type Corners = readonly [southWest: Coordinates, northEast: Coordinates];

/** Where a touch lies on a chart that isn't turned, for a map that can't tell. */
export const handleMapDrag = (
  [southWest, northEast]: Corners,
  { width, height }: ViewSize,
  [x, y]: ViewPoint,
): Coordinates => {
  const [west = 0, south = 0] = southWest;
  const [east = 0, north = 0] = northEast;
  return [west + ((east - west) * x) / width, north + ((south - north) * y) / height];
};
