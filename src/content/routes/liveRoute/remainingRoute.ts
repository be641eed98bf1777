import { collectionOf, lineFeature } from '@/chart/layers/features';
import { getOrientation } from '@/core/deviceState/orientation';
import type { RootState } from '@/core/store/types';
import { getDistanceForCoordinates } from '@/measures/geodesy';
import { getLiveRouteData, getTravelSpeed, kilometersToMeters } from './liveRouteData';
import { getCourseMadeGood, getSelectedRoute } from './liveRouteState';

/** The course made good, from -180 to 180 degrees; while there is none, the compass as it is. */
export const getInertiaCourse = (state: RootState): number => {
  const course = getCourseMadeGood(state);
  if (course === undefined) {
    return getOrientation(state);
  }
  return course > 180 ? course - 360 : course;
};

/** The way from where the boat is along its route. Its first two positions are the leg that is being sailed. */
export const getRemainingRouteCoordinates = (state: RootState) =>
  getLiveRouteData(state)?.segments.upcoming?.geometry.coordinates ?? null;

/** The same for a map, with lengths in metres and times in seconds. */
export const getRemainingRouteGeoJson = (state: RootState) => {
  const way = getRemainingRouteCoordinates(state);
  if (!way) {
    return null;
  }
  const speed = getTravelSpeed(state);
  const totalLength = kilometersToMeters(getDistanceForCoordinates(way));
  const upcomingLegLength = kilometersToMeters(getDistanceForCoordinates(way.slice(0, 2)));
  return collectionOf([
    lineFeature(way, {
      totalLength,
      upcomingLegLength,
      totalEstimatedTime: totalLength / speed,
      upcomingLegEstimatedTime: upcomingLegLength / speed,
      _id: getSelectedRoute(state)?._id,
    }),
  ]);
};
