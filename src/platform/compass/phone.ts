import { watchHeadingAsync } from 'expo-location';
import type { Compass } from './compass';
import { byMinimumChange } from './minimumChange';

/** The system grades the accuracy from 0 to 3; these are the errors that it promises, in degrees. */
const ERRORS = [180, 50, 35, 20];

export const compass: Compass = {
  watch(minimumChange, onReading) {
    const report = byMinimumChange(minimumChange, onReading);
    // Without the permission for the position there is no compass.
    const started = watchHeadingAsync(({ trueHeading, magHeading, accuracy }) =>
      report(trueHeading >= 0 ? trueHeading : magHeading, ERRORS[accuracy] ?? 180),
    ).catch(() => undefined);
    return () => {
      started.then((watch) => watch?.remove());
    };
  },
};
