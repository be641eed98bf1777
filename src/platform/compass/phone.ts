import { requireNativeModule } from 'expo';
import { watchHeadingAsync } from 'expo-location';
import type { Compass } from './compass';
import { headingOf, onPicture } from './headings';
import { byMinimumChange } from './minimumChange';

/** The system grades the accuracy from 0 to 3; these are the errors that it promises, in degrees. */
const ERRORS = [180, 50, 35, 20];

/**
 * Written in `modules/picture-turn`. What packages tell are names: an iPad that was started on its side has none yet,
 * and tablets that are wide by nature have others.
 */
const pictureTurn = requireNativeModule<{ degrees(): Promise<number> }>('PictureTurn');

export const compass: Compass = {
  watch(minimumChange, onReading) {
    const report = byMinimumChange(minimumChange, onReading);
    let isWatched = true;
    // Without the permission for the position there is no compass.
    const started = watchHeadingAsync(async (reading) => {
      const turn = await pictureTurn.degrees();
      if (isWatched) {
        report(onPicture(headingOf(reading), turn), ERRORS[reading.accuracy] ?? 180);
      }
    }).catch(() => undefined);
    return () => {
      isWatched = false;
      started.then((watch) => watch?.remove());
    };
  },
};
