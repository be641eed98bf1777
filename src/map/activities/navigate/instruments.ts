import type { LiveRouteData } from '@/content/routes/liveRoute/liveRouteData';
import { i18n, t } from '@/i18n/texts';
import { getBearingLabel, timeOfArrivalString, trackRecordingTimeString } from '@/measures/readable';
import { computeLengthLabel } from '@/measures/readable/lengths';
import type { DistanceUnit } from '@/measures/units';

export interface Instrument {
  title: string;
  value: string | number | null;
  /** Makes the shown text of the value while it is drawn. */
  getDisplayValue?: (value: number) => string;
  /** Changes with the clock. */
  isTimer?: boolean;
}

/** While a route is followed. */
export const getNavigationCards = (route: LiveRouteData | null, unit: DistanceUnit): Instrument[] => {
  if (!route) {
    return [];
  }
  const { courseToWaypoint = 0, distanceToWaypoint = 0, timeToDest, distanceToDest } = route;
  return [
    { title: t('navigation_wp_course'), value: getBearingLabel(courseToWaypoint) },
    { title: t('navigation_wp_distance'), value: computeLengthLabel(distanceToWaypoint, unit, i18n) },
    { title: t('estimated_time_of_arrival'), value: timeOfArrivalString(timeToDest, i18n) },
    { title: t('navigation_dest_distance'), value: computeLengthLabel(distanceToDest / 1000, unit, i18n) },
  ];
};

export const getRecordingDistanceString = (kilometres: number | undefined, unit: DistanceUnit) =>
  kilometres === undefined ? null : computeLengthLabel(kilometres, unit, i18n);

export const getRecordingDurationString = (startTimestamp?: number) =>
  startTimestamp ? trackRecordingTimeString(Math.max(Date.now() - startTimestamp, 0) / 1000, i18n) : '';

export interface Recording {
  startTimestamp?: number;
  /** Kilometres; nothing before the first position. */
  distance?: number;
}

/** While a track is recorded. */
export const getRecordCards = ({ startTimestamp, distance }: Recording, unit: DistanceUnit): Instrument[] =>
  startTimestamp
    ? [
        {
          title: t('record_time'),
          value: startTimestamp,
          getDisplayValue: getRecordingDurationString,
          isTimer: true,
        },
        { title: t('distance'), value: getRecordingDistanceString(distance, unit) },
      ]
    : [];
