import type { TextLookup } from '@/i18n/texts';
import { UNIT_CONVERSION } from '../constants';
import { type Coordinates, getBearing, getDistanceForCoordinates } from '../geodesy';
import {
  DISTANCE_UNITS,
  type DistanceUnit,
  kmToMeters,
  kmToNauticalMiles,
  knotsToMS,
  metersToFeets,
  msToKnots,
} from '../units';
import { timeString } from './durations';
import { roundTo } from './numbers';

/** Up to here a length is told in metres or feet, beyond it in nautical miles. */
const LONGEST_SHORT_LENGTH_KM = 2;

const inReadableUnit = (kilometres: number, unit: DistanceUnit) => {
  if (kilometres > LONGEST_SHORT_LENGTH_KM) {
    return { value: kmToNauticalMiles(kilometres), key: 'nm' } as const;
  }
  const metres = kmToMeters(kilometres);
  return unit === DISTANCE_UNITS.FEET
    ? ({ value: metersToFeets(metres), key: 'ft' } as const)
    : ({ value: metres, key: 'mt' } as const);
};

/** "2.7 nm", "850 m", "39.4 ft". */
export const computeLengthLabel = (
  kilometres: number,
  unit: DistanceUnit,
  texts: TextLookup,
  precision?: number,
): string => {
  const { value, key } = inReadableUnit(kilometres, unit);
  const shown = precision !== undefined && Number.isFinite(precision) ? roundTo(value, precision) : value;
  return `${shown} ${texts.t(key)}`;
};

/** Of what hangs over the water: never higher than it is. */
export const computeClearanceLabel = (kilometres: number, unit: DistanceUnit, texts: TextLookup): string => {
  if (kilometres > LONGEST_SHORT_LENGTH_KM) {
    return computeLengthLabel(kilometres, unit, texts);
  }
  const isFeet = unit === DISTANCE_UNITS.FEET;
  const metres = kilometres * UNIT_CONVERSION.KM_TO_METER;
  const height = isFeet ? metres * UNIT_CONVERSION.METER_TO_FEET : metres;
  // Binary fractions may miss a whole tenth by a hair.
  const tenths = Math.floor(Number((10 * height).toFixed(6)));
  return `${tenths / 10} ${texts.t(isFeet ? 'ft' : 'mt')}`;
};

export const distanceString = (line: readonly Coordinates[], unit: DistanceUnit, texts: TextLookup): string =>
  computeLengthLabel(getDistanceForCoordinates(line), unit, texts);

/** From m/s. */
export const speedString = (speed: number, texts: TextLookup): string =>
  texts.t('speed_in_knots', { speed: msToKnots(speed) });

export const getBearingLabel = (bearing: number, isNormalised = false): string =>
  `${Math.round(isNormalised ? (bearing + 360) % 360 : bearing)}°`;

/** Describes a leg: its length, the time that it takes at a speed in knots, and its bearing. */
export const getComputeTravelDetailsFunction =
  (texts: TextLookup) =>
  (from: Coordinates, to: Coordinates, speed?: number): string => {
    const line = [from, to];
    const length = distanceString(line, DISTANCE_UNITS.METERS, texts);
    const bearing = getBearingLabel(getBearing(from, to));
    const metresPerSecond = speed ? knotsToMS(speed) : 0;
    if (metresPerSecond === 0) {
      return `${length} – ${bearing}`;
    }
    const metres = getDistanceForCoordinates(line) * UNIT_CONVERSION.KM_TO_METER;
    return `${length} (${timeString(metres / metresPerSecond, texts)}) – ${bearing}`;
  };

interface MovingVessel {
  /** m/s */
  speed: number;
  heading: number;
  geometry?: unknown;
}

export const getVesselSpeedAndHeadingString = (
  vessel: MovingVessel | null | undefined,
  texts: TextLookup,
): string | undefined =>
  vessel?.geometry
    ? `${speedString(vessel.speed, texts)} ${texts.t('at_course', { course: vessel.heading })}`
    : undefined;
