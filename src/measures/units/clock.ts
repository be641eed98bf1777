import { TIME } from '../constants';

export const addLeadingZeroToTime = (value: number): string => (value < 10 ? `0${value}` : String(value));

export const convertHourToMilliseconds = (hours: number): number => hours * TIME.HOUR * TIME.MS;

/** "1:07 PM" gives "13:07". A text without a marker is on the 24-hour clock already. */
export const convertTime12to24 = (text: string): string => {
  const [clock = '', marker] = text.split(' ');
  const [hours = '', minutes = ''] = clock.split(':');
  const hour = Number.parseInt(hours, 10);
  const sinceNoonOrMidnight = marker ? hour % 12 : hour;
  return [marker === 'PM' ? sinceNoonOrMidnight + 12 : sinceNoonOrMidnight, Number.parseInt(minutes, 10)]
    .map(addLeadingZeroToTime)
    .join(':');
};

/** Later days of a forecast show their weekday where nearer ones show the time. */
export const replaceTimeWithDay = <Entry extends { day: string }>(entry?: Entry | null) =>
  entry ? { ...entry, time: entry.day.slice(0, 3) } : null;
