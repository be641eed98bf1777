import { minutes } from '@/measures/time';
import { useForceUpdateInterval } from '@/ui/paper';

const STEP = minutes(5);

/** Draws a forecast anew every now and then, and counts how often: it goes on with the clock. */
export const useClockStep = () => {
  useForceUpdateInterval(STEP);
  return Math.floor(Date.now() / STEP);
};
