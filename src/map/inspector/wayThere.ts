import type { SelectedGeometry } from '@/chart/selection/selectedItem';
import { getRouteDuration, getRouteDurationString } from '@/content/routes/routeTravel';
import { UNIT_CONVERSION } from '@/core/config';
import { i18n, t } from '@/i18n/texts';
import { getBearing, getDistanceToCoordinates, type Position } from '@/measures/geodesy';
import { travelDurationTimeObject } from '@/measures/readable';
import { type DistanceUnit, getConvertedHeight, getDynamicRoundedDistance } from '@/measures/units';

/** Not the degree sign: this one is drawn like it. */
const BEARING_SIGN = 'º';
/** From true north. A compass shows another course where the variation is great. */
const TRUE_BEARING = ' T';

interface Way {
  boat: Position;
  geometry: SelectedGeometry;
  unit: DistanceUnit;
  /** Knots. */
  speed: number;
}

export interface Figure {
  value: string;
  label: string;
}

const daysLabel = (count: number) => {
  if (count === 1) {
    return t('map_colour_settings_day');
  }
  const word = t('days', { time: '' }).trim();
  return word.charAt(0).toUpperCase() + word.slice(1);
};
const DURATION_LABELS: [part: string, label: (count: number) => string][] = [
  ['days', daysLabel],
  ['hours', (count) => t('hours_short', { count })],
  ['minutes', () => t('mins_short')],
  ['sec', () => t('second_short')],
];

/** At no speed there is no arrival to tell. */
const durationOf = (boat: Position, target: Position, speed: number): Figure[] => {
  const seconds = getRouteDuration([boat, target], speed);
  if (!Number.isFinite(seconds)) {
    return [];
  }
  const parts: Record<string, number> = { ...travelDurationTimeObject(seconds, true) };
  return DURATION_LABELS.flatMap(([part, label]) => {
    const count = parts[part];
    return count ? { value: String(count), label: label(count) } : [];
  });
};

/** How to get from the boat to an item: how long, how far, and where to for a point. Nothing where the boat is. */
export const getSummary = ({ boat, geometry, unit, speed }: Way): Figure[][] => {
  const isPoint = geometry.type === 'Point';
  const target = isPoint ? geometry.coordinates : geometry.coordinates[0];
  if (!target) {
    return [];
  }
  const metres = getDistanceToCoordinates(target, boat) * UNIT_CONVERSION.KM_TO_METER;
  const distance = getDynamicRoundedDistance(getConvertedHeight(metres, unit), unit);
  const duration = durationOf(boat, target, speed);
  if (distance.value === 0 && duration.length === 0) {
    return [];
  }
  const bearing = Math.round(getBearing(boat, target)) % 360;
  return [
    duration,
    [{ value: String(distance.value), label: ` ${distance.unit}` }],
    isPoint ? [{ value: `${bearing}${BEARING_SIGN}`, label: TRUE_BEARING }] : [],
  ].filter((figures) => figures.length > 0);
};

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
