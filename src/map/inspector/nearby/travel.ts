import { getRouteDurationString } from '@/content/routes/routeTravel';
import { UNIT_CONVERSION } from '@/core/config';
import { i18n } from '@/i18n/texts';
import { getDistanceToCoordinates, type Position } from '@/measures/geodesy';
import { type DistanceUnit, getConvertedHeight, getDynamicRoundedDistance } from '@/measures/units';

interface Travel {
  boat: Position | null;
  unit: DistanceUnit;
  /** Knots. */
  speed: number;
}

/** How far an item is from the boat, and how long the way takes; empty as long as either place is unknown. */
export const travelTo = (place: Position | undefined, { boat, unit, speed }: Travel) => {
  if (!boat || !place) {
    return { time: '', distance: '' };
  }
  const metres = getDistanceToCoordinates(place, boat) * UNIT_CONVERSION.KM_TO_METER;
  const { value, unit: shownUnit } = getDynamicRoundedDistance(
    Math.round(getConvertedHeight(metres, unit)),
    unit,
  );
  return { time: getRouteDurationString([boat, place], speed, i18n), distance: `${value}${shownUnit}` };
};
