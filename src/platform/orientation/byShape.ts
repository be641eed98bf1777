import type { Orientations, OrientationText } from './orientation';

/** Tells how a window lies by what is read of it whenever it has changed. */
export const byShape = (
  read: () => OrientationText,
  onChange: (listener: () => void) => () => void,
): Orientations => ({
  initial: async () => read(),
  subscribe(listener) {
    let last = read();
    return onChange(() => {
      const now = read();
      if (now !== last) {
        last = now;
        listener(now);
      }
    });
  },
});
