import { enterStep } from './historyStep';

const holders: (() => void)[] = [];

const holdKey = (event: KeyboardEvent) => {
  if (event.key !== 'Escape' || event.isComposing) {
    return;
  }
  event.stopImmediatePropagation();
  // The browser itself would close at once, and the screens would hear the key come up.
  event.preventDefault();
  if (event.type === 'keyup') {
    holders.at(-1)?.();
  }
};

const isBackHeld = () => holders.length > 0;

/** A step back that the application takes by itself reaches its screens, however late the history tells of it. */
let isOwnStep = false;
const { history } = window;
const go = history.go.bind(history);
history.go = (delta) => {
  isOwnStep = true;
  go(delta);
};

let isReturning = false;
/** A browser tells of its back button when it has gone back. So it returns first, and the screens hear of neither. */
const holdHistory = (event: Event) => {
  if (isOwnStep) {
    isOwnStep = false;
    return;
  }
  if (!isBackHeld()) {
    return;
  }
  event.stopImmediatePropagation();
  isReturning = !isReturning;
  if (isReturning) {
    history.forward();
  } else {
    holders.at(-1)?.();
  }
};
window.addEventListener('popstate', holdHistory, true);

/** Where another page lies below, the back button would leave the application. Older browsers can't tell. */
const isFirstEntry = () => {
  const { navigation } = window;
  const index = navigation?.currentEntry?.index;
  return index !== undefined && !navigation.entries()[index - 1]?.sameDocument;
};

const KEYS = ['keydown', 'keyup'] as const;

const startHolding = () => {
  isReturning = false;
  if (isFirstEntry()) enterStep();
  for (const type of KEYS) window.addEventListener(type, holdKey, true);
};
const stopHolding = () => {
  for (const type of KEYS) window.removeEventListener(type, holdKey, true);
};

/**
 * Keeps the Escape key and the browser's back button from the screens below for as long as something lies above them;
 * the newest holder has them.
 */
export const holdBack = (onPress: () => void) => {
  if (!isBackHeld()) startHolding();
  holders.push(onPress);
  return () => {
    const index = holders.indexOf(onPress);
    if (index >= 0) holders.splice(index, 1);
    if (index >= 0 && !isBackHeld()) stopHolding();
  };
};
