import { act, fireEvent, render, screen } from '@testing-library/react';
import { Modal, Pressable, Text, TextInput } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { showAlert } from '../alert/browser';
import { Foremost } from './browser';

beforeEach(() => {
  // jsdom knows the element, but opens none.
  Object.assign(HTMLDialogElement.prototype, {
    showModal(this: HTMLDialogElement) {
      this.open = true;
    },
    close: vi.fn(),
  });
});

const onBack = vi.fn();
const notice = (
  <Foremost onBack={onBack}>
    <Pressable role="button">
      <Text>Dismiss</Text>
    </Pressable>
  </Foremost>
);
const pressEscape = () => {
  fireEvent.keyDown(document.body, { key: 'Escape' });
  fireEvent.keyUp(document.body, { key: 'Escape' });
};

const button = () => screen.getByText('Dismiss').parentElement;

it('takes the keyboard from an open dialog, and gives it back', async () => {
  const draw = (hasNotice: boolean) => (
    <>
      <Modal>
        <Pressable role="button" testID="answer" />
      </Modal>
      {hasNotice ? notice : null}
    </>
  );
  const { rerender } = render(draw(false));
  await screen.findByRole('dialog');
  const answer = screen.getByTestId('answer');
  answer.focus();
  rerender(draw(true));
  expect(document.activeElement).toBe(button());
  rerender(draw(false));
  expect(document.activeElement).toBe(answer);
});

it('lies above a dialog that opens later, and outlives it', async () => {
  render(notice);
  await act(async () => showAlert({ message: 'Saved', buttons: [{ text: 'OK' }], cancelable: true }));
  const alert = screen.getByText('Saved').parentElement;
  expect([document.activeElement, alert?.contains(button())]).toEqual([button(), true]);
  pressEscape();
  expect(onBack).toHaveBeenCalledTimes(1);
  await act(async () => fireEvent.click(screen.getByText('OK')));
  expect(document.activeElement).toBe(button());
});

it('leaves the keyboard to whoever is typing', () => {
  render(<TextInput testID="name" />);
  screen.getByTestId('name').focus();
  render(notice);
  expect(document.activeElement).toBe(screen.getByTestId('name'));
});
