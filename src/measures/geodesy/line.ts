import { stretched } from './destination';
import { getDistanceToCoordinates } from './distance';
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
