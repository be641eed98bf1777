import { addLeadingZeroToTime, convertTime12to24 } from '@/measures/units';
import { platform } from '@/platform';

/** The phone shows 24 hours. */
export const isHHmmFormat = () => platform().device.uses24HourClock();

/** Turns "3:05 PM", or "3:05pm", into "15:05". */
export const formatToHHmm = (text: string) =>
  convertTime12to24(text.replace(/\s*([ap]m)$/i, (marker) => ` ${marker.trim().toUpperCase()}`));

/** As "3:05 PM", whatever the phone shows. */
export const twelveHours = (date: Date) => {
  const hour = date.getHours();
  return `${hour % 12 || 12}:${addLeadingZeroToTime(date.getMinutes())} ${hour < 12 ? 'AM' : 'PM'}`;
};

/** The same as "3:05pm". */
export const shortTwelveHours = (date: Date) => twelveHours(date).replace(' ', '').toLowerCase();

export const onThisClock = (text: string) => (isHHmmFormat() ? formatToHHmm(text) : text);
