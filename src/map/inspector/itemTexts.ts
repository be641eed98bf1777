import { chartItemOf } from '@/chart/selection/knownItems';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { t } from '@/i18n/texts';
import { isDateValid } from '@/measures/time';

const twoDigits = (value: number) => String(value).padStart(2, '0');
const dayOf = (date: Date) =>
  [twoDigits(date.getDate()), twoDigits(date.getMonth() + 1), date.getFullYear()].join('/');

/** "Today at 14:05", or the day as it is written in a log book. */
const formatDate = (date: Date): string => {
  const now = new Date();
  const yesterday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1);
  const names = { [dayOf(now)]: t('weather_today'), [dayOf(yesterday)]: t('yesterday') };
  const time = `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
  return `${names[dayOf(date)] ?? dayOf(date)} ${t('at').toLowerCase()} ${time}`;
};

/** When an item was changed last; empty where nobody knows. */
const changeDateOf = ({ updated_at, created_at }: SelectedItem): string => {
  const date = new Date(updated_at || created_at || Number.NaN);
  return isDateValid(date) ? formatDate(date) : '';
};

/** What tells more of an item than its name. */
export const subtitleOf = (item: SelectedItem): string => (chartItemOf(item)?.subtitle ?? changeDateOf)(item);
/** The same among its neighbours. */
export const neighbourSubtitleOf = (item: SelectedItem): string =>
  chartItemOf(item)?.neighbourSubtitle?.(item) ?? changeDateOf(item);
