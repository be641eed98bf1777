import type { DateTimeMode } from '@/platform/dateTimePicker/dateTimePicker';

const FORMATS = {
  date: { month: 'short', day: '2-digit', year: 'numeric' },
  time: { hour: '2-digit', minute: '2-digit' },
} as const satisfies Record<DateTimeMode, Intl.DateTimeFormatOptions>;

/** No language has this tag: times are written in the way of the device. */
const TIME_LOCALE = 'us-us';

const formatter = (locale: string, options: Intl.DateTimeFormatOptions) => {
  try {
    return new Intl.DateTimeFormat(locale, options);
  } catch {
    // Not every engine takes every tag, and a date in another language is still a date.
    return new Intl.DateTimeFormat(undefined, options);
  }
};

export const dateText = (
  date: Date,
  mode: DateTimeMode,
  locale: string,
  options: Intl.DateTimeFormatOptions = FORMATS[mode],
) => formatter(mode === 'time' ? TIME_LOCALE : locale, options).format(date);
