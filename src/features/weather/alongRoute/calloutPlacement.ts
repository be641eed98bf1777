import type { ShownCamera } from '@/chart/camera/camera';
import { getIsValidBounds } from '@/chart/camera/regionEvents';
import type { CalloutPosition } from '@/content/routes/autoRoute/calloutPosition';
import { getDestination, longitudeNear, type Position, toRadians } from '@/measures/geodesy';
import type { WeatherCalloutPoint } from './calloutPoints';
import { reduceWeatherLocations, screenLength, WEATHER_CALLOUT_DIAGONAL_LENGTH } from './routePoints';

/** A box with weather where it stands in a view of the chart. */
export interface PlacedCallout extends WeatherCalloutPoint {
  /** The corners of what it covers. */
  box: Position[];
}

/** Points of the screen from a corner inwards. A box that opens towards a nearer edge would be cut. */
const SCREEN_EDGE_DIAGONAL = 90;

/** Degrees from a point to the opposite corner of its box, while north is up. */
const BEARINGS: Record<CalloutPosition, number> = {
  TOP_LEFT: -45,
  TOP_RIGHT: 45,
  BOTTOM_LEFT: -135,
  BOTTOM_RIGHT: 135,
};

type Switches = Partial<Record<CalloutPosition, CalloutPosition>>;
interface ScreenEdge {
  area: Position[];
  /** The boxes that would open over this edge, and where they open instead. */
  switches: Switches;
}

type Corners = Record<'northWest' | 'northEast' | 'southWest' | 'southEast', Position>;

/** The bounds of a camera name two opposite corners; which comes first depends on who framed the view. */
const getCorners = ({ bounds }: ShownCamera): Corners | undefined => {
  if (!getIsValidBounds(bounds)) {
    return undefined;
  }
  const [[west, south], [east, north]] = bounds[0][1] <= bounds[1][1] ? bounds : [bounds[1], bounds[0]];
  const farEast = east < west ? east + 360 : east;
  return {
    northWest: [west, north],
    northEast: [farEast, north],
    southWest: [west, south],
    southEast: [farEast, south],
  };
};

const generateScreenEdgesPolygons = (corners: Corners, zoom?: number): ScreenEdge[] => {
  const inwards = (corner: Position, bearing: number): Position => {
    const distance = screenLength(SCREEN_EDGE_DIAGONAL, corner[1], zoom);
    const [longitude, latitude] = getDestination(corner, distance, bearing);
    return [longitudeNear(longitude, corner[0]), latitude];
  };
  const { northWest, northEast, southWest, southEast } = corners;
  const [innerNorthWest, innerNorthEast] = [inwards(northWest, 135), inwards(northEast, -135)];
  const [innerSouthWest, innerSouthEast] = [inwards(southWest, 45), inwards(southEast, -45)];
  return [
    {
      area: [northEast, innerNorthEast, innerNorthWest, northWest],
      switches: { TOP_LEFT: 'BOTTOM_RIGHT', TOP_RIGHT: 'BOTTOM_LEFT' },
    },
    {
      area: [northWest, innerNorthWest, innerSouthWest, southWest],
      switches: { TOP_LEFT: 'BOTTOM_RIGHT', BOTTOM_LEFT: 'TOP_RIGHT' },
    },
    {
      area: [southWest, innerSouthWest, innerSouthEast, southEast],
      switches: { BOTTOM_RIGHT: 'TOP_LEFT', BOTTOM_LEFT: 'TOP_RIGHT' },
    },
    {
      area: [southEast, innerSouthEast, innerNorthEast, northEast],
      switches: { BOTTOM_RIGHT: 'TOP_LEFT', TOP_RIGHT: 'BOTTOM_LEFT' },
    },
  ];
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

/** Of shapes without dents; a single point is one. Those that touch overlap. */
const overlap = (one: readonly Position[], other: readonly Position[]) =>
  !isBesideEdgeOf(one, other) && !isBesideEdgeOf(other, one);

const computeCalloutBounds = (
  [longitude, latitude]: Position,
  position: CalloutPosition,
  { zoom, bearing = 0 }: ShownCamera,
): Position[] => {
  const diagonal = screenLength(WEATHER_CALLOUT_DIAGONAL_LENGTH, latitude, zoom);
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
  const { southWest, southEast, northEast, northWest } = corners;
  const middle = (southWest[0] + southEast[0]) / 2;
  const onScreen = points
    .map((point) => {
      const [longitude, latitude] = point.coordinates;
      const place: Position = [longitudeNear(longitude, middle), latitude];
      return { point, place };
    })
    .filter(({ place }) => overlap([southWest, southEast, northEast, northWest], [place]));

  const edges = generateScreenEdgesPolygons(corners, camera.zoom);
  const placed = reduceWeatherLocations(onScreen).map(({ point, place }) => {
    const edge = edges.find(({ area }) => overlap(area, [place]));
    const position = edge?.switches[point.position] ?? point.position;
    return { ...point, position, box: computeCalloutBounds(place, position, camera) };
  });
  return hideOverlappedCallouts(placed);
};
