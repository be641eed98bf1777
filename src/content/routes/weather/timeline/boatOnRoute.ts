import {
  getDistanceForCoordinates,
  getDistanceToCoordinates,
  type LineGeometry,
  longitudeNear,
  type Position,
} from '@/measures/geodesy';

// Where a boat is at a time on its way, for who looks at the weather there.

interface Line {
  geometry: Pick<LineGeometry, 'coordinates'>;
}

/** Distances are kilometres from the start of the route. */
interface RouteSegment {
  start: Position;
  end: Position;
  previousDistance: number;
  distance: number;
}

export const getTotalDistanceBetweenPoints = ({ geometry }: Line) =>
  getDistanceForCoordinates(geometry.coordinates);

export const mapPointsByDistance = ({ geometry }: { geometry: { coordinates: readonly Position[] } }) => {
  const segments: RouteSegment[] = [];
  let previous: Position | undefined;
  let previousDistance = 0;
  for (const end of geometry.coordinates) {
    if (previous) {
      const distance = previousDistance + getDistanceToCoordinates(previous, end);
      segments.push({ start: previous, end, previousDistance, distance });
      previousDistance = distance;
    }
    previous = end;
  }
  return segments;
};

/** The segment at a distance; beyond the end, the last one. */
export const getCurrentBoundaries = (distance: number, segments: readonly RouteSegment[]) =>
  segments.find((segment) => segment.distance >= distance) ?? segments.at(-1);

export const getCurrentMarkerPosition = (
  { start, end, previousDistance, distance }: RouteSegment,
  reached: number,
) => {
  const length = distance - previousDistance;
  const share = length > 0 ? 1 - (distance - reached) / length : 0;
  // Over the date line it goes on beyond 180 degrees, not back around the earth.
  const east = longitudeNear(end[0], start[0]) - start[0];
  return {
    currentLongitude: start[0] + share * east,
    currentLatitude: start[1] + share * (end[1] - start[1]),
  };
};

export const getTimeByTimelinePosition = (position: number, millisecondsPerUnit: number, start: number) =>
  position * millisecondsPerUnit + start;
