import type { KeyboardEvent } from 'react';
import { Platform } from 'react-native';

/** A browser follows its own links with Enter, not everything that has their role. */
const followWithEnter = (event: KeyboardEvent<HTMLElement>) => {
  if (event.key === 'Enter' && event.target === event.currentTarget) event.currentTarget.click();
};

/**
 * Properties for a touch surface that may hold other controls, such as a row with a switch. In a browser nothing
 * can be pressed inside a disabled button, and screen readers look into none: there the surface is a link. VoiceOver
 * looks into nothing that it can press at all: on iPhones the part that `namesSurface` marks stands for the surface.
 */
export const holdsControls = Platform.select({
  web: { role: 'link', onKeyDown: followWithEnter } as const,
  ios: { accessible: false },
});

/** Properties for the texts in such a surface. VoiceOver presses in their middle, which the surface hears. */
export const namesSurface = Platform.select({ ios: { accessible: true, role: 'button' } as const });

/** Properties for a surface around a control that says and does the same: keyboards and screen readers need only one. */
export const FOR_FINGERS = { accessible: false, tabIndex: -1, role: undefined } as const;
