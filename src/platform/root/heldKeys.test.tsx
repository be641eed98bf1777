import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { pressOnceForHeldKeys } from './heldKeys';

test.each([
  ['Enter', 'on a button presses once', <button key="" type="button" data-testid="it" />, false],
  ['Enter', 'sends a line once', <input key="" data-testid="it" />, false],
  [' ', 'ticks a box once', <input key="" type="checkbox" data-testid="it" />, false],
  [' ', 'goes on writing in a line', <input key="" data-testid="it" />, true],
  ['Enter', 'goes on making lines in a text', <textarea key="" data-testid="it" />, true],
  ['ArrowDown', 'goes on moving', <button key="" type="button" data-testid="it" />, true],
])('a held "%s" %s', (key, _name, control, isRepeated) => {
  const onKeyDown = vi.fn();
  render(control);
  document.addEventListener('keydown', onKeyDown);
  const stop = pressOnceForHeldKeys();
  const press = (repeat: boolean) => fireEvent.keyDown(screen.getByTestId('it'), { key, repeat });
  expect([press(false), press(true)]).toEqual([true, isRepeated]);
  expect(onKeyDown).toHaveBeenCalledTimes(isRepeated ? 2 : 1);
  document.removeEventListener('keydown', onKeyDown);
  stop();
});
