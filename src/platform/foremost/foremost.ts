import type { ComponentType, ReactNode } from 'react';

interface ForemostProps {
  /** Laid out from the upper left corner of the screen. */
  children: ReactNode;
  /** The Escape key of a browser, or Android's back button. */
  onBack: () => void;
}

/**
 * Lies above everything else, also above dialogs that are open or open later, and can be pressed there. The keyboard
 * goes there, unless somebody is typing.
 */
export type Foremost = ComponentType<ForemostProps>;

/**
 * Lifts what somebody only reads over all that is drawn by now, also over dialogs. What lies beneath can still be pressed. On
 * phones the order of drawing decides.
 */
export type Raise = (layer: object | null) => void;
