import { devWarn } from '@/core/liveLog/developmentLog';
import { platform } from '@/platform';

/** Asks the store to show its own rating prompt. What comes of it, nobody is told. */
export const showRateDialog = () => {
  platform()
    .askForRating?.()
    .catch((error) => devWarn("The store's rating prompt could not be shown", error));
};
