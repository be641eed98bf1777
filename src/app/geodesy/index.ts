export { getBearing } from './bearing';
export { getDestination } from './destination';
export { getDistanceForCoordinates, getDistanceToCoordinates, getStoredLineLength } from './distance';
export type { LineGeometry, PointFeature, PointGeometry, Position } from './position';
export { toDegrees, toRadians } from './position';
