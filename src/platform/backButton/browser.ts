import type { BackButton } from './backButton';

const listeners: (() => boolean)[] = [];

/** On the window, the last to hear of a key: a dialog keeps to itself what closes it. */
const onKeyUp = ({ key, isComposing }: KeyboardEvent) => {
  if (key === 'Escape' && !isComposing) {
    listeners.some((onPress) => onPress());
  }
};

/** The Escape key. A browser's own button walks through its history, which follows the screens. */
export const backButton: BackButton = {
  subscribe(onPress) {
    if (listeners.length === 0) {
      window.addEventListener('keyup', onKeyUp);
    }
    listeners.unshift(onPress);
    return () => {
      listeners.splice(listeners.indexOf(onPress), 1);
      if (listeners.length === 0) {
        window.removeEventListener('keyup', onKeyUp);
      }
    };
  },
};
