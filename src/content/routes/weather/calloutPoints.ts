import {
  type Coordinates,
  cutLine,
  getBearing,
  getDistanceForCoordinates,
  nearestPointOnLine,
  type Position,
} from '@/measures/geodesy';
import { type CalloutPosition, computeCalloutPosition } from '../autoRoute/calloutPosition';
import { toPosition } from './routePoints';

/** A point of a route that may get a box with its weather. */
export interface WeatherCalloutPoint {
  coordinates: Position;
  /** Where the box opens. */
  position: CalloutPosition;
  /** At an end of the route. These go before the others. */
  isClosing: boolean;
  /** Kilometres along the route. */
  distanceFromStart: number;
}

/** Kilometres of a route, and how far apart the points of longer ones lie. */
const DENSITIES = [
  [2000, 500],
  [500, 100],
  [20, 10],
] as const;
const SHORT_ROUTE_CHUNKS = 2;

const getChunkNumbers = (length: number) => {
  const [, chunk] = DENSITIES.find(([longerThan]) => length > longerThan) ?? [];
  return chunk ? Math.ceil(length / chunk) : SHORT_ROUTE_CHUNKS;
};

/** Where weather can be shown along a route, from its start on. It depends on nothing but the route. */
export const generateWeatherCalloutsDataByCoords = (route: readonly Coordinates[]): WeatherCalloutPoint[] => {
  const length = getDistanceForCoordinates(route);
  // To whole metres, so that nothing is left over for another chunk.
  const chunkLength = Math.ceil((length / getChunkNumbers(length)) * 1000) / 1000;
  const chunks = route.length < 2 ? [] : cutLine(route, chunkLength);

  const candidates = chunks.flatMap((chunk, index) => {
    const middleIndex = Math.round((chunk.length - 1) / 2);
    const [first = [], middle = [], last = []] = [chunk[0], chunk[middleIndex], chunk.at(-1)];
    const begin = index * chunkLength;
    const at = (point: Coordinates, distanceFromStart: number, bearing: number) => {
      const nearest = nearestPointOnLine([first, last], point)?.position ?? point;
      const position = computeCalloutPosition(bearing, getBearing(point, nearest));
      return { coordinates: toPosition(point), position, distanceFromStart };
    };
    if (index === 0) {
      return [at(first, 0, getBearing(first, last))];
    }
    if (index === chunks.length - 1) {
      return [at(first, begin, getBearing(first, middle)), at(last, length, getBearing(middle, last))];
    }
    const reached = begin + getDistanceForCoordinates(chunk.slice(0, middleIndex + 1));
    return [at(middle, reached, getBearing(first, middle))];
  });
  return candidates.map((candidate, index) => ({
    ...candidate,
    isClosing: index === 0 || index === candidates.length - 1,
  }));
};
