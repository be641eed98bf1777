import type { Orientations, OrientationText } from './orientation';

const current = (): OrientationText => {
  if (window.innerWidth <= window.innerHeight) {
    return 'PORTRAIT';
  }
  return window.screen.orientation?.type === 'landscape-secondary' ? 'LANDSCAPE-RIGHT' : 'LANDSCAPE-LEFT';
};

export const orientation: Orientations = {
  initial: async () => current(),
  subscribe(listener) {
    let last = current();
    const report = () => {
      const now = current();
      if (now !== last) {
        last = now;
        listener(now);
      }
    };
    window.addEventListener('resize', report);
    return () => window.removeEventListener('resize', report);
  },
};
