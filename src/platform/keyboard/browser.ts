import type { Keyboards } from './keyboard';

/** A browser tells only that less of the page can be seen. Less than this is a bar, not a keyboard. */
const SMALLEST_KEYBOARD = 120;

const watch = (onChange: (isOpen: boolean, top: number) => void) => {
  const view = window.visualViewport;
  if (!view) {
    return () => {};
  }
  let wasOpen = false;
  const look = () => {
    const isOpen = window.innerHeight - view.height > SMALLEST_KEYBOARD;
    if (isOpen !== wasOpen) {
      wasOpen = isOpen;
      onChange(isOpen, view.height);
    }
  };
  view.addEventListener('resize', look);
  return () => view.removeEventListener('resize', look);
};

export const keyboard: Keyboards = {
  onShown: (listener) => watch((isOpen, top) => isOpen && listener(top)),
  onHidden: (listener) => watch((isOpen) => !isOpen && listener()),
  windowHeight: () => window.innerHeight,
};
