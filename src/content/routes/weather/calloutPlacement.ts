import type { ShownCamera } from '@/chart/camera/camera';
import { getIsValidBounds } from '@/chart/camera/regionEvents';
import { getDestination, longitudeNear, type Position, toRadians } from '@/measures/geodesy';
import type { CalloutPosition } from '../autoRoute/calloutPosition';
import type { WeatherCalloutPoint } from './calloutPoints';
import { reduceWeatherLocations, screenLength, WEATHER_CALLOUT_DIAGONAL_LENGTH } from './routePoints';

/** A box with weather where it stands in a view of the chart. */
interface PlacedCallout extends WeatherCalloutPoint {
  /** The corners of what it covers. */
  box: Position[];
}

/** Points of the screen from a point to the far corner of its box, with the arrow between them. */
const ROOM_FOR_CALLOUT = 192;

/** Degrees from a point to the opposite corner of its box, while north is up. */
const BEARINGS: Record<CalloutPosition, number> = {
  TOP_LEFT: -45,
  TOP_RIGHT: 45,
  BOTTOM_LEFT: -135,
  BOTTOM_RIGHT: 135,
};

/** Where a box opens that would be cut at the edge of the screen: at best on the other side of its route. */
const OTHER_POSITIONS: Record<CalloutPosition, CalloutPosition[]> = {
  TOP_LEFT: ['BOTTOM_RIGHT', 'TOP_RIGHT', 'BOTTOM_LEFT'],
  TOP_RIGHT: ['BOTTOM_LEFT', 'TOP_LEFT', 'BOTTOM_RIGHT'],
  BOTTOM_LEFT: ['TOP_RIGHT', 'BOTTOM_RIGHT', 'TOP_LEFT'],
  BOTTOM_RIGHT: ['TOP_LEFT', 'BOTTOM_LEFT', 'TOP_RIGHT'],
};

/** The bounds of a camera name two opposite corners; which comes first depends on who framed the view. */
const getCorners = ({ bounds }: ShownCamera): [southWest: Position, northEast: Position] | undefined => {
  if (!getIsValidBounds(bounds)) {
    return undefined;
  }
  const [southWest, [east, north]] = bounds[0][1] <= bounds[1][1] ? bounds : [bounds[1], bounds[0]];
  return [southWest, [east < southWest[0] ? east + 360 : east, north]];
};

/** Some edge of the first shape has all of the second one on its other side. */
const isBesideEdgeOf = (shape: readonly Position[], other: readonly Position[]) =>
  shape.some(([x, y], index) => {
    const [nextX, nextY] = shape[(index + 1) % shape.length] ?? [x, y];
    const across = (point: Position) => (point[0] - x) * (nextY - y) - (point[1] - y) * (nextX - x);
    const own = shape.map(across);
    const others = other.map(across);
    return Math.max(...own) < Math.min(...others) || Math.max(...others) < Math.min(...own);
  });

/** Of shapes without dents. Those that touch overlap. */
const overlap = (one: readonly Position[], other: readonly Position[]) =>
  !isBesideEdgeOf(one, other) && !isBesideEdgeOf(other, one);

const computeCalloutBounds = (
  [longitude, latitude]: Position,
  position: CalloutPosition,
  { zoom, bearing = 0 }: ShownCamera,
  length = WEATHER_CALLOUT_DIAGONAL_LENGTH,
): Position[] => {
  const diagonal = screenLength(length, latitude, zoom);
  const corner = getDestination([longitude, latitude], diagonal, BEARINGS[position]);
  // On a chart that is turned, the boxes stay upright.
  const [east, north] = [longitudeNear(corner[0], longitude) - longitude, corner[1] - latitude];
  const [turn, shrink] = [toRadians(bearing), Math.cos(toRadians(latitude))];
  const corners = [
    [0, 0],
    [east, 0],
    [east, north],
    [0, north],
  ] as const;
  return corners.map(([x, y]) => [
    longitude + x * Math.cos(turn) + (y * Math.sin(turn)) / shrink,
    latitude + y * Math.cos(turn) - x * shrink * Math.sin(turn),
  ]);
};

/** Leaves out what would cover others. The ends of the route stay, the destination before the start. */
export const hideOverlappedCallouts = <Callout extends Pick<PlacedCallout, 'box' | 'isClosing'>>(
  callouts: readonly Callout[],
): Callout[] => {
  let shown = [...callouts];
  for (const callout of callouts) {
    const index = shown.indexOf(callout);
    if (index >= 0) {
      shown = shown.filter((other, place) => place <= index || !overlap(callout.box, other.box));
    } else if (callout.isClosing) {
      shown = [...shown.filter((other) => !overlap(callout.box, other.box)), callout];
    }
  }
  return shown;
};

/** The boxes for a view of the chart: three at most. */
export const reduceWeatherLocationsInRegion = (
  camera: ShownCamera,
  points: readonly WeatherCalloutPoint[],
): PlacedCallout[] => {
  const corners = getCorners(camera);
  if (!corners) {
    return [];
  }
  const [[west, south], [east, north]] = corners;
  const middle = (west + east) / 2;
  const isOnScreen = ([longitude, latitude]: Position) =>
    longitude >= west && longitude <= east && latitude >= south && latitude <= north;
  const onScreen = points
    .map((point) => {
      const [longitude, latitude] = point.coordinates;
      const place: Position = [longitudeNear(longitude, middle), latitude];
      return { point, place };
    })
    .filter(({ place }) => isOnScreen(place));

  const placed = reduceWeatherLocations(onScreen).map(({ point, place }) => {
    const positions = [point.position, ...OTHER_POSITIONS[point.position]];
    const position =
      positions.find((side) =>
        computeCalloutBounds(place, side, camera, ROOM_FOR_CALLOUT).every(isOnScreen),
      ) ?? point.position;
    return { ...point, position, box: computeCalloutBounds(place, position, camera) };
  });
  return hideOverlappedCallouts(placed);
};
