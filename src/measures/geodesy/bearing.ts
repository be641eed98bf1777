import { type Coordinates, inRadians, type PointFeature, toDegrees } from './position';

const positionOf = (point: Coordinates | PointFeature): Coordinates =>
  'geometry' in point ? point.geometry.coordinates : point;

/** Initial great-circle bearing in degrees clockwise from true north, from 0 up to 360. */
export const getBearing = (from: Coordinates | PointFeature, to: Coordinates | PointFeature): number => {
  const start = inRadians(positionOf(from));
  const end = inRadians(positionOf(to));
  const turn = end.longitude - start.longitude;
  const east = Math.sin(turn) * Math.cos(end.latitude);
  const north =
    Math.cos(start.latitude) * Math.sin(end.latitude) -
    Math.sin(start.latitude) * Math.cos(end.latitude) * Math.cos(turn);
  return (toDegrees(Math.atan2(east, north)) + 360) % 360;
};

/** Whether the angle lies on the way clockwise from one bearing to the other, the two included. */
export const isAngleBetweenRange = (angle: number, bearing1: number, bearing2: number): boolean =>
  (angle - bearing1 + 720) % 360 <= (bearing2 - bearing1 + 720) % 360;
