Object.assign(globalThis, { __DEV__: true });

import { afterEach, vi } from 'vitest';

// Files share their modules, so every test puts back what it changed.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});
