import { useSyncExternalStore } from 'react';
import { platform } from '@/platform';

/** Whether the application has a tablet's room: a phone may unfold, and a window lose it. */
export const useIsTablet = () => {
  const { onResize, isTablet } = platform().device;
  return useSyncExternalStore(onResize, isTablet);
};

/**
 * Draws its user anew when the application has got another share of the screen, for what reads that as it is drawn. On
 * Android `useWindowDimensions` would do so too early. Answers a text that is another for each size.
 */
export const useScreenSize = () => {
  const { onResize, screenSize } = platform().device;
  return useSyncExternalStore(onResize, () => Object.values(screenSize()).join());
};
