import type { Compass } from './compass';
import { onPicture } from './headings';
import { byMinimumChange } from './minimumChange';

/** Browsers don't tell how good a reading is. */
const ACCURACY = 20;

export const compass: Compass = {
  watch(minimumChange, onReading) {
    const report = byMinimumChange(minimumChange, onReading);
    const listen = ({ alpha }: DeviceOrientationEvent) => {
      if (alpha !== null) {
        // Older browsers don't tell how the page is turned.
        report(onPicture(360 - alpha, window.screen.orientation?.angle ?? 0), ACCURACY);
      }
    };
    // Readings of the plain event count from wherever the device lay at the start.
    window.addEventListener('deviceorientationabsolute', listen);
    return () => window.removeEventListener('deviceorientationabsolute', listen);
  },
};
