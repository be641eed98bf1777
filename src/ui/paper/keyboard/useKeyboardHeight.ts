import { useEffect, useState } from 'react';
import { platform } from '@/platform';

/** How much of the window's foot the keyboard covers, in points. */
export const useKeyboardHeight = () => {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const { keyboard } = platform();
    const stopShown = keyboard.onShown((top) => setHeight(Math.max(0, keyboard.windowHeight() - top)));
    const stopHidden = keyboard.onHidden(() => setHeight(0));
    return () => {
      stopShown();
      stopHidden();
    };
  }, []);
  return height;
};
