import { collectionOf, lineFeature } from '@/chart/layers/features';
import { getOrientation } from '@/core/deviceState/orientation';
import { getLocation } from '@/core/location/locationState';
import type { RootState } from '@/core/store/types';
import { getBearing, getDistanceForCoordinates } from '@/measures/geodesy';
import { getLiveRouteData, getTravelSpeed, kilometersToMeters } from './liveRouteData';
import { getLocationHistory, getSelectedRoute } from './liveRouteState';

/** Metres per second: slower than that, a boat's last positions say little about its course. */
const LEAST_SPEED = 1;

/** The course made good, from -180 to 180 degrees; by the compass while there is none. */
export const getInertiaCourse = (state: RootState): number => {
  const { speed = LEAST_SPEED } = getLocation(state) ?? { speed: 0 };
  const [newest, ...older] = getLocationHistory(state);
  const oldest = older.at(-1);
  if (speed < LEAST_SPEED || !newest || !oldest) {
    return getOrientation(state);
  }
  const course = getBearing([oldest.longitude, oldest.latitude], [newest.longitude, newest.latitude]);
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
