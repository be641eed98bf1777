import type { KeyboardEvent } from 'react';
import { Platform } from 'react-native';

/** A browser follows its own links with Enter, not everything that has their role. */
const followWithEnter = (event: KeyboardEvent<HTMLElement>) => {
  if (event.key === 'Enter' && event.target === event.currentTarget) event.currentTarget.click();
};

/**
 * Properties for a touch surface that may hold other controls, such as a row with a switch. In a browser nothing
 * can be pressed inside a disabled button, and screen readers look into none: there the surface is a link.
 */
export const holdsControls =
  Platform.OS === 'web' ? ({ role: 'link', onKeyDown: followWithEnter } as const) : undefined;
