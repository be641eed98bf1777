import type { BackButton } from './backButton';
import { holdBack, holdSteps } from './holdBack';
import { askBeforeLeaving } from './leavePage';

const listeners: (() => boolean)[] = [];
const press = () => void listeners.some((onPress) => onPress());

/** On the window, the last to hear of a key: a dialog keeps to itself what closes it. */
const onKeyUp = ({ key, isComposing }: KeyboardEvent) => {
  if (key === 'Escape' && !isComposing) press();
};

export const backButton: BackButton = {
  hold: holdBack,
  claim: () => holdSteps(press),
  leave: () => false,
  askBeforeLeaving,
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
