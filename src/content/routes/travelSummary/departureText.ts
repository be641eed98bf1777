import type { TextLookup } from '@/i18n/texts';
import { getDayOfWeek, hhmm, monthName } from '@/measures/readable';

/** "Sunday 5 July, at 09:05", in local time. */
export const getDepartureTimeString = (time: number, texts: TextLookup): string => {
  const date = new Date(time);
  const day = `${getDayOfWeek(date.getDay(), texts)} ${date.getDate()} ${monthName(date.getMonth(), texts)}`;
  return `${day}, ${texts.t('depart_at')} ${hhmm(date)}`;
};
