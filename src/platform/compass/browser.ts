import type { Compass } from './compass';
import { byMinimumChange } from './minimumChange';

/** Browsers don't tell how good a reading is. */
const ACCURACY = 20;

export const compass: Compass = {
  watch(minimumChange, onReading) {
    const report = byMinimumChange(minimumChange, onReading);
    const listen = ({ alpha }: DeviceOrientationEvent) => {
      if (alpha !== null) {
        report((360 - alpha) % 360, ACCURACY);
      }
    };
    // Readings of the plain event count from wherever the device lay at the start.
    window.addEventListener('deviceorientationabsolute', listen);
    return () => window.removeEventListener('deviceorientationabsolute', listen);
  },
};
