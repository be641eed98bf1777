/** Where a held key writes the same character again. */
const isWriting = ({ key, target }: KeyboardEvent) =>
  target instanceof HTMLTextAreaElement ||
  (key === ' ' && target instanceof HTMLInputElement && target.selectionStart !== null);

const refuse = (event: KeyboardEvent) => {
  if (event.repeat && (event.key === 'Enter' || event.key === ' ') && !isWriting(event)) {
    event.preventDefault();
    event.stopImmediatePropagation();
  }
};

/**
 * Lets a key that is held down press once. A browser presses again and again, and by then the focus may be on the
 * first button of the dialog that the first press has opened. The answer ends it.
 */
export const pressOnceForHeldKeys = () => {
  window.addEventListener('keydown', refuse, true);
  return () => window.removeEventListener('keydown', refuse, true);
};
