import { EARTH_RADIUS_KM } from './distance';
import { type Coordinates, inRadians, toDegrees, toRadians } from './position';

/** Where one comes to along a great circle: kilometres, and degrees clockwise from north at the start. */
export const getDestination = (
  from: Coordinates,
  distance: number,
  bearing: number,
): [longitude: number, latitude: number] => {
  const start = inRadians(from);
  const course = toRadians(bearing);
  const angle = distance / EARTH_RADIUS_KM;
  const latitude = Math.asin(
    Math.sin(start.latitude) * Math.cos(angle) +
      Math.cos(start.latitude) * Math.sin(angle) * Math.cos(course),
  );
  const longitude =
    start.longitude +
    Math.atan2(
      Math.sin(course) * Math.sin(angle) * Math.cos(start.latitude),
      Math.cos(angle) - Math.sin(start.latitude) * Math.sin(latitude),
    );
  return [((toDegrees(longitude) + 540) % 360) - 180, toDegrees(latitude)];
};

/** How far from the equator the chart draws a latitude. Both are in radians. */
export const stretched = (latitude: number) => Math.log(Math.tan(Math.PI / 4 + latitude / 2));

/** Where one comes to on a constant bearing, which is a straight line on the chart. */
export const getRhumbDestination = (
  from: Coordinates,
  distance: number,
  bearing: number,
): [longitude: number, latitude: number] => {
  const start = inRadians(from);
  const course = toRadians(bearing);
  const angle = distance / EARTH_RADIUS_KM;
  const north = angle * Math.cos(course);
  const latitude = start.latitude + north;
  const northOnChart = stretched(latitude) - stretched(start.latitude);
  // Along a parallel both are 0.
  const scale = Math.abs(northOnChart) > 1e-12 ? north / northOnChart : Math.cos(start.latitude);
  const longitude = start.longitude + (angle * Math.sin(course)) / scale;
  return [((toDegrees(longitude) + 540) % 360) - 180, toDegrees(latitude)];
};
