import type { BackButton } from './backButton';
import { enterStep, isInStep } from './historyStep';
import { holdBack } from './holdBack';

const listeners: (() => boolean)[] = [];

/** On the window, the last to hear of a key: a dialog keeps to itself what closes it. */
const onKeyUp = ({ key, isComposing }: KeyboardEvent) => {
  if (key === 'Escape' && !isComposing) {
    listeners.some((onPress) => onPress());
  }
};

/** Gives a step an entry of its own in the history. It stays there when the step ends otherwise, for the next one. */
const startStep = (onBack: () => boolean) => {
  enterStep();
  const onHistory = (event: Event) => {
    if (!isInStep()) {
      // The screen is the same: whoever follows the history of the screens has nothing to do.
      event.stopImmediatePropagation();
      onBack();
    }
  };
  window.addEventListener('popstate', onHistory, true);
  return () => window.removeEventListener('popstate', onHistory, true);
};

export const backButton: BackButton = {
  hold: holdBack,
  leave: () => false,
  subscribe(onPress, isStep = false) {
    if (listeners.length === 0) {
      window.addEventListener('keyup', onKeyUp);
    }
    listeners.unshift(onPress);
    const leaveStep = isStep ? startStep(onPress) : undefined;
    return () => {
      leaveStep?.();
      listeners.splice(listeners.indexOf(onPress), 1);
      if (listeners.length === 0) {
        window.removeEventListener('keyup', onKeyUp);
      }
    };
  },
};
