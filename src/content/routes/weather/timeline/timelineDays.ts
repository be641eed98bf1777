import type { TextLookup } from '@/i18n/texts';
import { getDayOfWeek, hhmm, monthName } from '@/measures/readable';
import { ONE_DAY_IN_MILLISECONDS } from '@/measures/time';

/** Days before today, and after it where a departure is chosen. */
export const TIMELINE_DAYS = 8;
/** Days after today that the weather on the chart covers. */
export const TIMELINE_DAYS_WEATHER_OVERLAY = 4;
/** Points for a day. */
export const TIMELINE_CARD_WIDTH = 155;
/** Milliseconds for a point. */
export const TIME_PIXEL_RATIO = ONE_DAY_IN_MILLISECONDS / TIMELINE_CARD_WIDTH;

export interface DayCard {
  title: string;
  subtitle: string;
  /** Over. */
  disabled: boolean;
}

/** The beginning of the day that lies so many times 24 hours before a moment. */
export const calcDayOffset = (time: number, days: number) =>
  new Date(time - days * ONE_DAY_IN_MILLISECONDS).setHours(0, 0, 0, 0);

export const getTimelineCardTitle = (date: Date, texts: TextLookup) => {
  const now = new Date();
  const tomorrow = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1);
  if (date.toDateString() === now.toDateString()) {
    return texts.t('weather_today');
  }
  return date.toDateString() === tomorrow.toDateString()
    ? texts.t('weather_tomorrow')
    : getDayOfWeek(date.getDay(), texts);
};

const getSubtitle = (date: Date, texts: TextLookup) =>
  `${date.getDate()} ${monthName(date.getMonth(), texts)}`;

/** The days of a timeline, the earliest first. */
export const getTimelineCards = (overlayControl: boolean, texts: TextLookup): DayCard[] => {
  const now = Date.now();
  const ahead = overlayControl ? TIMELINE_DAYS_WEATHER_OVERLAY : TIMELINE_DAYS;
  return Array.from({ length: TIMELINE_DAYS + 1 + ahead }, (_, index) => {
    const date = new Date(now + (index - TIMELINE_DAYS) * ONE_DAY_IN_MILLISECONDS);
    return {
      title: getTimelineCardTitle(date, texts),
      subtitle: getSubtitle(date, texts),
      disabled: index < TIMELINE_DAYS,
    };
  });
};

/** The days of a trip of so many seconds, at both ends with the time on the clock. */
export const getRouteTimelineDayCards = (departure: number, duration: number, texts: TextLookup) => {
  const arrival = departure + duration * 1000;
  const days = Math.max(1, Math.floor((arrival - departure) / ONE_DAY_IN_MILLISECONDS));
  return Array.from({ length: days + 1 }, (_, day) => {
    const last = day === days;
    const date = new Date(last ? arrival : departure);
    if (!last) {
      date.setDate(date.getDate() + day);
    }
    const title = getTimelineCardTitle(date, texts);
    return {
      title: day === 0 || last ? `${title} ${hhmm(date)}` : title,
      subtitle: getSubtitle(date, texts),
      last,
    };
  });
};
