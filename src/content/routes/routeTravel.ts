import type { TextLookup } from '@/i18n/texts';
import { type Coordinates, getDistanceForCoordinates } from '@/measures/geodesy';
import { distanceString, travelDurationTimeObject, travelDurationTimeString } from '@/measures/readable';
import { type DistanceUnit, kmToMeters, knotsToMS } from '@/measures/units';

/** A speed in knots, as a number or as it was typed. */
type Knots = number | string;

/** Seconds. */
export const getRouteDuration = (positions: readonly Coordinates[], speed: Knots): number =>
  kmToMeters(getDistanceForCoordinates(positions)) / knotsToMS(Number(speed));

/** Seconds for so many kilometres. */
export const getDuration = (speed: number, distance: number): number => (distance * 1000) / knotsToMS(speed);

export const getRouteDurationString = (
  positions: readonly Coordinates[],
  speed: Knots | null | undefined,
  texts: TextLookup,
): string =>
  Number(speed) > 0 && positions.length > 1
    ? travelDurationTimeString(getRouteDuration(positions, speed ?? 0), texts)
    : '';

export const getRouteDurationObject = (positions: readonly Coordinates[], speed: Knots, withDays = false) =>
  travelDurationTimeObject(getRouteDuration(positions, speed), withDays);

export const getRouteDistanceString = (
  positions: readonly Coordinates[],
  unit: DistanceUnit,
  texts: TextLookup,
): string => (positions.length > 1 ? distanceString(positions, unit, texts) : '');

/** "6h 11m (31 nm)" */
export const getTravelText = (
  positions: readonly Coordinates[],
  speed: Knots | undefined,
  unit: DistanceUnit,
  texts: TextLookup,
): string =>
  `${getRouteDurationString(positions, speed, texts)} (${getRouteDistanceString(positions, unit, texts)})`;
