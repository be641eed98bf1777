import { useRef } from 'react';

/**
 * The presses of what goes on for as long as it is held. A screen reader presses without a finger, and a browser tells of no
 * press that is shorter than 50 ms: both count as a short hold.
 */
export const useHold = (begin: () => void, end: () => void) => {
  const wasHeld = useRef(false);
  return {
    onPressIn: () => {
      wasHeld.current = true;
      begin();
    },
    onPressOut: end,
    onPress: () => {
      if (!wasHeld.current) {
        begin();
        end();
      }
      wasHeld.current = false;
    },
  };
};
