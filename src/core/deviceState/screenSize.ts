import { useSyncExternalStore } from 'react';
import { platform } from '@/platform';

/** Whether the application has a tablet's room: a phone may unfold, and a window lose it. */
export const useIsTablet = () => {
  const { onResize, isTablet } = platform().device;
  return useSyncExternalStore(onResize, isTablet);
};

/** What the application has of the screen, as a text that is another for each size. */
export const getScreenSize = () => Object.values(platform().device.screenSize()).join();

/**
 * Draws its user anew when that has changed, for what reads it as it is drawn. On Android `useWindowDimensions` would do so
 * too early.
 */
export const useScreenSize = () => useSyncExternalStore(platform().device.onResize, getScreenSize);
