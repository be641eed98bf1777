/*
 * Shows an alert in a browser as a modal dialog element, built anew for each request. askInOrder
 * passes requests to draw one at a time and wraps their callbacks. A button, Escape, the back
 * button and a tap outside all end in close, which releases the back button and removes the
 * element before it runs the callback.
 */
import { holdBack } from '../backButton/holdBack';
import type { AlertRequest, ShowAlert } from './alert';
import { askInOrder } from './inOrder';

// By night, white letters would blind eyes on watch. Beside a way out, what the dialog is for stands out.
const STYLE = `
.system-alert { max-width: min(320px, calc(100vw - 48px)); border: 0; border-radius: 12px; padding: 20px;
  font: 16px/1.4 system-ui, sans-serif; color: CanvasText; color: light-dark(CanvasText, #e4721b);
  background: Canvas; box-shadow: 0 8px 32px rgba(0,0,0,.4); }
.system-alert::backdrop { background: rgba(0,0,0,.5); }
.system-alert h2 { margin: 0 0 8px; font-size: 18px; }
.system-alert p { margin: 0 0 16px; white-space: pre-line; overflow-wrap: anywhere; user-select: text; }
.system-alert div { display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 8px; }
.system-alert button { min-height: 44px; min-width: 64px; padding: 0 16px; border: 0; border-radius: 8px;
  font: inherit; font-weight: 600; color: inherit; background: color-mix(in srgb, currentColor 10%, Canvas); }
.system-alert button[data-style="destructive"] { color: light-dark(#b3261e, #ff5a45); }
.system-alert div:has([data-style="cancel"]) [data-style="default"] { color: light-dark(#fff, #140600);
  background: light-dark(#0b62c4, #e4721b); }
`;

/** An unsteady hand's second press, meant for what opened the dialog, must not close it unread. */
const UNREAD_MS = 500;

const element = <K extends keyof HTMLElementTagNameMap>(name: K, text?: string) => {
  const made = document.createElement(name);
  if (text) {
    // As textContent, markup in a title or message shows up as plain letters.
    made.textContent = text;
  }
  return made;
};

const draw = ({ title, message, buttons, cancelable = false, onDismiss }: AlertRequest) => {
  const openedAt = performance.now();
  const isUnread = () => performance.now() - openedAt < UNREAD_MS;
  const dialog = element('dialog');
  dialog.className = 'system-alert';
  dialog.append(element('style', STYLE));
  const close = (then?: () => void) => {
    // close must not run before holdBack has returned: releaseBack is declared further down, and
    // reading it earlier throws.
    releaseBack();
    dialog.close();
    dialog.remove();
    then?.();
  };
  const texts = [...(title ? [element('h2', title)] : []), ...(message ? [element('p', message)] : [])];
  for (const [index, text] of texts.entries()) {
    // The ids repeat from dialog to dialog, which works because askInOrder keeps one open at a
    // time.
    text.id = `system-alert-${index}`;
    dialog.append(text);
  }
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-labelledby', texts.map(({ id }) => id).join(' '));
  const row = element('div');
  for (const { text, style = 'default', onPress } of buttons) {
    const button = element('button', text);
    button.dataset.style = style;
    button.onclick = ({ detail }) => {
      // detail counts quick clicks: 0 from the keyboard, 1 for a single press, 2 for the second of
      // a pair, which is dropped during the first 500 ms.
      if (detail < 2 || !isUnread()) {
        close(onPress);
      }
    };
    row.append(button);
  }
  dialog.append(row);
  const leave = () => {
    if (cancelable) {
      close(onDismiss);
    }
  };
  const releaseBack = holdBack(leave);
  // A phone's browser asks by its back gesture.
  dialog.oncancel = (event) => {
    // Left alone, the browser would close the dialog itself, even one that is not cancelable, and
    // close would be passed by.
    event.preventDefault();
    leave();
  };
  dialog.onclick = (event) => {
    if (event.target === dialog && !isUnread()) {
      leave();
    }
  };
  document.body.append(dialog);
  // showModal throws for an element outside the document, so the append comes first. It also sets
  // a focus of its own, so ours comes after.
  dialog.showModal();
  // What can't be taken back is no answer for somebody who presses on.
  row.querySelector<HTMLElement>(':not([data-style="destructive"])')?.focus();
};

export const showAlert: ShowAlert = askInOrder(draw).ask;
