import { TIME } from '../constants';
import { ONE_DAY_IN_MILLISECONDS } from './amounts';

/** An ISO-8601 text or milliseconds since 1970 may stand for a date. */
type DateLike = Date | string | number;

export const isDateValid = (value: unknown): value is Date =>
  value instanceof Date && !Number.isNaN(value.getTime());

/** The day in UTC: "2024-03-09". */
export const extractDate = (date: DateLike): string => new Date(date).toISOString().slice(0, 10);

/** The day in UTC, as forecast data sets are named: "20240309". */
export const formatDateToYYYYMMDD = (date: DateLike): string => extractDate(date).replaceAll('-', '');

/** Reads year, month, day, hour and minute, whatever stands between them, as local time. */
export const parseYYYYMMDD = (text: string): Date | null => {
  const groups = text.match(/\d+/g)?.map(Number);
  if (!groups) {
    return null;
  }
  const [year = Number.NaN, month = Number.NaN, day = Number.NaN, hour = Number.NaN, minute = Number.NaN] =
    groups;
  return new Date(year, month - 1, day, hour, minute);
};

export const subtractSeconds = (date: Date, count: number): Date =>
  new Date(date.getTime() - count * TIME.MS);

/** A fraction, negative when the first date is the earlier one. */
export const calculateDaysBetween = (date: DateLike, other: DateLike): number =>
  (new Date(date).getTime() - new Date(other).getTime()) / ONE_DAY_IN_MILLISECONDS;

/**
 * Milliseconds since a moment. One that is still to come was noted by a clock that has been put right since: nobody knows
 * how long ago that was, so it counts as endless, as for what is no date.
 */
export const ageOf = (moment: DateLike, now: DateLike = Date.now()): number => {
  const age = new Date(now).getTime() - new Date(moment).getTime();
  return age >= 0 ? age : Number.POSITIVE_INFINITY;
};

/** By how much the local clock is put forward at a moment. */
export const localDstOffsetInMinutes = (moment: Date = new Date()): number => {
  const year = moment.getFullYear();
  // The language counts the minutes from local time to UTC, so the clock that is put forward has the smaller number.
  const winterAndSummer = [new Date(year, 1, 1), new Date(year, 6, 1)].map((day) => day.getTimezoneOffset());
  const standard = Math.max(...winterAndSummer);
  return moment.getTimezoneOffset() < standard ? standard - Math.min(...winterAndSummer) : 0;
};

/** Sorts records by the date in a field, newest first. */
export const getDateCompareFunction =
  <Field extends string>(field: Field) =>
  (a: Record<Field, DateLike>, b: Record<Field, DateLike>): number =>
    new Date(b[field]).getTime() - new Date(a[field]).getTime();
