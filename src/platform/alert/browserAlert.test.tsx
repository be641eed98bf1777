/*
 * Answers and leaves dialogs in jsdom by keys, clicks and the browser's history. The queue behind
 * showAlert belongs to the module and is shared by all cases, so each one ends with its dialogs
 * closed; one left open would hold up the next case's question. The next question is put in a
 * microtask after an answer, which is why some cases wait for a resolved promise.
 */
import { fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { showAlert } from './browser';

beforeEach(() => {
  // jsdom knows the element, but opens none.
  Object.assign(HTMLDialogElement.prototype, {
    // Sets no focus, so the focus found below is the one that draw has chosen.
    showModal(this: HTMLDialogElement) {
      this.open = true;
    },
    close: vi.fn(),
  });
});

test('the Escape key reaches nothing below an open dialog, and closes one dialog at a time', async () => {
  const below = vi.fn();
  window.addEventListener('keyup', below);
  const press = async () => {
    fireEvent.keyDown(document.body, { key: 'Escape' });
    fireEvent.keyUp(document.body, { key: 'Escape' });
    await Promise.resolve();
  };
  const onDismiss = vi.fn();
  showAlert({ message: 'First', buttons: [{ text: 'OK' }], cancelable: true, onDismiss });
  showAlert({ message: 'Answer me', buttons: [{ text: 'OK' }] });
  await press();
  await press();
  // The first press dismisses First. The second meets a dialog that is not cancelable and stays,
  // yet its keyup is kept from the window too.
  expect([onDismiss.mock.calls.length, below.mock.calls.length]).toEqual([1, 0]);

  fireEvent.click(screen.getByText('OK'));
  await press();
  expect(screen.queryByText('Answer me')).toBeNull();
  // With no dialog left, this last press gets through, and the count goes from 0 to 1.
  expect(below).toHaveBeenCalledTimes(1);
  window.removeEventListener('keyup', below);
});

test('it is read whole, and the focus is on nothing that can not be taken back', async () => {
  const buttons = [{ text: 'Delete', style: 'destructive' as const }, { text: 'Keep' }];
  showAlert({ title: 'Delete track?', message: 'It is gone for good.', buttons });
  screen.getByRole('alertdialog', { name: 'Delete track? It is gone for good.' });
  // Delete stands first but is destructive; Keep has no style, counts as default and gets the
  // focus.
  expect(document.activeElement?.textContent).toBe('Keep');
  fireEvent.click(screen.getByText('Keep'));
  await Promise.resolve();
});

test("a browser's back button closes the dialog, and the screens below hear nothing of it", async () => {
  const below = vi.fn();
  window.addEventListener('popstate', below);
  window.history.pushState({ screen: 'settings' }, '');
  const onDismiss = vi.fn();
  showAlert({ message: 'Sure?', buttons: [{ text: 'Yes' }], cancelable: true, onDismiss });
  window.history.back();
  await vi.waitFor(() => expect(onDismiss).toHaveBeenCalledTimes(1));
  // The step back was spent on the dialog, so the history still stands at settings. The next one
  // reaches the listener.
  expect([window.history.state.screen, below.mock.calls.length]).toEqual(['settings', 0]);
  window.history.back();
  await vi.waitFor(() => expect(below).toHaveBeenCalledTimes(1));
  window.removeEventListener('popstate', below);
});

test('the back button does not leave the application while a dialog is open, and a late step of its own answers none', async () => {
  const happened = () =>
    new Promise((resolve) => window.addEventListener('popstate', resolve, { once: true }));
  const onDismiss = vi.fn();
  const ask = () => showAlert({ message: 'Sure?', buttons: [{ text: 'Yes' }], cancelable: true, onDismiss });
  window.history.go(-window.history.state.place);
  await happened();
  ask();
  window.history.back();
  await vi.waitFor(() => expect(onDismiss).toHaveBeenCalledTimes(1));

  window.history.pushState({}, '');
  // The browser takes this step later, so it is still under way when the dialog opens. Its
  // popstate must not dismiss the new question, and the count stays at 1.
  window.history.go(-1);
  ask();
  await happened();
  expect(onDismiss).toHaveBeenCalledTimes(1);
  fireEvent.click(screen.getByText('Yes'));
});

test('the second press of an unsteady hand does not answer a dialog unread', () => {
  vi.useFakeTimers();
  const onPress = vi.fn();
  showAlert({ message: 'Sure?', buttons: [{ text: 'Yes', onPress }] });
  fireEvent.click(screen.getByText('Yes'), { detail: 2 });
  expect(onPress).not.toHaveBeenCalled();
  // A single press counts at once, however young the dialog is; only a detail of 2 or more has to
  // wait.
  fireEvent.click(screen.getByText('Yes'), { detail: 1 });
  expect(onPress).toHaveBeenCalledTimes(1);
});
