import { type RefObject, useLayoutEffect, useState } from 'react';
import { Keyboard, useWindowDimensions, type View } from 'react-native';
import type { Anchor } from './panelPlace';

/** Milliseconds between two looks at an element that may still be moving. */
const PAUSE = 300;

/** Where an element stands in the window, also after the device has been turned or the keyboard has gone. */
export const useAnchor = (element: RefObject<View | null>) => {
  const window = useWindowDimensions();
  const [anchor, setAnchor] = useState<Anchor>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a window of another size has moved the element.
  useLayoutEffect(() => {
    let seen = '';
    let next: ReturnType<typeof setTimeout> | undefined;
    const measure = () =>
      element.current?.measureInWindow((x, y, width, height) => {
        const place = [x, y, width, height].join();
        if (place !== seen) {
          seen = place;
          setAnchor({ x, y, width, height });
          // A sheet takes its time to its new place, and the element with it.
          clearTimeout(next);
          next = setTimeout(measure, PAUSE);
        }
      });
    measure();
    const keyboard = Keyboard.addListener('keyboardDidHide', measure);
    return () => {
      clearTimeout(next);
      keyboard.remove();
    };
  }, [element, window.width, window.height]);

  return { anchor, window };
};
