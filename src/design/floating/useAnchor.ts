import { type RefObject, useLayoutEffect, useState } from 'react';
import { Keyboard, useWindowDimensions, type View } from 'react-native';
import { measurePlace, type Place } from '../touch/measurePlace';

/** Milliseconds between two looks at an element that may still be moving. */
const PAUSE = 300;

/** Where an element stands in the window, also after the device has been turned or the keyboard has gone. */
export const useAnchor = (element: RefObject<View | null>) => {
  const window = useWindowDimensions();
  const [anchor, setAnchor] = useState<Place>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a window of another size has moved the element.
  useLayoutEffect(() => {
    let seen = '';
    let next: ReturnType<typeof setTimeout> | undefined;
    const measure = () => {
      if (!element.current) return;
      measurePlace(element.current, (place) => {
        const found = Object.values(place).join();
        if (found !== seen) {
          seen = found;
          setAnchor(place);
          // A sheet takes its time to its new place, and the element with it.
          clearTimeout(next);
          next = setTimeout(measure, PAUSE);
        }
      });
    };
    measure();
    const keyboard = Keyboard.addListener('keyboardDidHide', measure);
    return () => {
      clearTimeout(next);
      keyboard.remove();
    };
  }, [element, window.width, window.height]);

  return { anchor, window };
};
