import { stretched } from './destination';
import { getDistanceForCoordinates, getDistanceToCoordinates } from './distance';
import { type Coordinates, longitudeNear, type Position, toDegrees, toRadians } from './position';

/** As the chart draws it: a leg is a straight line there, and a constant bearing at the helm. */
const onChart = ([longitude = Number.NaN, latitude = Number.NaN]: Coordinates, near: number) => ({
  x: longitudeNear(longitude, near),
  y: toDegrees(stretched(toRadians(latitude))),
});
const latitudeAt = (y: number) => toDegrees(2 * Math.atan(Math.exp(toRadians(y))) - Math.PI / 2);

const nearestOnLeg = (from: Coordinates, to: Coordinates, point: Coordinates): Coordinates => {
  const [longitude = Number.NaN] = from;
  const start = onChart(from, longitude);
  const end = onChart(to, longitude);
  const sought = onChart(point, longitude);
  const [east, north] = [end.x - start.x, end.y - start.y];
  const share =
    ((sought.x - start.x) * east + (sought.y - start.y) * north) / (east * east + north * north || 1);
  if (share <= 0) return from;
  return share >= 1 ? to : [start.x + share * east, latitudeAt(start.y + share * north)];
};

export interface PointOnLine {
  position: Position;
  /** Which leg it lies on, from 0. */
  leg: number;
}

/** The first of the points of a line that lie nearest. A line of fewer than two positions has none. */
export const nearestPointOnLine = (
  line: readonly Coordinates[],
  point: Coordinates,
): PointOnLine | undefined => {
  let nearest: PointOnLine | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const [leg, to] of line.slice(1).entries()) {
    const [longitude = Number.NaN, latitude = Number.NaN] = nearestOnLeg(line[leg] ?? to, to, point);
    const distance = getDistanceToCoordinates([longitude, latitude], point);
    if (distance < least) {
      least = distance;
      nearest = { position: [longitude, latitude], leg };
    }
  }
  return nearest;
};

/** By its share of the way from one position to the other. On a constant bearing, latitude grows with the distance. */
const onLeg = (from: Coordinates, to: Coordinates, share: number): Position => {
  const [longitude = Number.NaN, latitude = Number.NaN] = from;
  const [, endLatitude = Number.NaN] = to;
  const start = onChart(from, longitude);
  const end = onChart(to, longitude);
  const reached = latitude + share * (endLatitude - latitude);
  const north = end.y - start.y;
  const across =
    Math.abs(north) > 1e-9 ? (onChart([longitude, reached], longitude).y - start.y) / north : share;
  return [start.x + across * (end.x - start.x), reached];
};

/** Cuts a line into pieces of so many kilometres; the last is shorter. Neighbours share a position. */
export const cutLine = (line: readonly Coordinates[], length: number): Coordinates[][] => {
  const [start] = line;
  if (!start || !(length > 0)) {
    return [[...line]];
  }
  let piece = [start];
  const pieces = [piece];
  let left = length;
  const beginAt = (position: Coordinates) => {
    piece = [position];
    pieces.push(piece);
    left = length;
  };
  for (const [leg, to] of line.slice(1).entries()) {
    const from = line[leg] ?? to;
    const legLength = getDistanceToCoordinates(from, to);
    let gone = 0;
    while (legLength - gone > left) {
      gone += left;
      const cut = onLeg(from, to, gone / legLength);
      piece.push(cut);
      beginAt(cut);
    }
    piece.push(to);
    left -= legLength - gone;
    if (left <= 0 && leg < line.length - 2) {
      beginAt(to);
    }
  }
  return pieces;
};

/** Where one comes to after so many kilometres along a line; its end when it is shorter. */
export const positionAlong = (line: readonly Coordinates[], distance: number): Coordinates | undefined => {
  let left = distance;
  for (const [leg, to] of line.slice(1).entries()) {
    const from = line[leg] ?? to;
    const legLength = getDistanceToCoordinates(from, to);
    if (left < legLength) {
      return onLeg(from, to, Math.max(left, 0) / legLength);
    }
    left -= legLength;
  }
  return line.at(-1);
};

/** The stretch of a line between its points that lie nearest to two positions, in the order of the line. */
export const stretchOfLine = (
  line: readonly Coordinates[],
  one: Coordinates,
  other: Coordinates,
): Coordinates[] => {
  const ends = [nearestPointOnLine(line, one), nearestPointOnLine(line, other)].filter(
    (end) => end !== undefined,
  );
  const fromStart = ({ leg, position }: PointOnLine) =>
    getDistanceToCoordinates(line[leg] ?? position, position);
  const [first, last] = ends.sort((a, b) => a.leg - b.leg || fromStart(a) - fromStart(b));
  return first && last
    ? [first.position, ...line.slice(first.leg + 1, last.leg + 1), last.position]
    : [...line];
};

/** Kilometres along a line between its points that lie nearest to two positions. */
export const distanceAlongLine = (line: readonly Coordinates[], one: Coordinates, other: Coordinates) =>
  getDistanceForCoordinates(stretchOfLine(line, one, other));
