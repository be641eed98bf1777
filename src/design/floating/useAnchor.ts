import { type RefObject, useLayoutEffect, useState } from 'react';
import { Keyboard, useWindowDimensions, type View } from 'react-native';
import type { Anchor } from './panelPlace';

/** Where an element stands in the window, also after the device has been turned or the keyboard has gone. */
export const useAnchor = (element: RefObject<View | null>) => {
  const window = useWindowDimensions();
  const [anchor, setAnchor] = useState<Anchor>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a window of another size has moved the element.
  useLayoutEffect(() => {
    const measure = () =>
      element.current?.measureInWindow((x, y, width, height) => setAnchor({ x, y, width, height }));
    measure();
    const keyboard = Keyboard.addListener('keyboardDidHide', measure);
    return () => keyboard.remove();
  }, [element, window.width, window.height]);

  return { anchor, window };
};
