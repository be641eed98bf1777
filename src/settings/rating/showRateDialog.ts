import { logWarning } from '@/core/liveLog/liveLog';

/** Asks the store to show its own rating prompt. */
export const showRateDialog = () => logWarning("The store's rating prompt isn't built yet");
