const holders: (() => void)[] = [];

const hold = (event: KeyboardEvent) => {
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

const TYPES = ['keydown', 'keyup'] as const;

/** Keeps the Escape key from the screens below for as long as something lies above them; the newest holder has it. */
export const holdEscape = (onPress: () => void) => {
  if (holders.length === 0) {
    for (const type of TYPES) window.addEventListener(type, hold, true);
  }
  holders.push(onPress);
  return () => {
    const index = holders.indexOf(onPress);
    if (index >= 0) holders.splice(index, 1);
    if (holders.length === 0) {
      for (const type of TYPES) window.removeEventListener(type, hold, true);
    }
  };
};
