import type { Feature, LineString } from 'geojson';
import { lineFeature } from '@/chart/layers/features';
import type { LocationRecord } from '@/core/location/locationState';
import { getDestination, getDistanceToCoordinates, longitudeNear } from '@/measures/geodesy';
import { metersPerPixel } from '@/measures/units';

/** Kilometres that the aim line reaches at least: a cable. */
const SHORTEST_AIM = 0.185;
/** Seconds of travel that it shows: in six minutes a boat makes a tenth of its knots in miles. */
const AIM_TIME = 360;
/** Kilometres. Gliding over more would show the boat for seconds where it isn't, as after a pause of the application. */
const LONGEST_STEP = 0.5;

export const haveLocationAndOrientation = (
  location: LocationRecord | null,
  direction: number | undefined,
): location is LocationRecord =>
  Number.isFinite(location?.latitude) && Number.isFinite(location?.longitude) && Number.isFinite(direction);

/** From the boat straight ahead. */
export const getAimLinestring = (
  { longitude, latitude, speed }: LocationRecord,
  direction: number,
  isMoving: boolean,
): Feature<LineString> => {
  const start = [longitude, latitude];
  const length = isMoving ? Math.max((speed * AIM_TIME) / 1000, SHORTEST_AIM) : SHORTEST_AIM;
  const [east, north] = getDestination(start, length, direction);
  return lineFeature([start, [longitudeNear(east, longitude), north]]);
};

export const getAccuracyPixelValue = (latitude: number, accuracy: number, zoom: number): number =>
  accuracy / metersPerPixel(latitude, zoom);

/** Whether a step between two fixes is shown at once: one that is too long, or over the date line. */
export const isInstantLocationChange = (location: LocationRecord, previous: LocationRecord): boolean =>
  Math.abs(location.longitude - previous.longitude) > 180 ||
  getDistanceToCoordinates([previous.longitude, previous.latitude], [location.longitude, location.latitude]) >
    LONGEST_STEP;

/** The direction as the last one and the shortest turn from there, hence perhaps below 0 or above 360. */
export const computeAnimatedRotationValue = (direction: number, lastDirection: number): number =>
  lastDirection + ((direction - lastDirection + 540) % 360) - 180;
