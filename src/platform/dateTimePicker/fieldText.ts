import type { DateTimeMode } from './dateTimePicker';

const digits = (count: number, value: number) => String(value).padStart(count, '0');

/** A date as a browser's date and time fields write it, in local time. */
export const toFieldText = (date: Date, mode: DateTimeMode) =>
  mode === 'date'
    ? `${digits(4, date.getFullYear())}-${digits(2, date.getMonth() + 1)}-${digits(2, date.getDate())}`
    : `${digits(2, date.getHours())}:${digits(2, date.getMinutes())}`;

/** The date with what such a field says. The rest of it stays. */
export const withFieldText = (date: Date, text: string, mode: DateTimeMode) => {
  const changed = new Date(date);
  const [first = 0, second = 0, third = 0] = text.split(/[-:]/).map(Number);
  if (mode === 'date') changed.setFullYear(first, second - 1, third);
  else changed.setHours(first, second);
  return changed;
};
