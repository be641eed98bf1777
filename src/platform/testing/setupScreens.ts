import { cleanup } from '@testing-library/react';
import { afterEach, vi } from 'vitest';
import { installPlatform } from '../platform';
import { createTestPlatform } from './testPlatform';

// What jsdom lacks of a browser and the drawing packages ask for.
class SilentResizeObserver implements ResizeObserver {
  observe() {}
  unobserve() {}
  disconnect() {}
}
const noMatch = (media: string) =>
  Object.assign(new EventTarget(), {
    media,
    matches: false,
    onchange: null,
    addListener: () => {},
    removeListener: () => {},
  }) satisfies MediaQueryList;

Object.assign(window, { matchMedia: noMatch, ResizeObserver: SilentResizeObserver });
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

// Frames that keep the same time as the clock, also while a test holds the clock: jsdom's own start from another
// zero, and animations that compare the two never move.
Object.assign(globalThis, {
  requestAnimationFrame: (draw: FrameRequestCallback) => setTimeout(() => draw(performance.now()), 16),
  cancelAnimationFrame: (frame: number) => clearTimeout(frame),
});

// Controls speak, and lead to titles, also where a test draws nothing but them.
installPlatform(createTestPlatform().platform);

afterEach(async () => {
  cleanup();
  // What moves waits for its next frame, in every later test too if that goes with the clock that the test has held.
  if (vi.isFakeTimers()) await vi.advanceTimersByTimeAsync(50);
});
