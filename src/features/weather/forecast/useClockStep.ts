import { minutes } from '@/measures/time';
import { useForceUpdateInterval } from '@/ui/paper';

const STEP = minutes(5);

/**
 * Draws a forecast anew every now and then, and counts how often: it goes on with the clock. Whoever comes back twice within
 * a step counts once.
 */
export const useClockStep = (length = STEP) => {
  useForceUpdateInterval(length);
  return Math.floor(Date.now() / length);
};
