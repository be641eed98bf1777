import { type RefObject, useLayoutEffect, useState } from 'react';
import { Keyboard, useWindowDimensions, type View } from 'react-native';
import type { Anchor } from './listPlace';

/** Where a field stands in the window, also after the device has been turned or the keyboard has gone. */
export const useAnchor = (field: RefObject<View | null>) => {
  const window = useWindowDimensions();
  const [anchor, setAnchor] = useState<Anchor>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a window of another size has moved the field.
  useLayoutEffect(() => {
    const measure = () =>
      field.current?.measureInWindow((x, y, width, height) => setAnchor({ x, y, width, height }));
    measure();
    const keyboard = Keyboard.addListener('keyboardDidHide', measure);
    return () => keyboard.remove();
  }, [field, window.width, window.height]);

  return { anchor, windowHeight: window.height };
};
