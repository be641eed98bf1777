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

/** Milliseconds within which the history tells of a step that the application has taken by itself. */
const OWN_STEP = 500;
const own = { steppedAt: Number.NEGATIVE_INFINITY };
const { history } = window;
const go = history.go.bind(history);
history.go = (delta) => {
  own.steppedAt = performance.now();
  go(delta);
};

let isReturning = false;
/** A browser tells of its back button when it has gone back. So it returns first, and the screens hear of neither. */
const holdHistory = (event: Event) => {
  if (!isReturning && performance.now() - own.steppedAt < OWN_STEP) {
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

const KEYS = ['keydown', 'keyup'] as const;

const startHolding = () => {
  isReturning = false;
  for (const type of KEYS) window.addEventListener(type, holdKey, true);
  window.addEventListener('popstate', holdHistory, true);
};
const stopHolding = () => {
  for (const type of KEYS) window.removeEventListener(type, holdKey, true);
  window.removeEventListener('popstate', holdHistory, true);
};

export const isBackHeld = () => holders.length > 0;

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
