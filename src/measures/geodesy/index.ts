export { getBearing, isAngleBetweenRange } from './bearing';
export { getDestination, getRhumbDestination } from './destination';
export { getDistanceForCoordinates, getDistanceToCoordinates, getStoredLineLength } from './distance';
export {
  cutLine,
  distanceAlongLine,
  nearestPointOnLine,
  type PointOnLine,
  positionAlong,
  stretchOfLine,
} from './line';
export { getCoordinateLocationKey, getPositionOfKey, getRoundedCoordinates } from './locationKey';
export type { Coordinates, LineGeometry, PointFeature, PointGeometry, Position } from './position';
export { adjustCoordinates, longitudeNear, toDegrees, toRadians } from './position';
export { lengthOf, lineOf, type StoredLine } from './storedLine';
