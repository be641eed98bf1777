import { AccessibilityInfo, TextInput } from 'react-native';
import type { LeadTo, Say } from './reader';

/** Milliseconds until a screen has slid in, and the system has turned to whatever stands first in it. */
const ARRIVED = 600;

// By itself an iPhone knows no regions that speak, and drops what is said while it goes on to another screen.
export const say: Say = (text, isUrgent = false) =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, {
    queue: !isUrgent,
    priority: isUrgent ? 'high' : 'default',
  });

let last: Parameters<LeadTo>[0] = null;
let timer: ReturnType<typeof setTimeout> | undefined;

export const leadTo: LeadTo = (title, name) => {
  const isRenamed = title === last;
  last = title;
  // Of several that open at once the newest lies in front.
  clearTimeout(timer);
  const own = setTimeout(() => {
    if (isRenamed || TextInput.State.currentlyFocusedInput()) {
      say(name);
    } else if (title) {
      AccessibilityInfo.sendAccessibilityEvent(title, 'focus');
    }
  }, ARRIVED);
  timer = own;
  return () => clearTimeout(own);
};
