import type { TextLookup } from '@/i18n/texts';
import { HOURS_IN_DAY, TIME } from '../constants';
import { addLeadingZeroToTime } from '../units';
import { type DateInput, readDate } from './dateInput';
import { getDayAhead, hhmm } from './dates';

const { MIN, HOUR, DAY, MONTH, MS } = TIME;

/** One rounded unit: "45 sec", "12 min", "3 hours", "2 days". */
export const timeString = (duration: number, texts: TextLookup): string => {
  if (duration < MIN) {
    return texts.t('sec', { time: Math.round(duration) });
  }
  if (duration < HOUR) {
    return texts.t('min', { time: Math.round(duration / MIN) });
  }
  if (duration < DAY) {
    return texts.t('hours', { time: Math.round(duration / HOUR) });
  }
  return texts.t('days', { time: Math.round(duration / DAY) });
};

const split = (duration: number) => {
  const hours = Math.floor(duration / HOUR);
  const minutes = Math.floor((duration - hours * HOUR) / MIN);
  return { hours, minutes, seconds: Math.floor(duration - hours * HOUR - minutes * MIN) };
};

/** The two units that matter: "2h 30m", "3m 20s", "3 days 5h". A week or longer is only "more 7 days". */
export const travelDurationTimeString = (duration: number, texts: TextLookup): string => {
  const days = Math.floor(duration / DAY);
  const { hours, minutes, seconds } = split(duration);
  const inHours = (count: number) => `${count}${texts.t('hour_short')}`;
  const inMinutes = () => `${minutes}${texts.t('minute_short')}`;
  const inSeconds = () => `${seconds}${texts.t('second_short')}`;

  if (days >= 7) {
    return `${texts.t('more').toLowerCase()} ${texts.t('days', { time: days })}`;
  }
  if (days >= 1) {
    const inDays =
      days === 1 ? `1${texts.t('map_colour_settings_day').toLowerCase()}` : texts.t('days', { time: days });
    return `${inDays} ${inHours(hours - days * HOURS_IN_DAY)}`;
  }
  if (hours >= 1) {
    return `${inHours(hours)} ${inMinutes()}`;
  }
  if (minutes > 5) {
    return texts.t('min', { time: minutes });
  }
  return minutes >= 1 ? `${inMinutes()} ${inSeconds()}` : inSeconds();
};

type TravelDuration = { sec: number } | { hours: number; minutes: number } | { days: number; hours: number };

export const travelDurationTimeObject = (duration: number, withDays = false): TravelDuration => {
  if (duration < MIN) {
    return { sec: Math.floor(duration) };
  }
  const { hours, minutes } = split(duration);
  if (withDays && duration >= DAY) {
    const days = Math.floor(duration / DAY);
    return { days, hours: hours - days * HOURS_IN_DAY };
  }
  return { hours, minutes };
};

/** The running time of a recording: "01h 02m", "02m 05s", "07s". */
export const trackRecordingTimeString = (elapsed: number | string, texts: TextLookup): string => {
  const { hours, minutes, seconds } = split(
    typeof elapsed === 'string' ? Number.parseInt(elapsed, 10) : elapsed,
  );
  const inMinutes = () => `${addLeadingZeroToTime(minutes)}${texts.t('m')}`;
  if (hours >= 1) {
    return `${addLeadingZeroToTime(hours)}${texts.t('h')} ${inMinutes()}`;
  }
  const inSeconds = `${addLeadingZeroToTime(seconds)}${texts.t('s')}`;
  return minutes > 0 ? `${inMinutes()} ${inSeconds}` : inSeconds;
};

/**
 * Local clock time so many seconds after the departure, behind the day unless that is the same: "14:05", "Fri 14:05",
 * "12 Jul 14:05". Empty for a boat that never arrives.
 */
export const timeOfArrivalString = (
  duration: number,
  texts: TextLookup,
  /** Milliseconds since 1970. */
  departure = Date.now(),
): string => {
  const arrival = readDate(departure + duration * MS);
  return arrival
    ? [getDayAhead(arrival, texts, new Date(departure)), hhmm(arrival)].filter(Boolean).join(' ')
    : '';
};

export const getTimeIntervalString = (hours: readonly [from: number, to: number]): string =>
  hours.map(addLeadingZeroToTime).join(' - ');

/** How long ago a date was. A date in the future is just now: clocks differ. */
export const getTimeAgoString = (input: DateInput, now: number, texts: TextLookup): string => {
  const date = readDate(input);
  if (!date) {
    return '';
  }
  const age = Math.floor((now - date.getTime()) / MS);
  if (age < 15) {
    return texts.t('just_now');
  }
  if (age < MIN) {
    return `${age}s ago`;
  }
  if (age < HOUR) {
    return `${Math.floor(age / MIN)}m ago`;
  }
  if (age < DAY) {
    return texts.t('hours_ago', { hours: Math.floor(age / HOUR) });
  }
  if (age < 2 * DAY) {
    return texts.t('one_day_ago');
  }
  return age < MONTH
    ? texts.t('days_ago', { days: Math.floor(age / DAY) })
    : texts.t('months_ago', { months: Math.floor(age / MONTH) });
};
