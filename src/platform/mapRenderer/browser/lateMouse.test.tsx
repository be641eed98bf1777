import { fireEvent } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { skipLateMouse } from './lateMouse';

it('keeps the mouse that is played for a tap from a map on which the next tap has begun', () => {
  const map = document.body.appendChild(document.createElement('div'));
  const heard = vi.fn();
  for (const target of [document, map]) {
    target.addEventListener('mousedown', heard, true);
  }
  const tell = (type: string, timeStamp: number) =>
    fireEvent(
      map,
      Object.defineProperty(new Event(type, { bubbles: true }), 'timeStamp', { value: timeStamp }),
    );
  const hearAll = skipLateMouse(map);
  tell('touchstart', 100);
  tell('touchstart', 300);
  tell('mousedown', 150);
  expect(heard).not.toHaveBeenCalled();
  tell('mousedown', 350);
  expect(heard).toHaveBeenCalledTimes(2);
  hearAll();
  tell('mousedown', 150);
  expect(heard).toHaveBeenCalledTimes(4);
});
