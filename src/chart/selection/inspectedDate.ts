import { t } from '@/i18n/texts';

const twoDigits = (value: number) => String(value).padStart(2, '0');
const dayOf = (date: Date) =>
  [twoDigits(date.getDate()), twoDigits(date.getMonth() + 1), date.getFullYear()].join('/');

/** "Today at 14:05", or the day as it is written in a log book. */
export const formatDate = (date: Date): string => {
  const now = new Date();
  const yesterday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1);
  const names = { [dayOf(now)]: t('weather_today'), [dayOf(yesterday)]: t('yesterday') };
  const time = `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
  return `${names[dayOf(date)] ?? dayOf(date)} ${t('at').toLowerCase()} ${time}`;
};
