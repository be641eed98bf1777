/*
 * Switches a halo on and off under fake timers and reads its computed size and opacity after each
 * change.
 */
import { act, render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { GorlinHalo } from './GorlinHalo';

// No size falls back to the default, "large"; "medium" is no name of its own and gets the size
// between.
test.each([
  [undefined, '64px'],
  ['small', '32px'],
  ['medium', '48px'],
])('a halo of size %s grows to %s and shrinks again, within 30 ms each', async (haloSize, diameter) => {
  vi.useFakeTimers();
  const { container, rerender } = render(<GorlinHalo haloSize={haloSize} />);
  const look = async () => {
    // Just past the animation's 30 ms, so the end values are read.
    await act(() => vi.advanceTimersByTimeAsync(32));
    const { width, height, opacity } = getComputedStyle(container.firstElementChild!);
    return [width, height, opacity];
  };
  expect(await look()).toEqual(['0px', '0px', '0.3']);
  rerender(<GorlinHalo haloSize={haloSize} enabled />);
  expect(await look()).toEqual([diameter, diameter, '1']);
  rerender(<GorlinHalo haloSize={haloSize} enabled={false} />);
  expect(await look()).toEqual(['0px', '0px', '0.3']);
});
