import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { Modal, View } from 'react-native';
import { expect, it, vi } from 'vitest';
import { backButton } from '../backButton/browser';
import { hearHiddenFocus, keepFocusWithin } from './browser';

const Dialog = () => {
  const [isOpen, setOpen] = useState(true);
  return <Modal visible={isOpen} onRequestClose={() => setOpen(false)} />;
};

it('keeps the keyboard in a layer, and gives it back to what opened it', async () => {
  render(
    <View>
      <View role="button" tabIndex={0} />
      <View testID="layer" tabIndex={-1} />
    </View>,
  );
  const opener = screen.getByRole('button');
  const layer = screen.getByTestId('layer');
  opener.focus();
  const giveBack = keepFocusWithin(layer);
  expect([document.activeElement, opener.hasAttribute('inert')]).toEqual([layer, true]);
  // Still hidden, it takes no focus.
  opener.removeAttribute('tabindex');
  giveBack();
  opener.tabIndex = 0;
  await waitFor(() => expect(document.activeElement).toBe(opener));
  expect(opener.hasAttribute('inert')).toBe(false);
});

it('keeps a lowered sheet in its place when the keyboard goes on below the edge, and tells of it', () => {
  render(
    <View testID="layer">
      <View testID="room" style={{ overflow: 'hidden' }} />
      <View testID="list" style={{ overflow: 'scroll' }} />
    </View>,
  );
  const onHidden = vi.fn();
  const stop = hearHiddenFocus(screen.getByTestId('layer'), onHidden);
  const scroll = (id: string) => {
    const element = screen.getByTestId(id);
    element.scrollTop = 50;
    fireEvent.scroll(element);
    return element.scrollTop;
  };
  expect([scroll('list'), onHidden.mock.calls.length]).toEqual([50, 0]);
  expect([scroll('room'), onHidden.mock.calls.length]).toEqual([0, 1]);
  stop();
});

it('takes the Escape key for the back button, unless a dialog closes by it', async () => {
  const onPress = vi.fn(() => true);
  const earlier = vi.fn(() => true);
  const unsubscribe = [earlier, onPress].map((listener) => backButton.subscribe(listener));
  render(<Dialog />);
  await screen.findByRole('dialog');
  fireEvent.keyUp(document.body, { key: 'Escape' });
  expect(onPress).not.toHaveBeenCalled();
  fireEvent.keyUp(document.body, { key: 'Escape' });
  expect([onPress.mock.calls.length, earlier.mock.calls.length]).toEqual([1, 0]);
  for (const stop of unsubscribe) stop();
});
