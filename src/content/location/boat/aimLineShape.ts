import type { Feature, FeatureCollection, Position } from 'geojson';
import { type Bounds, boundsOf } from '@/chart/camera/viewport';
import { collectionOf, lineFeature, pointFeature } from '@/chart/layers/features';
import { GEOMETRY_TYPES, NAVIGATION_LINE_DISTANCE } from '@/chart/mapConstants';
import type { LocationRecord } from '@/core/location/locationState';
import { i18n } from '@/i18n/texts';
import {
  getDestination,
  getDistanceForCoordinates,
  getRhumbDestination,
  isAngleBetweenRange,
  longitudeNear,
} from '@/measures/geodesy';
import { computeLengthLabel, timeString } from '@/measures/readable';
import type { DistanceUnit } from '@/measures/units';

export const AIM_LINE_FEATURES = {
  DISTANCE_ARC: 'AIM_LINE_FEATURES/DISTANCE_ARC',
  DEGREE_ARC: 'AIM_LINE_FEATURES/DEGREE_ARC',
  COURSE_INDICATOR: 'AIM_LINE_FEATURES/COURSE_INDICATOR',
} as const;

const HOUR = 3600;
/** Seconds, by what the user has set. */
const NAVIGATION_AIM_LINE_TIME: Partial<Record<number, number>> = {
  [NAVIGATION_LINE_DISTANCE.HOUR]: HOUR,
  [NAVIGATION_LINE_DISTANCE.MIDDAY]: 12 * HOUR,
  [NAVIGATION_LINE_DISTANCE.DAY]: 24 * HOUR,
};

/** Degrees on each side of the heading. */
const HALF_SECTOR = 60;
/** Degrees between two positions of an arc: a screen long, it still looks round. */
const ARC_STEP = 3;
const TICK_STEP = 10;
const LABEL_STEP = 30;
const CARDINALS: Partial<Record<number, string>> = { 0: 'N', 90: 'E', 180: 'S', 270: 'W' };

const inCircle = (degrees: number) => ((degrees % 360) + 360) % 360;

/** The positions at a distance from the middle, from one bearing over so many degrees. */
const arcAround = (middle: Position, radius: number, start: number, degrees: number, step: number) =>
  Array.from({ length: Math.abs(degrees) / step + 1 }, (_, index): Position => {
    const bearing = inCircle(start + Math.sign(degrees) * index * step);
    const [longitude, latitude] = getDestination(middle, radius, bearing);
    return [longitudeNear(longitude, middle[0] ?? 0), latitude];
  });

const scaleLabel = (degree: number) => (degree % LABEL_STEP === 0 ? (CARDINALS[degree] ?? `${degree}`) : '');

/**
 * What the boat reaches at its speed: arcs for the whole time, two thirds and one third of it, under a compass
 * scale. While a route is followed, a mark on the outer arc shows where its next point lies.
 */
export const getGeoJson = (
  { longitude, latitude, heading, speed }: LocationRecord,
  hours: number,
  courseToWaypoint: number | undefined,
  verticalUnit: DistanceUnit,
): FeatureCollection => {
  const boat = [longitude, latitude];
  const degree = heading || 0;
  const [bearing1, bearing2] = [inCircle(degree - HALF_SECTOR), inCircle(degree + HALF_SECTOR)];
  const fullTime = NAVIGATION_AIM_LINE_TIME[hours] ?? HOUR;
  const reach = (speed * fullTime) / 1000;

  const arcs = [1, 2 / 3, 1 / 3].flatMap((share): Feature[] => {
    const coordinates = arcAround(boat, reach * share, bearing1, 2 * HALF_SECTOR, ARC_STEP);
    const [left = boat, right = boat] = [coordinates[0], coordinates.at(-1)];
    const type = AIM_LINE_FEATURES.DISTANCE_ARC;
    return [
      lineFeature(coordinates, { type }),
      pointFeature(left, { type, degree, time: timeString(fullTime * share, i18n) }),
      pointFeature(right, {
        type,
        degree,
        radius: computeLengthLabel(reach * share, verticalUnit, i18n, 0),
      }),
    ];
  });

  const scale = arcAround(boat, reach, 0, -360, TICK_STEP).flatMap((position, index) => {
    const bearing = inCircle(-index * TICK_STEP);
    return isAngleBetweenRange(bearing, bearing1, bearing2)
      ? pointFeature(position, {
          type: AIM_LINE_FEATURES.DEGREE_ARC,
          degree: bearing,
          text: scaleLabel(bearing),
        })
      : [];
  });

  return collectionOf([
    ...arcs,
    ...scale,
    ...(courseToWaypoint === undefined ? [] : [courseIndicator(boat, reach, degree, courseToWaypoint)]),
  ]);
};

/** Beyond the sector it stays at the edge to which the boat has to turn. */
const courseIndicator = (boat: Position, reach: number, heading: number, course: number) => {
  const turn = inCircle(course - heading + 180) - 180;
  const degree = inCircle(heading + Math.max(-HALF_SECTOR, Math.min(HALF_SECTOR, turn)));
  const [longitude, latitude] = getRhumbDestination(boat, reach, degree);
  return pointFeature([longitudeNear(longitude, boat[0] ?? 0), latitude], {
    type: AIM_LINE_FEATURES.COURSE_INDICATOR,
    degree,
  });
};

const positionsOf = ({ geometry }: Feature): Position[] => {
  if (geometry.type === GEOMETRY_TYPES.LINE) {
    return geometry.coordinates;
  }
  return geometry.type === GEOMETRY_TYPES.POINT ? [geometry.coordinates] : [];
};
export const getBoundsForPolygon = ({ features }: FeatureCollection): Bounds =>
  boundsOf(features.flatMap(positionsOf));

/** How the two compare from corner to corner. */
export const getAimLineBoundsRatio = (figure: Bounds, screen: Bounds): number =>
  getDistanceForCoordinates(figure) / getDistanceForCoordinates(screen);
