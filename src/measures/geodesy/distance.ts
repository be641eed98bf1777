import { UNIT_CONVERSION } from '../constants';
import type { DistanceUnit } from '../units/unitValues';
import { type Coordinates, inRadians } from './position';

/** Mean radius of the earth. The sphere is off by at most 0.6 % from the ellipsoid. */
export const EARTH_RADIUS_KM = 6371.0088;

/** Great-circle distance in kilometres. The haversine form stays exact for points a few metres apart. */
export const getDistanceToCoordinates = (from: Coordinates, to: Coordinates): number => {
  const start = inRadians(from);
  const end = inRadians(to);
  const across = Math.sin((end.latitude - start.latitude) / 2) ** 2;
  const along = Math.sin((end.longitude - start.longitude) / 2) ** 2;
  const chord = across + Math.cos(start.latitude) * Math.cos(end.latitude) * along;
  return 2 * EARTH_RADIUS_KM * Math.atan2(Math.sqrt(chord), Math.sqrt(1 - chord));
};

const inUnit = (kilometres: number, unit?: DistanceUnit) => {
  if (!unit) {
    return kilometres;
  }
  const metres = kilometres * UNIT_CONVERSION.KM_TO_METER;
  return unit === 'feet' ? metres * UNIT_CONVERSION.METER_TO_FEET : metres;
};

/** Length of the line through the positions, in kilometres unless a unit is given. */
export const getDistanceForCoordinates = (positions: readonly Coordinates[], unit?: DistanceUnit): number => {
  let kilometres = 0;
  let previous: Coordinates | undefined;
  for (const position of positions) {
    if (previous) {
      kilometres += getDistanceToCoordinates(previous, position);
    }
    previous = position;
  }
  return inUnit(kilometres, unit);
};

const measured = new WeakMap<readonly Coordinates[], number>();

/**
 * Length in kilometres of the line of a stored route or track. Stored records are replaced and never
 * changed, so each line is measured once, however often the lists that show it are put together again.
 */
export const getStoredLineLength = (line: readonly Coordinates[]): number => {
  const known = measured.get(line);
  if (known !== undefined) {
    return known;
  }
  const length = getDistanceForCoordinates(line);
  measured.set(line, length);
  return length;
};
