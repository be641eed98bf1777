import type { Vibrate } from './vibration';

/** A browser's pattern begins with a vibration. Not every browser has the means. */
export const vibrate: Vibrate = (durations) => {
  navigator.vibrate?.(typeof durations === 'number' ? durations : [0, ...durations]);
};
