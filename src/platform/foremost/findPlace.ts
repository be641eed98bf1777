/** What is outside of an open dialog can't be pressed, loses the keyboard at once, and isn't read: the newest one. */
export const findPlace = (): Element => {
  const systemDialogs = document.querySelectorAll('body > dialog[open]');
  const dialogs = document.querySelectorAll('body > :not(#root) [role="dialog"][aria-modal="true"]');
  return [...dialogs, ...systemDialogs].at(-1) ?? document.body;
};
