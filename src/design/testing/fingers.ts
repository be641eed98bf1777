import { act, fireEvent } from '@testing-library/react';
import { vi } from 'vitest';

const at = (x: number) => ({ button: 0, buttons: 1, clientX: x, clientY: 0 });

/** Puts a finger on an element, moves it sideways in one go and leaves it there. */
export const hold = (element: Element, travel = 0, from = 0) => {
  fireEvent.mouseDown(element, at(from));
  if (travel) fireEvent.mouseMove(element, at(from + travel));
};

/** Lifts the finger. As in a browser, a click follows at once while the element is still below it. */
export const lift = (element: Element) => {
  fireEvent.mouseUp(element, { button: 0 });
  fireEvent.click(element);
};

/** Lets the animations of a test with a held clock run on. */
export const passTime = (milliseconds: number) =>
  act(async () => {
    await vi.advanceTimersByTimeAsync(milliseconds);
  });
